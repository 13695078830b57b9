#include "companions/skarda/skarda.h"

#include <algorithm>

#include "companions/skarda/window.h"
#include "platform/files/path.h"

using skin::Kind;

// --- Styles

duWindowManager* LoadStyleW(const wchar_t* path) {
  std::optional<skin::Style> style = skin::ReadStyle(path);
  if (!style) return nullptr;
  auto* manager = new duWindowManager;
  manager->style = std::move(*style);
  const CString folder = FolderOf(path);
  manager->folder = folder.IsEmpty() ? folder : folder + L"\\";
  return manager;
}

void ReleaseStyle(duWindowManager* manager) {
  if (!manager) return;
  SkinWindow::DetachAll(*manager);
  delete manager;
}

CString GetStyleFolder(duWindowManager* manager) {
  return manager ? manager->folder : CString();
}

void SetSkinLibrary(HMODULE library) {
  skin::SetLibrary(library);
  SkinWindow::RepaintAll();
}

void SetNamedPicture(duWindowManager* manager, const wchar_t* name, const wchar_t* path) {
  if (!manager) return;
  CImage& picture = manager->files[name];
  if (picture.Load(path)) picture.Premultiply();
}

// --- Windows

BOOL WindowManager_Attach(duWindowManager* manager, HWND window, const wchar_t* name) {
  if (!manager) return FALSE;
  const auto style = manager->style.windows.find(name);
  return style != manager->style.windows.end() && SkinWindow::Attach(*manager, window, style->second);
}

duPlugin* GetPluginByName(HWND window, const wchar_t* name) {
  const std::shared_ptr<SkinWindow> skin = SkinWindow::Find(window);
  return skin ? skin->Root().Find(name) : nullptr;
}

bool MatchString(const wchar_t* pattern, const wchar_t* name) {
  if (*pattern == L'*') return MatchString(pattern + 1, name) || (*name && MatchString(pattern, name + 1));
  return *pattern == *name && (!*name || MatchString(pattern + 1, name + 1));
}

// --- Elements

CString GetPluginName(duPlugin* element) {
  return element ? element->name : CString();
}

duPlugin* Plugin_Clone(duPlugin* model, duPlugin* parent, duPlugin* reference, int index) {
  return model && parent ? parent->AddCopy(*model, reference, index) : nullptr;
}

void Plugin_Redraw(duPlugin* element, int now) {
  if (!element) return;
  element->window.Repaint(*element);
  if (now) UpdateWindow(element->window.Handle());
}

void SetPluginText(duPlugin* element, const wchar_t* text) {
  if (!element) return;
  if (!element->parent) return void(SetWindowText(element->window.Handle(), text));  // sets the element's, too
  element->text = text;
  element->window.Repaint(*element);
}

CString GetPluginText(duPlugin* element) {
  return element ? element->text : CString();
}

CSize GetPluginTextExtent(duPlugin* element) {
  return element ? skin::MeasureText(*element) : CSize();
}

CRect GetPluginRect(duPlugin* element) {
  return element ? element->Rect() : CRect();
}

void SetPluginRect(duPlugin* element, const RECT& rect) {
  if (!element) return;
  element->window.Repaint(*element);
  element->SetRect(rect);
  element->window.PlaceHosted(*element);
  element->window.Repaint(*element);
}

void ShowPlugin(duPlugin* element, bool show) {
  if (!element || element->hidden != show) return;
  element->window.Repaint(*element);
  element->hidden = !show;
  element->window.PlaceHosted(*element);
  element->window.Repaint(*element);
}

bool IsPluginVisible(duPlugin* element) {
  return element && element->IsVisible();
}

void EnablePlugin(duPlugin* element, bool enable) {
  if (!element || element->disabled != enable) return;
  element->disabled = !enable;
  element->window.Repaint(*element);
}

void SetPluginPicture(duPlugin* element, const wchar_t* name) {
  if (!element) return;
  element->picture = name;
  element->window.Repaint(*element);
}

void SetPluginLook(duPlugin* element, const wchar_t* look) {
  if (!element || element->look == look) return;
  element->look = look;
  element->window.Repaint(*element);
}

bool IsPluginChecked(duPlugin* element) {
  return element && element->checked;
}

void CheckPlugin(duPlugin* element, bool checked) {
  if (element && element->checked != checked) element->window.Choose(*element, checked);
}

int GetSliderPosition(duPlugin* element) {
  return element ? element->value : 0;
}

void SetSliderPosition(duPlugin* element, int position) {
  if (!element) return;
  element->value = std::clamp(position, 0, element->maximum);
  element->window.Repaint(*element);
}

int GetSliderMaximum(duPlugin* element) {
  return element ? element->maximum : 0;
}

void AppendComboEntry(duPlugin* element, const wchar_t* text) {
  if (element) element->entries.emplace_back(text);
}

void SelectComboEntry(duPlugin* element, int index) {
  if (element && index >= 0 && index < static_cast<int>(element->entries.size()))
    SetPluginText(element, element->entries[static_cast<size_t>(index)]);
}

void HostWindow(duPlugin* element, HWND child) {
  if (!element) return;
  element->hosted = child;
  element->window.PlaceHosted(*element);
}

void UpdateScrollArea(duPlugin* element) {
  if (!element) return;
  element->ForEach([](duPlugin& each) { each.value = std::min(each.value, each.Range()); });
  element->window.Repaint(*element);
}
