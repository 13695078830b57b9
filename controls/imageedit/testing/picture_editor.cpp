// Runs only the picture editor, over a main window of the launcher's size, with a phone beside the canvas:
//
//   picture_editor [-morning] [-ninepatch ITEM.9.png] PICTURE [WIDTH HEIGHT [FILTER]]
//
//   picture_editor -save-preview PICTURE
//
// With -ninepatch the result becomes a nine-patch to replace ITEM.9.png. Prints the path of each result, and how the
// editor was closed. A click on the main window opens the editor again.
#include <cstdio>

#include "controls/base/gdi_helper.h"
#include "controls/base/nine_patch.h"
#include "controls/dialogs/export_pic_previewer_dlg.h"
#include "controls/imageedit/image_edit_transparent_bg_dlg.h"
#include "controls/imageedit/testing/phone.h"
#include "controls/testing/skin.h"
#include "platform/classes/app.h"
#include "platform/files/path.h"

using namespace controls;

namespace {

void Print(const char* what, const CString& file) {
  std::printf("%s %s\n", what, ToMachinePath(file).c_str());
  std::fflush(stdout);
}

class Frame : public CFrameWnd {
 public:
  Frame(const std::vector<CString>& arguments, const CString& ninePatch)
      : arguments_(arguments), ninePatch_(ninePatch) {
    CRect area;
    SystemParametersInfo(SPI_GETWORKAREA, 0, &area, 0);
    const CSize size(1031, 760);
    const CPoint corner((area.Width() - size.cx) / 2, (area.Height() - size.cy) / 2);
    Create(nullptr, L"Pictures", WS_POPUP | WS_MINIMIZEBOX, CRect(corner, size));
  }

  void Edit() {
    const auto argument = [this](size_t i, const wchar_t* otherwise) {
      return i < arguments_.size() ? arguments_[i] : CString(otherwise);
    };
    const CSize required(_wtoi(argument(1, L"1080")), _wtoi(argument(2, L"1920")));
    CImageEditTransparentBgDlg shade(nullptr);
    shade.SetImageEditDlg(nullptr, argument(0, L""), argument(3, L"Pictures (*.jpg;*.png)|*.jpg;*.png||"), required,
                          CSize(243, 432), 4 << 20);
    CImageEditDlg& editor = *shade.GetImageEditDlg();
    editor.SetNinePatchWorkModle(!ninePatch_.IsEmpty());
    editor.SetNinePatchOrgmagePath(ninePatch_);
    TestPhone phone;
    phone.onResult = [](const CString& file) { Print("redraw", file); };
    phone.Connect(editor);
    const bool applied = shade.DoModal() == IDOK;
    Print(applied ? "applied" : "cancelled", editor.GetImagePath());
  }

 protected:
  afx_msg void OnPaint() {
    CPaintDC dc(this);
    CRect client;
    GetClientRect(client);
    const CImage background = PictureId(7176).Get();
    CPatchNine::DrawPatchNinePng(dc, &background, 0, 0, client.Width(), client.Height(), true);
  }
  afx_msg void OnLButtonDown(UINT, CPoint) { Edit(); }
  DECLARE_MESSAGE_MAP()

 private:
  const std::vector<CString>& arguments_;
  const CString ninePatch_;  // the present picture of the item
};

BEGIN_MESSAGE_MAP(Frame, CFrameWnd)
  ON_WM_PAINT()
  ON_WM_LBUTTONDOWN()
END_MESSAGE_MAP()

// Uses the picture as the drawn phone screen.
void ShowSavePreview(const CString& path) {
  CImage screen;
  screen.Load(path);
  screen.Premultiply();
  const CString title = NameOf(path), folder = path + L" copies";
  CExportPicPreviewerDlg(screen.GetDC(), screen.GetWidth(), screen.GetHeight(), title, folder, 0).DoModal();
  screen.ReleaseDC();
}

class PictureEditor : public CWinApp {
 public:
  BOOL InitInstance() override {
    const bool morning = !m_arguments.empty() && m_arguments[0] == L"-morning";
    if (morning) m_arguments.erase(m_arguments.begin());
    skin_ = std::make_unique<TestSkin>(morning ? TestSkin::kMorning : TestSkin::kNight);
    CString ninePatch;
    if (m_arguments.size() > 1 && m_arguments[0] == L"-ninepatch") {
      ninePatch = m_arguments[1];
      m_arguments.erase(m_arguments.begin(), m_arguments.begin() + 2);
    }
    const bool savePreview = m_arguments.size() > 1 && m_arguments[0] == L"-save-preview";
    auto* frame = new Frame(m_arguments, ninePatch);
    m_pMainWnd = frame;
    frame->ShowWindow(SW_SHOW);
    frame->UpdateWindow();
    savePreview ? ShowSavePreview(m_arguments[1]) : frame->Edit();
    return TRUE;
  }
  int ExitInstance() override {
    skin_.reset();
    return CWinApp::ExitInstance();
  }

 private:
  std::unique_ptr<TestSkin> skin_;
};

}  // namespace

int main(int argc, char** argv) {
  PictureEditor program;
  return AfxWinMain(argc, argv);
}
