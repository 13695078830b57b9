// What the main window's buttons and menus ask it to do, and what other windows tell it.
#pragma once

#include "platform/window/messages.h"

enum FrameCommand : UINT {
  kCommandModules = 136,
  kCommandPreview = 137,
  kCommandMenuStyle = 138,
  kCommandSkinMenu = 151,
  kCommandFirstSkin = 7750,  // and the next ones, one for each skin
  kCommandLastSkin = 7999,
  kCommandClose = 8000,
  kCommandMainMenu = 8001,
  kCommandChangeModel,
  kCommandMinimise,
  kCommandNew,
  kCommandOpen,
  kCommandSave,
  kCommandSaveAs,
  kCommandMore,
  kCommandAbout,
  kCommandHelp,
  kCommandSuiteUpdate,
  kCommandMenuList = 8017,
  kCommandUpload = 8031,
  kCommandMyThemes = 8033,
  kCommandThemeLibrary = 8037,
  kCommandBackToEditor = 9111,
  kCommandAccount = 65028,
  kCommandUnbindAccount,
  kCommandSwitchAccount = 65032,
};

// Texts are `const wchar_t*`, and copied at once.
enum FrameMessage : UINT {
  WM_CHANGE_MODEL = WM_USER + 5,             // wParam: path of the module, lParam: name of the model
  WM_MODULE_MANAGER_CLOSED,                  // posted: its window is gone
  WM_MODEL_UNINSTALLED,                      // wParam: name of the model
  WM_RELOAD_CURRENT_MODULE,                  // −1 when it fails
  WM_USE_INSTALLED_MODEL = WM_USER + 0x0A,   // like WM_CHANGE_MODEL
  WM_INTRODUCTION_DONE = WM_USER + 0x25,     // posted: its last page was left
  WM_CONFIRM_MODEL_CHANGE = WM_USER + 0x4F,  // wParam: name of the model
  WM_START_SUITE_UPDATE,                     // posted: like kCommandSuiteUpdate
  WM_OPEN_MODULE_MANAGER,                    // wParam: name of a model to upgrade at once, or null
  WM_ACCOUNT_LOGIN_RESULT = WM_USER + 0x53,  // wParam: name of the web account that is bound again, or empty
  WM_NEW_THEME = WM_USER + 0x65,
  WM_SHOW_CHANGE_MODEL_MENU,
  WM_STARTED_AGAIN = WM_USER + 0x100,  // the user has started the launcher once more
};
