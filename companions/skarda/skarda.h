// Skinned windows. A style file describes windows as trees of named elements; a native window that is attached to one
// of them is drawn by the skin, and hears through WM_DIRECTUI_NOTIFY what its user does.
//
// Every operation accepts a null element and then does nothing, or gives nothing. Setting a state from code notifies
// nobody.
#pragma once

#include "platform/base/geometry.h"
#include "platform/base/text.h"

class duWindowManager;  // a loaded style
class duPlugin;         // an element of an attached window; it goes with its window

// --- Styles
duWindowManager* LoadStyleW(const wchar_t* path);  // null when it cannot be read; the log names the line
void ReleaseStyle(duWindowManager* manager);
CString GetStyleFolder(duWindowManager* manager);  // where the style file lies, with a separator at its end

// The library that pictures and the palette come from. Attached windows change with it at once, the standard controls
// when they are painted again.
void SetSkinLibrary(HMODULE library);

// From now on `picture` in the style means this file. It is read anew at each call.
void SetNamedPicture(duWindowManager* manager, const wchar_t* name, const wchar_t* path);

// --- Windows
// Gives the window the style's size, if it names one, and its elements. FALSE for an unknown name.
BOOL WindowManager_Attach(duWindowManager* manager, HWND window, const wchar_t* name);
duPlugin* GetPluginByName(HWND window, const wchar_t* name);  // the window's own name gives the root

// --- Elements
CString GetPluginName(duPlugin* element);
// A copy named template name + index, with the template's text and state, in `parent`, above `reference` (null: on
// top).
duPlugin* Plugin_Clone(duPlugin* model, duPlugin* parent, duPlugin* reference, int index);
void Plugin_Redraw(duPlugin* element, int now);  // 1: before the call returns

void SetPluginText(duPlugin* element, const wchar_t* text);  // the root's text is the window's title
CString GetPluginText(duPlugin* element);
CSize GetPluginTextExtent(duPlugin* element);
CRect GetPluginRect(duPlugin* element);  // in the window's client area, hidden elements too
void SetPluginRect(duPlugin* element, const RECT& rect);
void ShowPlugin(duPlugin* element, bool show);
bool IsPluginVisible(duPlugin* element);
void EnablePlugin(duPlugin* element, bool enable);
void SetPluginPicture(duPlugin* element, const wchar_t* name);  // one of the style, or a number of the skin library
void SetPluginLook(duPlugin* element, const wchar_t* look);

// Check box, radio and tab button
bool IsPluginChecked(duPlugin* element);
void CheckPlugin(duPlugin* element, bool checked);

// Slider
int GetSliderPosition(duPlugin* element);
void SetSliderPosition(duPlugin* element, int position);
int GetSliderMaximum(duPlugin* element);

// Combo box
void AppendComboEntry(duPlugin* element, const wchar_t* text);
void SelectComboEntry(duPlugin* element, int index);  // shows its text

// Placeholder: a native child window, placed, shown and hidden with the element
void HostWindow(duPlugin* element, HWND child);

// Scroll area: measure its content again
void UpdateScrollArea(duPlugin* element);

// --- Notifications: sent, with the element in wParam and a duNotification in lParam.
constexpr UINT WM_DIRECTUI_NOTIFY = 0x588;
enum duEvent : uintptr_t {
  DU_CLICK = 13,
  DU_CHECKED = 15,
  DU_COMBO_CHOSEN = 16,  // first: the index
  DU_RADIO_CHOSEN = 27,
  DU_TAB_CHOSEN = 30,
  DU_SLIDER_MOVES = 32,     // first: the position
  DU_SLIDER_RELEASED = 40,  // first: the position
};
struct duNotification {
  uintptr_t code, first, second;
};
// The name from a table may hold `*` for any run of letters; all else must be equal.
bool MatchString(const wchar_t* pattern, const wchar_t* name);

// A window's table of answers. The first row that fits the element's name and the event runs.
template <class Window>
struct duAnswer {
  const wchar_t* name;
  uintptr_t code;
  LRESULT (Window::*handler)(duPlugin* element, uintptr_t first, uintptr_t second);
};
template <class Window>
LRESULT AnswerNotification(Window& window, const duAnswer<Window>* answers, size_t count, WPARAM wParam,
                           LPARAM lParam) {
  auto* element = reinterpret_cast<duPlugin*>(wParam);
  const auto event = *reinterpret_cast<const duNotification*>(lParam);
  const CString name = GetPluginName(element);
  for (size_t i = 0; i < count; ++i)
    if (answers[i].code == event.code && MatchString(answers[i].name, name))
      return (window.*answers[i].handler)(element, event.first, event.second);
  return 0;
}
