// A program with a main window in the look of a skin, for dialogs that stand over it.
#pragma once

#include "companions/skarda/skarda.h"
#include "controls/base/gdi_helper.h"
#include "controls/base/nine_patch.h"
#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "platform/classes/app.h"

namespace controls {

class TestProgram {
 public:
  explicit TestProgram(const TestSkin::Files& files = TestSkin::kNight) : skin(files) {
    const CString program = GetModuleFileName(nullptr);
    CLoadSkarda::SetWinManager(
        LoadStyleW(program.Left(program.ReverseFind(L'\\') + 1) + L"..\\program\\skin\\skin-Tavrix\\config.xml"));
    main.SetWindowRgn(CreateRoundRectRgn(0, 0, 1032, 761, 16, 16), TRUE);
    app_.m_pMainWnd = &main;
  }
  ~TestProgram() {
    ReleaseStyle(CLoadSkarda::m_pWinManager);
    CLoadSkarda::SetWinManager(nullptr);
  }

  TestSkin skin;

  class Main : public TestHost {
   public:
    Main() : TestHost({1031, 760}) {
      MoveWindow(-115, 20, 1031, 760);  // a test's screen is small; dialogs stand in its middle
      Invalidate();                     // it was painted before it knew how
    }

   protected:
    void PaintGround(CDC* dc) override {
      const CImage ground = PictureId(7176).Get();
      CPatchNine::DrawPatchNinePng(*dc, &ground, 0, 0, 1030, 759, true);
    }
  } main;

 private:
  CWinApp app_;
};

}  // namespace controls
