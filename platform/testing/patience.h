// How long tests wait, in milliseconds. The machine may be slow and busy.
#pragma once

constexpr unsigned kPatience = 30000;  // for events that must come
constexpr unsigned kAtOnce = 3000;     // for calls that must not wait for a silent server
