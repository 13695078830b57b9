// An event as it comes from the desktop. The window that gets it is found only when the event is taken from the queue,
// since windows may have closed or opened by then.
#pragma once

#include "platform/window/text_input.h"

struct InputEvent {
  enum Kind {
    kMouseMove,
    kPress,
    kDoubleClick,
    kRelease,
    kWheel,
    kLeave,
    kKeyDown,
    kKeyRepeat,  // the key is still down
    kKeyUp,
    kCompose,
    kClose,
    kActivation,
    kPlaceChanged,
    kMinimized,
    kRestored
  } kind;
  HWND window = nullptr;  // top-level
  POINT screen;
  int key = 0;    // virtual key; for the mouse, its button
  int wheel = 0;  // positive: away from the user
  bool shift = false, control = false, alt = false;
  bool withoutButton = false;  // a movement while no mouse button is pressed
  CString text;                // the characters of a key, or the text that an input method commits
  CString preedit;             // the text that is still being composed
  int caret = 0;
  std::vector<PreeditPart> parts;
};

void QueueInput(InputEvent event);
