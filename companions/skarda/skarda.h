// Skinned windows. A style file describes windows as trees of named elements. A native window that is attached to one
// of them is drawn by the skin, and gets WM_DIRECTUI_NOTIFY for what the user does.
//
// Every function accepts a null element and then does nothing, or returns an empty value. Setting a state from code
// sends no notification.
#pragma once

#include "platform/base/geometry.h"
#include "platform/base/text.h"

class duWindowManager;  // a loaded style
class duPlugin;         // an element of an attached window; it lives as long as the window

// --- Styles
duWindowManager* LoadStyleW(const wchar_t* path);  // null if it cannot be read; the log names the line
void ReleaseStyle(duWindowManager* manager);
CString GetStyleFolder(duWindowManager* manager);  // the folder of the style file, with a separator at its end

// Sets the library that provides pictures and palette. Attached windows change at once, the standard controls when they
// are painted again.
void SetSkinLibrary(HMODULE library);

// From now on the style's picture `name` is this file. Each call reads the file again.
void SetNamedPicture(duWindowManager* manager, const wchar_t* name, const wchar_t* path);

// --- Windows

// Gives the window the elements of the style's window `name`, and its size if it has one. FALSE for an unknown name.
BOOL WindowManager_Attach(duWindowManager* manager, HWND window, const wchar_t* name);
duPlugin* GetPluginByName(HWND window, const wchar_t* name);  // the window's own name gives the root

// --- Elements
CString GetPluginName(duPlugin* element);
// Adds a copy of `model` to `parent`, above `reference` (null: on top). Its name is the model's, followed by `index`.
duPlugin* Plugin_Clone(duPlugin* model, duPlugin* parent, duPlugin* reference, int index);
void Plugin_Redraw(duPlugin* element, int now);  // if `now` is 1, before the call returns

void SetPluginText(duPlugin* element, const wchar_t* text);  // the root's text is the window's title
CString GetPluginText(duPlugin* element);
CSize GetPluginTextExtent(duPlugin* element);
CRect GetPluginRect(duPlugin* element);  // in the coordinates of the window's client area, for hidden elements, too
void SetPluginRect(duPlugin* element, const RECT& rect);
void ShowPlugin(duPlugin* element, bool show);
bool IsPluginVisible(duPlugin* element);
void EnablePlugin(duPlugin* element, bool enable);
void SetPluginPicture(duPlugin* element, const wchar_t* name);  // a name in the style or a number in the skin library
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

// Placeholder: shows a native child window, which moves, appears and disappears with the element
void HostWindow(duPlugin* element, HWND child);

// Scroll area: call it after the size of its content has changed
void UpdateScrollArea(duPlugin* element);

// --- Notifications: the window gets this message, with the element in wParam and a duNotification in lParam.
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
// `pattern` may contain `*`, which stands for any characters.
bool MatchString(const wchar_t* pattern, const wchar_t* name);

// A window's handlers are a table of these. `AnswerNotification` calls the first one that fits the element's name and
// the event.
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
