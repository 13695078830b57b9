/*
 * Opens the thumbnail page on a test phone and checks the shared texts and the path of THUMB_NAIL.
 * One test follows the texts from the phone through typing to the next window; the other imports
 * and resets a picture, with the control map and without it. Texts, page services and package
 * state are global, so the fixture puts them back after each test.
 */
#include "model/morvane/pages/groups/thumbnail.h"

#include <gtest/gtest.h>

#include "controls/testing/dialogs.h"
#include "model/morvane/pages/testing/page_phone.h"
#include "model/morvane/themedata/editor_services.h"
#include "model/morvane/themedata/package_state.h"

namespace morvane {
namespace {

enum : int { kImport = 1395, kReset = 1412, kDescription = 1797, kAuthor = 3017 };

struct ThumbnailPage : controls::DialogTest {
  ThumbnailPage() {
    main.MoveWindow(0, 0, 1000, 700);
    SetThumbnailTexts({});
  }
  ~ThumbnailPage() override {
    GetPageServices() = services;
    SetThumbnailTexts({});
    GetPackageState() = {};
  }
  // The caller owns the page: a bare Open() destroys it at the end of the statement, after
  // OnInitDialog has stored its texts.
  std::unique_ptr<CTabThemeMiniatureIconlDlg> Open() {
    auto page = std::make_unique<CTabThemeMiniatureIconlDlg>();
    page->Attach(&theme, &main);
    EXPECT_TRUE(page->Create(page->GetDialog(), &main));
    page->ShowWindow(SW_SHOW);
    PumpMessages();
    return page;
  }

  const PageServices services = GetPageServices();
  const PagePhone phone;
  CVQThemeManager theme;
};

TEST_F(ThumbnailPage, ItsTextsAreThePhonesUntilSomebodyWritesOthers) {
  GetPackageState().themeInfoFromPackage = true;
  Open();
  EXPECT_EQ(GetThumbnailTexts().author, L"") << "the opened theme has none";
  GetPackageState().themeInfoFromPackage = false;
  const auto page = Open();
  EXPECT_EQ(GetThumbnailTexts().author, L"小雨");
  EXPECT_EQ(GetThumbnailTexts().description, L"湖边黄昏");

  page->GetDlgItem(kAuthor)->SetFocus();
  PressKey('A', kControl);
  TypeText(L"ann");
  // Set up before the key is typed, because the message box waits for an answer.
  user.When(controls::FindMessageBox, [] {
    EXPECT_EQ(controls::GetMessageText(controls::FindMessageBox()), L"不能输入&、<、>、\"、'、空格符号\n");
    PressKey(VK_RETURN);
  });
  TypeText(L"&");
  PumpMessages();
  EXPECT_EQ(GetThumbnailTexts().author, L"ann");
  // The limit is 12 characters: "ann" leaves room for 9, so typing ends at "i".
  TypeText(L"abcdefghijkl");
  EXPECT_EQ(GetThumbnailTexts().author, L"annabcdefghi");
  Open();
  EXPECT_EQ(GetThumbnailTexts().author, L"annabcdefghi");
}

TEST_F(ThumbnailPage, TheFirstPictureComesBackFromAnyPage) {
  const TestFolder folder;
  const CString file = folder.Write(L"x.png", PngOf(MakePicture(76, 126, 0xFF00FF00)));
  GetPageServices().pick = [&](const PickerRequest&, CWnd*) { return PickedValue{file, {}}; };
  GetPageServices().ask = [](const CString& text, UINT) { return ADD_FAILURE() << ToUtf8(text), IDOK; };
  const auto getPath = [] { return CScreenManager::GetImagePath(L"THUMB_NAIL"); };
  const CString first = getPath();
  Open()->SendMessage(WM_COMMAND, kImport);
  EXPECT_NE(getPath(), first);
  Open()->SendMessage(WM_COMMAND, kReset);
  EXPECT_EQ(getPath(), first);

  // From here on the picture has no package entry, the case in which ThumbnailRow supplies the
  // path to reset to.
  ReleaseControlMap();
  Open()->SendMessage(WM_COMMAND, kImport);
  EXPECT_TRUE(GetFilePicture(getPath())) << "it belongs to no package";
  EXPECT_NE(getPath(), first);
  Open()->SendMessage(WM_COMMAND, kReset);
  EXPECT_EQ(getPath(), first);
}

}  // namespace
}  // namespace morvane
