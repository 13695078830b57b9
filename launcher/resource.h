// Names for the numbers in launcher.rc.
#pragma once

enum : unsigned { kProgramIcon = 226, kWindowTitle = 65024 };
