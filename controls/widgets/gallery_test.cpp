#include "controls/testing/gallery.h"
#include "controls/base/picture_sequence.h"
#include "controls/widgets/button_list.h"
#include "controls/widgets/caption_button.h"
#include "controls/widgets/double_button.h"
#include "controls/widgets/filler_static.h"
#include "controls/widgets/font_edit.h"
#include "controls/widgets/gif_ctrl.h"
#include "controls/widgets/menu.h"
#include "controls/widgets/photo_button.h"
#include "controls/widgets/picture_ex.h"
#include "controls/widgets/picture_static.h"
#include "controls/widgets/scroll_wnd.h"
#include "controls/widgets/zolt_static.h"
#include "platform/picture/codec.h"
#include "platform/testing/folder.h"

using namespace controls;

namespace {

constexpr DWORD kButton = WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, kStatic = WS_CHILD | WS_VISIBLE;

CRect At(POINT corner, int width, int height) {
  return CRect(corner, CSize(width, height));
}

// A round icon in two colours on a transparent background. `marked`: with the marks of a nine-patch.
SharedPixels Icon(int size, uint32_t inner, uint32_t outer, bool marked = false) {
  auto icon = std::make_shared<Pixels>(Pixels{size, size, 32, true});
  for (int y = 0; y < size; ++y)
    for (int x = 0; x < size; ++x) {
      const int dx = 2 * x + 1 - size, dy = 2 * y + 1 - size, distance = dx * dx + dy * dy;
      const bool isFrame = marked && (x == 0 || y == 0 || x == size - 1 || y == size - 1);
      const bool isMark = isFrame && ((y == 0 && x == size / 2) || (x == 0 && y == size / 2));
      const uint32_t colour = distance < size * size / 4 ? inner : distance < size * size ? outer : 0;
      icon->words.push_back(isMark ? 0xFF000000 : isFrame ? 0 : colour);
    }
  return icon;
}

CString Write(const TestFolder& folder, const wchar_t* name, const SharedPixels& picture) {
  return folder.Write(name, EncodePicture(*picture, PictureKind::kPng));
}

// --- Buttons

using HowToShow = void (Gallery::*)(const wchar_t* state, HWND control);

void ShowStates(Gallery& gallery, CImageButton& button, const CRect& place, HowToShow hover = &Gallery::Show,
                HowToShow pressed = &Gallery::Show) {
  if (!button.m_hWnd) button.Create(L"", kButton, place, &gallery.host(), 7);
  gallery.Show(L"normal", button);
  Hover(button);
  (gallery.*hover)(L"hover", button);
  PressMouse();
  (gallery.*pressed)(L"pressed", button);
  gallery.MoveMouseAway();
  ReleaseMouse();
  button.ShowWindow(SW_SHOW);
  button.SetShadowFlag(true);
  gallery.Show(L"disabled", button);
}

const GalleryEntry imageButton(L"CImageButton", [](Gallery& gallery) {
  CImageButton button;
  button.SetImages(7007, 7006, 9251);
  ShowStates(gallery, button, CRect(985, 8, 1019, 38));
});

const GalleryEntry transparentButton(L"CImageButtonTransparent", [](Gallery& gallery) {
  CImageButtonTransparent button;
  button.SetImages(9318, 9319, 9314);
  ShowStates(gallery, button, At(Gallery::kSky, 64, 24));
});

const GalleryEntry captionedButton(L"… with a text", [](Gallery& gallery) {
  for (const int style : {0, 1}) {
    CImageButtonTransparent button;
    button.SetTipName(L"返回", 22);
    button.SetButtonConfig(style);
    button.Create(L"", kButton, At(Gallery::kSky, 80, 34), &gallery.host(), 7);
    gallery.Show(style ? L"style 1" : L"style 0", button);
    Hover(button);
    gallery.Show(style ? L"style 1, hover" : L"style 0, hover", button);
    gallery.MoveMouseAway();
  }
});

template <class Button>
GalleryEntry::Work CaptionStates(int width, int height, HowToShow hover) {
  return [=](Gallery& gallery) {
    Button button;
    ShowStates(gallery, button, At(Gallery::kCard, width, height), hover);
  };
}
const GalleryEntry deleteCell(L"CCtrlWndDelButton", CaptionStates<CCtrlWndDelButton>(36, 26, &Gallery::ShowAlike));
const GalleryEntry editCell(L"CCtrlWndImpButton", CaptionStates<CCtrlWndImpButton>(36, 26, &Gallery::ShowAlike));
const GalleryEntry restoreRow(L"ZoltDeleteButton", CaptionStates<ZoltDeleteButton>(48, 24, &Gallery::Show));
const GalleryEntry editRow(L"ZoltImportButton", CaptionStates<ZoltImportButton>(48, 24, &Gallery::Show));

const GalleryEntry account(L"CZoltLoginBtn", [](Gallery& gallery) {
  CZoltLoginBtn button;
  button.Create(L"", kButton, CRect(800, 14, 922, 40), &gallery.host(), 7);
  button.SetWndRectInParent({800, 14, 922, 40});
  button.SetDrawText(L"绑定账号", 18, false);
  ShowStates(gallery, button, {}, &Gallery::Show, &Gallery::ShowAlike);
  button.SetShadowFlag(false);
  button.SetDrawText(L"R&B 小雨", 18, true);
  gallery.Show(L"underlined", button);
});

const GalleryEntry textButton(L"CZoltButton", [](Gallery& gallery) {
  CZoltButton button;
  button.SetButtonText(L"确定");
  ShowStates(gallery, button, At(Gallery::kCard, 88, 30));
  button.SetShadowFlag(false);
  button.SetHilit(1);
  gallery.ShowAlike(L"highlighted", button);
  button.SetHilit(0);
  button.SetSelectOutside(1);
  gallery.ShowAlike(L"held down", button);
});

const GalleryEntry pickerTab(L"… with text shadow", [](Gallery& gallery) {
  CZoltButton button;
  button.SetTextShadow(1);
  button.InitButton(9205, 9206, 9204, L"选择图片", {}, RGB(92, 92, 92), RGB(255, 255, 255), 23);
  button.SetHoverStyle(1);
  ShowStates(gallery, button, At(Gallery::kCard, 120, 46));
});

const GalleryEntry photo(L"CPhotoButton", [](Gallery& gallery) {
  const TestFolder folder;
  CPhotoButton button;
  button.Create(L"", kButton, At(Gallery::kCard, 90, 60), &gallery.host(), 7);
  button.SetImage(Write(folder, L"a.png", Icon(40, 0xFFF0A030, 0xFF4A62D8)));
  gallery.Show(L"normal", button);
  Hover(button);
  gallery.Show(L"hover", button);
  gallery.MoveMouseAway();
  button.SetImage(L"");
  button.SetText(L"图片");
  gallery.Show(L"a text only", button);
});

const GalleryEntry twoPart(L"CDoubleButton", [](Gallery& gallery) {
  CDoubleButton button;
  button.Create(L"", kButton, At(Gallery::kSky, 100, 52), &gallery.host(), 7);
  button.SetImage(L"PNG", 9291, false).SetHilitImage(L"PNG", 9292, false).SetSelectedImage(L"PNG", 9293, false);
  button.SetRightImage(L"PNG", 7135, false);
  button.SetRightHilitImage(L"PNG", 7136, false);
  button.SetRightSelectedImage(L"PNG", 9227, false);
  button.SetTheTip(L"新建", 18);
  gallery.Show(L"normal", button);
  Hover(button);
  gallery.Show(L"left half hovered", button);
  PressMouse();
  gallery.Show(L"left half pressed", button);
  ReleaseMouse();
  MoveMouse(button, {70, 20});  // still over the button: a second WM_MOUSEHOVER does not come
  gallery.ShowAlike(L"right half hovered", button);
  PressMouse();
  gallery.Show(L"right half pressed", button);
  gallery.MoveMouseAway();
  ReleaseMouse();
});

// --- Labels and fields

const GalleryEntry label(L"ZoltStatic", [](Gallery& gallery) {
  const struct {
    const wchar_t* state;
    DWORD style;
  } kinds[] = {{L"left", SS_LEFT}, {L"centred", SS_CENTER | SS_CENTERIMAGE}, {L"right", SS_RIGHT}};
  for (const auto& kind : kinds) {
    ZoltStatic label;
    label.Create(L"主题名称: R&B", kStatic | kind.style, At(Gallery::kCard, 180, 30), &gallery.host());
    gallery.Show(kind.state, label);
  }
  ZoltStatic paper;
  paper.InitFont(L"微软雅黑", 22, RGB(98, 98, 98));
  paper.Create(L"新建主题", kStatic, At(Gallery::kPaper, 180, 30), &gallery.host());
  gallery.Show(L"on paper", paper);
});

const GalleryEntry numberLabel(L"CFontStatic", [](Gallery& gallery) {
  CFontStatic label(18);
  label.Create(L"100%", kStatic | SS_CENTER, At(Gallery::kCard, 60, 22), &gallery.host());
  gallery.Show(L"white", label);
  label.SetBkColor(RGB(222, 230, 255));
  gallery.Show(L"coloured background", label);
});

const GalleryEntry number(L"CFontEdit", [](Gallery& gallery) {
  CFontEdit edit(18);
  edit.SetLimitDigit(0, 100);
  edit.Create(kStatic | WS_BORDER, At(Gallery::kCard, 60, 26), &gallery.host(), 7);
  edit.SetWindowDigit(70);
  gallery.Show(L"value", edit);
  edit.SetFocus();
  constexpr UINT_PTR kCaretTimer = 0xCA7E;
  edit.KillTimer(kCaretTimer);  // the caret would blink between two pictures
  gallery.Show(L"focus", edit);
  gallery.host().SetFocus();
});

const GalleryEntry filler(L"CFillerStatic", [](Gallery& gallery) {
  const TestFolder folder;
  CFillerStatic filler;
  filler.Create(L"", kStatic | SS_NOTIFY, At(Gallery::kCard, 90, 60), &gallery.host(), 7);
  filler.SetImage(Write(folder, L"a.png", Icon(32, 0xFFF0A030, 0xFF4A62D8)));
  gallery.Show(L"picture", filler);
  filler.SetImage(Write(folder, L"a.9.png", Icon(34, 0xFFF0A030, 0xFF4A62D8, true)));
  gallery.Show(L".9.png", filler);
  Hover(filler);
  gallery.Show(L"hover", filler);
  gallery.MoveMouseAway();
  CDLTPSAManager frames;
  frames.SetFrameCount(1);
  const CString sequence = frames.CreatPngSeqFile(folder / L"sequence of the gallery.psa");
  frames.WriteToFile(sequence, Write(folder, L"frame.png", Icon(32, 0xFFFFFFFF, 0xFF0B984B)));
  filler.SetImage(sequence);
  DeleteFile(frames.FramePath(sequence, 0));
  gallery.Show(L"first frame of a .psa", filler);
  filler.SetColor(RGB(74, 98, 216));
  gallery.Show(L"colour", filler);
  filler.DisableFiller();
  gallery.Show(L"disabled", filler);
});

const GalleryEntry plainEdit(L"CCommonEdit", [](Gallery& gallery) {
  CCommonEdit edit;
  edit.Create(kStatic | WS_BORDER, At(Gallery::kCard, 140, 28), &gallery.host(), 7);
  edit.SetWindowText(L"R&B 小雨");
  gallery.Show(L"black on white", edit);
  edit.SetTextColor(RGB(43, 91, 130));
  edit.SetBkgColor(RGB(222, 230, 255));
  gallery.Show(L"own colours", edit);
});

// --- Pictures

// An animation of two frames: the picture, and the same picture a little further to the right.
std::string Animation(const SharedPixels& first) {
  Pixels second = *first;
  std::rotate(second.words.begin(), second.words.end() - 12, second.words.end());
  const std::string a = EncodePicture(*first, PictureKind::kGif), b = EncodePicture(second, PictureKind::kGif);
  const size_t header = 13 + (6u << (a[10] & 7));
  return a.substr(0, a.size() - 1) + b.substr(header);
}

// Shows the control after its animation has changed to the second frame.
void ShowSecondFrame(Gallery& gallery, CWnd& control) {
  const Surface first = Look(control);
  PumpUntil([&] { return !(Look(control) == first); });
  control.KillTimer(AnimationPlayer::kTimer);
  gallery.Show(L"second frame", control);
}

const GalleryEntry picture(L"CGdipImageStatic", [](Gallery& gallery) {
  const TestFolder folder;
  CGdipImageStatic preview;
  preview.Create(L"", kStatic, At(Gallery::kCard, 160, 110), &gallery.host());
  VqtImage image;
  image.Load(Write(folder, L"small.png", Icon(60, 0xFFF0A030, 0xFF4A62D8)));
  preview.SetImage(&image);
  gallery.Show(L"small", preview);
  image.Load(Write(folder, L"large.png", Icon(400, 0xFFF0A030, 0xFF4A62D8)));
  preview.SetImage(&image);
  gallery.Show(L"large", preview);
  image.Load(folder.Write(L"two.gif", Animation(Icon(60, 0xFFF0A030, 0xFF4A62D8))));
  preview.SetImage(&image);
  ShowSecondFrame(gallery, preview);
});

const GalleryEntry anyPicture(L"CPictureEx", [](Gallery& gallery) {
  const TestFolder folder;
  const SharedPixels icon = Icon(60, 0xFFF0A030, 0xFF4A62D8);
  CPictureEx control;
  control.Create(L"", kStatic, At(Gallery::kCard, 120, 90), &gallery.host());
  const struct {
    const wchar_t* state;
    std::string file;
  } files[] = {{L"PNG", EncodePicture(*icon, PictureKind::kPng)},
               {L"JPEG", EncodePicture(*icon, PictureKind::kJpeg)},
               {L"GIF", EncodePicture(*Icon(50, 0xFF4A62D8, 0xFFF0A030), PictureKind::kGif)},
               {L"first frame", Animation(icon)}};
  for (const auto& file : files) {
    control.LoadPictureFile(folder.Write(L"picture", file.file));
    control.ShowPicture();
    if (&file != std::end(files) - 1) gallery.Show(file.state, control);
  }
  ShowSecondFrame(gallery, control);
});

const GalleryEntry busy(L"CGifCtrl", [](Gallery& gallery) {
  const TestFolder folder;
  folder.Write(L"busy.gif", Animation(Icon(60, 0xFFF0A030, 0xFF4A62D8)));
  duWindowManager* const former = CLoadSkarda::m_pWinManager;
  duWindowManager* const style = LoadStyleW(folder.Write(L"config.xml", "<skin/>"));
  CLoadSkarda::SetWinManager(style);
  CGifCtrl control;
  CLoadSkarda::SetWinManager(former);
  ReleaseStyle(style);
  control.Create(L"", kStatic, At(Gallery::kCard, 60, 60), &gallery.host());
  gallery.Show(L"at rest", control);
  control.StartAnimation();
  ShowSecondFrame(gallery, control);
});

const GalleryEntry verification(L"CThreeStatusCtrl", [](Gallery& gallery) {
  const TestFolder folder;
  CThreeStatusCtrl control;
  control.Create(L"", kStatic, At(Gallery::kCard, 40, 40), &gallery.host());
  control.SetStatusImage(Write(folder, L"ok.png", Icon(40, 0xFFFFFFFF, 0xFF0B984B)),
                         Write(folder, L"failure.png", Icon(40, 0xFFFFFFFF, 0xFFD9503C)),
                         folder.Write(L"busy.gif", Animation(Icon(40, 0xFFF0A030, 0xFF4A62D8))));
  gallery.Show(L"nothing", control);
  control.SwitchStatus(kStatusSuccess);
  gallery.Show(L"success", control);
  control.SwitchStatus(kStatusFailure);
  gallery.Show(L"failure", control);
  control.SwitchStatus(kStatusBusy);
  ShowSecondFrame(gallery, control);
});

// --- Button bar

const GalleryEntry bar(L"CButtonListCtrl", [](Gallery& gallery) {
  for (const int style : {0, 1}) {
    CButtonListCtrl bar;
    bar.SetBkgImg(7176, 1);
    bar.SetBtnsStyle(0, {0, 0x5A5A5A, 0x464646, 0x1E1E1E, 2, 2, 18});
    bar.SetBtnsStyle(1, {0, 0x0972A5, 0xA1A30C, 0x2292D1, 2, 2, 18});
    bar.Create(nullptr, nullptr, 0, CRect(), &gallery.host(), 9);
    bar.SetButtonConfig(style);
    bar.AddButton(1, 9291, 9292, 9293, 9322, L"新建\n");
    bar.AddButton(2, 7135, 7136, 9227, 9324, L"打开\n");
    bar.AddButton(3, 7137, 7138, 9226, 9320, L"保存\n");
    bar.AddButton(4, 7139, 7140, 9225, 9321, L"另存为\n");
    bar.AddButton(5, 7126, 7127, 9229, 9323, L"预览\n");
    bar.MoveWindow(20, 33, bar.GetWidth(), bar.GetHeight());
    bar.SetBtnState(4, CButtonListCtrl::kDisabled);
    const CString name = style ? L"style 1, " : L"style 0, ";
    gallery.Show(name + L"last one disabled", bar);
    Hover(bar);
    gallery.Show(name + L"first one hovered", bar);
    MoveMouse(bar, {95, 20});
    PressMouse();
    gallery.Show(name + L"second one pressed", bar);
    gallery.MoveMouseAway();
    ReleaseMouse();
    bar.SetShadowflag(true);
    gallery.ShowAlike(name + L"shadowed", bar);
  }
});

// --- Scrolling page

const GalleryEntry page(L"CZoltScrollWnd", [](Gallery& gallery) {
  struct Page : CZoltScrollWnd {
  } page;
  page.Create(WS_VISIBLE, At(Gallery::kCard, 200, 140), &gallery.host(), 7);
  ZoltStatic rows[12];
  for (int i = 0; i < 12; ++i) {
    CString text;
    text.Format(L"第 %d 行", i + 1);
    rows[i].Create(text, kStatic, CRect(8, i * 30, 180, i * 30 + 30), &page);
  }
  page.MoveWindow(At(Gallery::kCard, 200, 141));
  CSimpleVerScrollBar& bar = page.GetVertScrollCtrl();
  gallery.Show(L"top", page);
  Hover(bar, {3, 100});
  gallery.Show(L"bar hovered", page);
  PressMouse();
  gallery.Show(L"bar pressed", page);
  ReleaseMouse();
  gallery.MoveMouseAway();
  gallery.Show(L"middle", page);
  Click(bar, {3, 138});
  gallery.MoveMouseAway();
  gallery.Show(L"end", page);
  for (int i = 4; i < 12; ++i) rows[i].DestroyWindow();
  page.MoveWindow(At(Gallery::kCard, 200, 140));
  gallery.Show(L"all fits", page);
});

// --- Menus

const GalleryEntry progress(L"CProgressCtrl", [](Gallery& gallery) {
  CProgressCtrl bar;
  bar.Create(WS_CHILD | WS_VISIBLE, CRect(Gallery::kCard, CSize(200, 12)), &gallery.host(), 1);
  gallery.Show(L"at its start", bar);
  bar.SetPos(37);
  gallery.Show(L"on its way", bar);
  bar.SetPos(100);
  gallery.Show(L"done", bar);
});

const GalleryEntry menu(L"TMenu", [](Gallery& gallery) {
  TMenu menu;
  CMenuWnd* const first = menu.CreateMenu(&gallery.host(), nullptr, 0);
  CMenuWnd* const second = menu.CreateMenu(&gallery.host(), first, 0);
  first->AddItem(0, L"编辑器管理", 136);
  first->AddItem(1, L"主题库", 137);
  first->AddItem(2, L"更多", 0, second);
  second->AddItem(0, L"关于", 8009);
  second->AddItem(1, L"帮助", 8010);
  first->SetGray(1, 1);
  const auto isUnrolled = [](const CWnd* level, int height) {
    CRect rect;
    level->GetWindowRect(rect);
    return rect.Height() == height;
  };
  menu.DisplayMenu(CRect(300, 200, 360, 220));
  PumpUntil([&] { return isUnrolled(first, 92); });
  gallery.Show(L"open, one grey", *first);
  MoveMouse(*first, {20, 15});
  gallery.Show(L"item hovered", *first);
  MoveMouse(*first, {20, 75});
  PumpUntil([&] { return isUnrolled(second, 62); });
  gallery.Show(L"sub-menu open", *first);
  gallery.Show(L"the sub-menu", *second);
  menu.HideMenu();

  RECT work;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &work, 0);
  menu.DisplayMenu(CRect(work.right - 60, work.bottom - 20, work.right, work.bottom));
  PumpUntil([&] { return isUnrolled(first, 92); });
  MoveMouse(*first, {20, 75});
  PumpUntil([&] { return isUnrolled(second, 62); });
  gallery.ShowDialog(L"in the corner of the screen", *first, 140);
  menu.HideMenu();
});

}  // namespace
