// A full disk for tests: the n-th write to any file from now on fails, and all that follow it.
#pragma once

void FailFromWrite(int n);  // 0: none
