// Commands of the main window's buttons and menus, and messages that other windows send to it.
#pragma once

#include "platform/window/messages.h"

enum FrameCommand : UINT {
  kCommandModules = 136,
  kCommandPreview = 137,
  kCommandMenuStyle = 138,
  kCommandSkinMenu = 151,
  kCommandFirstSkin = 7750,  // one number for each skin, up to kCommandLastSkin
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
  // Never created here. Another module's list with this id closes the main menu when it loses the focus.
  kCommandMenuList = 8017,
  kCommandUpload = 8031,
  kCommandMyThemes = 8033,
  kCommandThemeLibrary = 8037,
  kCommandBackToEditor = 9111,
  kCommandAccount = 65028,
  kCommandUnbindAccount,
  kCommandSwitchAccount = 65032,
};

// Texts are passed as `const wchar_t*`; the main window copies them.
enum FrameMessage : UINT {
  WM_CHANGE_MODEL = WM_USER + 5,             // wParam: path of the module, lParam: name of the model
  WM_MODULE_MANAGER_CLOSED,                  // posted when its window is destroyed
  WM_MODEL_UNINSTALLED,                      // wParam: name of the model
  WM_RELOAD_CURRENT_MODULE,                  // returns −1 when it fails
  WM_USE_INSTALLED_MODEL = WM_USER + 0x0A,   // like WM_CHANGE_MODEL
  WM_INTRODUCTION_DONE = WM_USER + 0x25,     // posted after its last page
  WM_CONFIRM_MODEL_CHANGE = WM_USER + 0x4F,  // asks, then opens the module manager; wParam: name of the model
  WM_START_SUITE_UPDATE,                     // posted: like kCommandSuiteUpdate
  WM_OPEN_MODULE_MANAGER,                    // wParam: name of a model to upgrade at once, or null
  WM_ACCOUNT_LOGIN_RESULT = WM_USER + 0x53,  // wParam: name of the web account, empty after a failed login
  WM_NEW_THEME = WM_USER + 0x65,
  WM_SHOW_CHANGE_MODEL_MENU,
  WM_STARTED_AGAIN = WM_USER + 0x100,  // the user has started the launcher once more
};
