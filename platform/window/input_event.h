// What the desktop tells about mouse and keyboard, before it is known which window gets it. That is decided when the
// event is taken from the queue, because by then a window may have gone, or a dialog may have come.
#pragma once

#include "platform/window/text_input.h"

struct InputEvent {
  enum Kind {
    kMove,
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
    kMoved,
    kMinimized,
    kRestored
  } kind;
  HWND window = nullptr;  // top-level
  POINT screen;
  int key = 0;    // virtual key; for the mouse its button
  int wheel = 0;  // turned away from the user: positive
  bool shift = false, control = false, alt = false;
  bool withoutButton = false;  // a movement with no button of the mouse down
  CString text;                // of a key; what an input method commits
  CString preedit;
  int caret = 0;
  std::vector<PreeditPart> parts;
};

void QueueInput(InputEvent event);
