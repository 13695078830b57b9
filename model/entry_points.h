// The functions of an editor module, which the launcher finds by name. If a module lacks some of them, the launcher
// does without what they are for. All are called on the UI thread.
#pragma once

#include "platform/base/collections.h"
#include "platform/classes/wnd.h"

class duWindowManager;
namespace controls {
class CConfigParser;
class CNecessaryItemNumber;
}  // namespace controls

// Child window ids of the module's two windows in the launcher.
enum : int { kEditorWindow = 9990, kStartWindow = 9991 };

// Messages from the module to the launcher; both parameters are 0.
enum : UINT {
  WM_EDITOR_CREATED = WM_USER + 38,       // sent to the parent: the editor window was created
  WM_THEME_SAVED_CHANGED = WM_USER + 30,  // posted to the main window: file name or saved state may have changed
};

#pragma GCC visibility push(default)
extern "C" {

// --- Windows
void SetDuWindowManager(duWindowManager* manager);  // called first
// Creates the start window in `parent`. The editor window follows when the user wants one: its handle is then written
// to `editorWindow`, which must exist as long as the module. FALSE: the start window could not be made.
BOOL CreateThisWnd(const wchar_t* className, const wchar_t* windowName, DWORD style, RECT* rect, CWnd* parent,
                   HWND* editorWindow, controls::CConfigParser* look);
BOOL DestroyPlayerWnd();                          // the last call: frees the data; the caller then destroys the windows
void SetThemeInfo(controls::CConfigParser look);  // another skin was chosen

// --- Commands
void ButtonNew();
void ButtonOpen();
void ButtonSave();
void ButtonSaveAs();
void OnExplorePic();  // shows six screens of the theme on one sheet
void OnMenuHelp();
void OnChangeMainMenuStyle();

// --- The open theme
bool CheckSaveStateWhenExit();  // asks the user about unsaved work. False: the user wants to stay
bool IsThemeSaved();            // true if the theme is in a file, without unsaved changes
CString GetSavedMedFilePath();  // empty without a file
// The name of the open theme, with a "*" while unsaved, and the module's title. The module owns both texts: do not free
// them.
void GetFileName(const wchar_t** name);
void GetWindowName(const wchar_t** name);

// --- How many pictures that a theme needs are still the default ones
int GetTabSheetWndUneditedNecessaryItemNumber(CString sheet);
CArray<controls::CNecessaryItemNumber>* GetNecessaryItemNumberArrayExport();

// --- Some modules have these; the launcher does not call them
void CreatMatrixPreview();
void CreatMainPreview();

}  // extern "C"
#pragma GCC visibility pop
