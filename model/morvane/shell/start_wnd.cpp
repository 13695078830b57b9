/*
 * Runs the start page until New or Open puts the editor in its place. SetThemeWndInfo has to be
 * called before either button is used, because CreateThemeEditWnd needs the parent and the address
 * for the handle. Afterwards the page is hidden, not destroyed, and `current` lets DestroyAll
 * still reach it.
 */
#include "model/morvane/shell/start_wnd.h"

#include "model/entry_points.h"
#include "model/morvane/shell/module.h"

namespace morvane {

IMPLEMENT_DYNAMIC(CStartWnd, CWnd)

BEGIN_MESSAGE_MAP(CStartWnd, CWnd)
  ON_WM_CREATE()
  ON_MESSAGE(WM_DIRECTUI_NOTIFY, &CStartWnd::OnDirectUiNotify)
END_MESSAGE_MAP()

namespace {
CStartWnd* current = nullptr;
}

CStartWnd* CStartWnd::GetCurrent() {
  return current;
}

CQuillonWnd* CStartWnd::GetEditorWindow() {
  auto* editor = static_cast<CQuillonWnd*>(GetEditor());
  // The editor registers itself in its constructor, before it has a window, so the handle is
  // checked too.
  return editor && editor->m_hWnd ? editor : nullptr;
}

void CStartWnd::DestroyAll() {
  if (GetEditorWindow()) GetEditorWindow()->DestroyWindow();
  if (current) current->DestroyWindow();
}

void CStartWnd::SetThemeWndInfo(const CString& name, DWORD style, CWnd* parent, HWND* editorWindow) {
  name_ = name;
  style_ = style;
  parent_ = parent;
  editorWindow_ = editorWindow;
}

int CStartWnd::OnCreate(CREATESTRUCT* create) {
  if (CWnd::OnCreate(create) == -1) return -1;
  WindowManager_Attach(skins_, m_hWnd, L"Start_Window");
  current = this;
  return 0;
}

void CStartWnd::PostNcDestroy() {
  // Another page may have become the current one meanwhile, and its pointer must stay.
  if (current == this) current = nullptr;
  delete this;
}

bool CStartWnd::CreateThemeEditWnd() {
  auto* editor = new CQuillonWnd(skins_);  // deletes itself if its window cannot be created
  CRect place;
  GetWindowRect(place);
  // A child window is placed in its parent's coordinates, so the editor covers exactly the area of
  // this page.
  parent_->ScreenToClient(place);
  if (!editor->Create(nullptr, name_, style_, place, parent_, kEditorWindow)) return false;
  *editorWindow_ = editor->m_hWnd;
  // Sent only after the handle is written, so the parent can already use it while handling the
  // message.
  parent_->SendMessage(WM_EDITOR_CREATED);
  ShowWindow(SW_HIDE);
  return true;
}

LRESULT CStartWnd::OnDirectUiNotify(WPARAM element, LPARAM event) {
  static constexpr duAnswer<CStartWnd> answers[] = {{L"start_new_btn", DU_CLICK, &CStartWnd::OnNewBtnClick},
                                                    {L"start_open_btn", DU_CLICK, &CStartWnd::OnOpenBtnClick}};
  // Lasts until the click is answered, so the handlers also find this module's texts and dialogs.
  const CModuleResourceGuard resources;
  return AnswerNotification(*this, answers, std::size(answers), element, event);
}

LRESULT CStartWnd::OnNewBtnClick(duPlugin*, uintptr_t, uintptr_t) {
  CreateThemeEditWnd();
  return 0;
}

LRESULT CStartWnd::OnOpenBtnClick(duPlugin*, uintptr_t, uintptr_t) {
  const CString path = PickThemeToOpen();
  // The file is picked first, so cancelling leaves the start page as it is. The editor must exist
  // before it can open the file.
  if (!path.IsEmpty() && CreateThemeEditWnd()) GetEditorWindow()->OpenThemeFile(path);
  return 0;
}

}  // namespace morvane
