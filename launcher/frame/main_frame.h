// The main window: it has no border, draws its own ground, is moved by its upper part, and has the editor module's
// window below that.
#pragma once

#include "controls/base/look_config.h"
#include "launcher/module/editor_module.h"

namespace tavrix {

class CMainFrame : public CFrameWnd {
  DECLARE_DYNAMIC(CMainFrame)

 public:
  CMainFrame();
  ~CMainFrame() override;

  CRect GetEditorRect() const;  // the place of the editor module's windows

 protected:
  BOOL PreCreateWindow(CREATESTRUCT& create) override;
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnClose();
  afx_msg void OnDestroy();
  afx_msg BOOL OnEraseBkgnd(CDC*) { return TRUE; }
  afx_msg void OnPaint();
  afx_msg LRESULT OnNcHitTest(CPoint screen);
  DECLARE_MESSAGE_MAP()

 private:
  bool LoadEditorModule();

  controls::CConfigParser look_;
  EditorModuleTable module_;
  HWND editor_ = nullptr;  // the module's editor window, once it is there
};

}  // namespace tavrix
