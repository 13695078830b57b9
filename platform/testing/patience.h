// How long tests wait, in milliseconds. The machine may be slow and busy.
#pragma once

constexpr unsigned kPatience = 30000;  // for what has to come
constexpr unsigned kAtOnce = 3000;     // for what waits for nobody: a silent server would take longer
