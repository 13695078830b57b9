// What an editor module offers to the launcher: plain functions, found by name. A module may lack some of them; the
// launcher then leaves out what they are for. All are called on the UI thread.
#pragma once

#include "platform/base/collections.h"
#include "platform/classes/wnd.h"

class duWindowManager;
namespace controls {
class CConfigParser;
class CNecessaryItemNumber;
}  // namespace controls

// The numbers of the module's windows among the launcher's children.
enum : int { kEditorWindow = 9990, kStartWindow = 9991 };

// What the module tells the launcher; both parameters are 0.
enum : UINT {
  WM_EDITOR_CREATED = WM_USER + 38,       // sent to the parent: the editor window is there
  WM_THEME_SAVED_CHANGED = WM_USER + 30,  // posted to the main window: file name or saved state may have changed
};

#pragma GCC visibility push(default)
extern "C" {

// --- Windows
void SetDuWindowManager(duWindowManager* manager);  // first of all
// Makes the start window in `parent`. The editor window follows when the user wants one: its handle is then written to
// `editorWindow`, which has to live as long as the module. FALSE: it could not.
BOOL CreateThisWnd(const wchar_t* className, const wchar_t* windowName, DWORD style, RECT* rect, CWnd* parent,
                   HWND* editorWindow, controls::CConfigParser* look);
BOOL DestroyPlayerWnd();                          // the last call: frees the data; the caller then destroys the windows
void SetThemeInfo(controls::CConfigParser look);  // another skin was chosen

// --- Commands
void ButtonNew();
void ButtonOpen();
void ButtonSave();
void ButtonSaveAs();
void OnExplorePic();  // the whole theme on one sheet
void OnMenuHelp();
void OnChangeMainMenuStyle();

// --- The theme that is open
bool CheckSaveStateWhenExit();  // asks the user about unsaved work. False: he wants to stay
bool IsThemeSaved();
CString GetSavedMedFilePath();           // empty without a file
void GetFileName(const wchar_t** name);  // as shown; the text belongs to the module, like the next one
void GetWindowName(const wchar_t** name);

// --- How many pictures that a theme needs are still the default ones
int GetTabSheetWndUneditedNecessaryItemNumber(CString sheet);
CArray<controls::CNecessaryItemNumber>* GetNecessaryItemNumberArrayExport();

// --- Offered by some modules, asked for by no one yet
void CreatMatrixPreview();
void CreatMainPreview();

}  // extern "C"
#pragma GCC visibility pop
