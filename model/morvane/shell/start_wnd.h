// The start page: the first window that the module shows inside the launcher. New and Open replace it by the editor
// window.
#pragma once

#include "companions/skarda/skarda.h"
#include "model/morvane/shell/quillon_wnd.h"

namespace morvane {

#pragma GCC visibility push(default)  // the module's only exported class

// Deletes itself when its window is destroyed.
class CStartWnd : public CWnd {
  DECLARE_DYNAMIC(CStartWnd)

 public:
  explicit CStartWnd(duWindowManager* skins) : skins_(skins) {}

  static CStartWnd* GetCurrent();         // null if there is none
  static CQuillonWnd* GetEditorWindow();  // null if there is none
  static void DestroyAll();               // destroys start page and editor, if they still exist

  // How to create the editor window that will replace this one. Its handle is written to `editorWindow`.
  void SetThemeWndInfo(const CString& name, DWORD style, CWnd* parent, HWND* editorWindow);
  bool CreateThemeEditWnd();

  LRESULT OnNewBtnClick(duPlugin*, uintptr_t, uintptr_t);
  LRESULT OnOpenBtnClick(duPlugin*, uintptr_t, uintptr_t);

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg LRESULT OnDirectUiNotify(WPARAM element, LPARAM event);
  void PostNcDestroy() override;
  DECLARE_MESSAGE_MAP()

 private:
  duWindowManager* const skins_;
  CString name_;
  DWORD style_ = 0;
  CWnd* parent_ = nullptr;
  HWND* editorWindow_ = nullptr;
};

#pragma GCC visibility pop

}  // namespace morvane
