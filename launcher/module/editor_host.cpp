/*
 * Keeps at most one chosen model and drives its editor module through loading, window creation and
 * unloading. Open, Switch and Reload lead to Load, which records the choice, guards the attempt
 * with a LoadingMark and lets the module create its window in the frame. A failed attempt leaves
 * the model chosen but not loaded, and Open relies on that difference to avoid repeating it.
 */
#include "launcher/module/editor_host.h"

#include "controls/base/look_config.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "model/model_list.h"
#include "platform/files/file.h"

namespace tavrix {
namespace {

// An empty file beside a library while that is being loaded. If it is still there at the next start, loading has
// crashed the launcher: that start leaves the library out.
class LoadingMark {
 public:
  // DeleteFile succeeds only if the file was there, so one call both finds and removes an old
  // mark. The attempt after a skipped one therefore loads the library again.
  explicit LoadingMark(const CString& library) : path_(library + L".loading"), wasLeft_(DeleteFile(path_)) {
    if (!wasLeft_) CFile().Open(path_, CFile::modeCreate | CFile::modeWrite);
  }
  LoadingMark(const LoadingMark&) = delete;
  LoadingMark& operator=(const LoadingMark&) = delete;
  ~LoadingMark() { DeleteFile(path_); }

  bool WasLeft() const { return wasLeft_; }

 private:
  // Must stay declared before wasLeft_, whose initializer already uses it.
  const CString path_;
  const bool wasLeft_;
};

}  // namespace

void EditorHost::Place(const CRect& place) {
  place_ = place;
  for (const int id : {kStartWindow, kEditorWindow}) {
    if (CWnd* window = frame_.GetDlgItem(id)) window->MoveWindow(place_);
  }
}

void EditorHost::Show(bool show) {
  const int visible = HasEditor() ? kEditorWindow : kStartWindow;
  if (CWnd* window = frame_.GetDlgItem(visible)) window->ShowWindow(show ? SW_SHOW : SW_HIDE);
}

void EditorHost::Open() {
  CModelListTable models;
  CString model = models.GetCurrentModel();
  if (model.IsEmpty()) {
    model = models.GetMostUsedModel();
    if (model.IsEmpty()) return;
    // The most used model becomes the current one, so later starts find it directly.
    models.SetCurrentModel(model);
  }
  if (!IsChosen(model)) Load(GetModelDllPath(model), model);
}

bool EditorHost::Load(const CString& path, const CString& model) {
  // Stored before anything can fail, so that IsChosen holds for a failed model too. The module
  // gets model_ rather than the parameter, because it may keep the pointer.
  path_ = path;
  model_ = model;
  const auto fail = [&](const CString& reason) {
    Unload();
    ShowModuleFault(ToShownPath(path) + L"\n\n" + reason);
    return false;
  };
  // Lives until Load returns, so it also covers a crash while the window is created.
  const LoadingMark mark(path);
  if (mark.WasLeft()) {
    CString reason;
    reason.Format(LoadAppString(kEditorCrashed), model);
    return fail(reason);
  }
  // The table has already shown its own message here, so fail would show a second one.
  if (!module_.Load(path)) return false;
  if (!module_.CreateThisWnd) return fail(L"CreateThisWnd 不存在");
  return CreateModuleWindow() || fail(L"CreateThisWnd 失败");
}

// A module with all required functions expects that texts, dialogs and pictures come from itself meanwhile.
BOOL EditorHost::CreateModuleWindow() {
  const HINSTANCE former = AfxGetResourceHandle();
  if (module_.HasRequiredExports()) {
    AfxSetResourceHandle(module_.GetHandle());
    module_.GetWindowName(&windowName_);
  }
  const BOOL isCreated =
      module_.CreateThisWnd(nullptr, model_, WS_CHILD | WS_VISIBLE, &place_, &frame_, &editor_, &look_);
  // Restored on success and failure alike; otherwise MFC would go on looking for the launcher's
  // resources in the module.
  AfxSetResourceHandle(former);
  return isCreated;
}

void EditorHost::Unload() {
  module_.Unload(frame_);
  editor_ = nullptr;
  // The old text belongs to the library that has just been freed. The model and path stay, for
  // Reload.
  windowName_ = L"";
}

bool EditorHost::Switch(const CString& path, const CString& model) {
  // The user is asked last, only when a change is really due. A chosen model that failed to load
  // passes IsLoaded and can be tried again.
  if (model.IsEmpty() || IsLoaded(model) || !AskToLeave()) return false;
  Change(path, model);
  return true;
}

bool EditorHost::Reload() {
  // Copies, because Load assigns to the very members that its parameters would otherwise refer to.
  return Change(CString(path_), CString(model_));
}

bool EditorHost::Change(const CString& path, const CString& model) {
  Unload();
  if (!Load(path, model)) return false;
  CModelListTable().SetCurrentModel(model);
  return true;
}

void EditorHost::OnUninstalled(const CString& model) {
  if (!IsChosen(model)) return;
  Unload();
  // Forgetting the model lets Open load it again after a new installation.
  model_.Empty();
  path_.Empty();
}

bool EditorHost::AskToLeave() const {
  // A module without this function can't object, so leaving is allowed.
  return !module_.CheckSaveStateWhenExit || module_.CheckSaveStateWhenExit();
}

void EditorHost::ChangeSkin() {
  if (module_.SetThemeInfo) module_.SetThemeInfo(look_);
}

}  // namespace tavrix
