#include "model/morvane/shell/theme_item_operator.h"

#include "controls/imageedit/testing/pictures.h"
#include "controls/testing/dialogs.h"
#include "model/morvane/package/testing/theme.h"
#include "model/morvane/themedata/control_map.h"
#include "platform/testing/writes.h"

using controls::TransparentIcon;

namespace morvane {
namespace {

class ItemOperations : public controls::DialogTest, public CObserver {
 protected:
  ItemOperations() { data.Attach(this); }
  bool Update(const CString& key, const CString& value) override {
    notices.push_back(key);
    return true;
  }

  // Records the next message box, and closes it.
  void ReadMessage() {
    user.When(controls::FindMessageBox, [this] {
      message = controls::GetMessageText(controls::FindMessageBox());
      PressKey(VK_RETURN);
    });
  }
  CString Write(const SharedPixels& picture, const wchar_t* name) const {
    const CString path = theme / name;
    EXPECT_TRUE(WritePicture(path, picture, KindOfPictureName(path)));
    return path;
  }
  static std::string Stored(const wchar_t* id) {
    std::string bytes;
    ReadWholeFile(GetItemPathInPackageTemp(id), bytes);
    return bytes;
  }

  TestTheme theme;
  CThemeData data;
  CThemeItemOperator items{data};
  std::vector<CString> notices;
  CString message;
};

// A picture with or without the marks of a nine-patch.
SharedPixels Pane(bool marked) {
  auto picture = std::make_shared<Pixels>(Pixels{42, 42, 32, true});
  picture->words.assign(42 * 42, 0);
  for (int y = 1; y < 41; ++y) std::fill_n(picture->Row(y) + 1, 40, 0xFFC06030);
  if (marked) picture->Row(0)[20] = picture->Row(20)[0] = 0xFF000000;
  return picture;
}

TEST_F(ItemOperations, APictureIsTakenOrRefusedWhole) {
  const CString icon = Write(TransparentIcon(40), L"icon.png"), photo = Write(controls::SeaPhoto(40, 40), L"photo.jpg");
  const CString misnamed = theme / L"misnamed.png";
  ASSERT_TRUE(WritePicture(misnamed, controls::SeaPhoto(40, 40), PictureKind::kJpeg));
  const CString pane = Write(Pane(true), L"pane.9.png"), plain = Write(Pane(false), L"plain.9.png");
  std::string iconBytes;
  ASSERT_TRUE(ReadWholeFile(icon, iconBytes));
  const int length = static_cast<int>(iconBytes.size());
  const wchar_t* const tooLarge = L"后台转换编辑后图片已大于";

  const struct {
    CString file;
    CSize size;
    const wchar_t *id, *format;
    int maxBytes;
    bool fullDisk;
    const wchar_t* message;  // the start of the message; null: no message, and the picture is used
  } cases[] = {
      {icon, {40, 40}, L"icon_phone_id", L"png", length, false, nullptr},
      {icon, {40, 40}, L"icon_phone_id", L"png", length - 1, false, tooLarge},
      {icon, {40, 40}, L"icon_phone_id;icon_contacts_id", L"png", length, false, nullptr},
      {icon, {40, 40}, L"icon_phone_id;icon_contacts_id", L"PNG,jpg", length, true, L"后台转换图像失败！"},
      {photo, {40, 40}, L"icon_phone_id", L"png", 100000, false, nullptr},
      {misnamed, {40, 40}, L"icon_phone_id", L"png", 100000, false, nullptr},
      {pane, {42, 42}, L"dock_id", L"9.png", 100000, false, nullptr},
      {pane, {50, 42}, L"dock_id", L"9.png", 100000, false, L"图片尺寸为42x42,大小不匹配，适合大小为50x42"},
      {plain, {42, 42}, L"dock_id", L"9.png", 100000, false, L"导入的.9.png图片存在错误，请重新导入"},
      {icon, {40, 40}, L"", L"png", length, false, L"后台转换图像失败！"},
  };
  for (const auto& c : cases) {
    CEditControlWndInfo item;
    item.id = c.id;
    item.imgFormat = c.format;
    item.imgMaxSize = c.maxBytes;
    const std::vector<CString> ids = SplitIds(item.id);
    std::vector<CString> before;
    for (const CString& id : ids) before.push_back(data.GetImagePath(id));

    notices.clear();
    message.Empty();
    if (c.message) ReadMessage();
    if (c.fullDisk) FailFromWrite(2);  // the first of both files is there already
    const bool taken = items.ImportImageFile(c.file, item, c.size);
    FailFromWrite(0);

    const std::string what = ToUtf8(CString(c.file.Right(9)) + L" as " + c.id + L" " + c.format);
    EXPECT_EQ(taken, c.message == nullptr) << what;
    EXPECT_EQ(message.Find(c.message ? c.message : L""), 0) << what << ": " << ToUtf8(message);
    for (size_t i = 0; i < ids.size(); ++i) {
      EXPECT_EQ(Stored(ids[i]).substr(0, 4), taken ? "\x89PNG" : "") << what;
      EXPECT_EQ(data.GetImagePath(ids[i]), taken ? GetItemPathInPackageTemp(ids[i]) : before[i]) << what;
    }
    EXPECT_EQ(notices, taken ? std::vector{ids.front()} : std::vector<CString>()) << what;
    if (!taken) continue;

    EXPECT_TRUE(items.ResetImage(item)) << what;
    for (size_t i = 0; i < ids.size(); ++i) {
      EXPECT_EQ(Stored(ids[i]), "") << what;
      EXPECT_EQ(data.GetImagePath(ids[i]), before[i]) << what;
    }
  }
}

TEST_F(ItemOperations, UndoGoesBackToWhatTheThemeBrought) {
  CEditControlWndInfo item;
  item.id = L"icon_phone_id";
  item.imgFormat = L"png";
  item.imgMaxSize = 100000;
  ASSERT_TRUE(items.ImportImageFile(Write(TransparentIcon(40), L"first.png"), item, {40, 40}));
  const std::string first = Stored(L"icon_phone_id");
  SaveThemeFile(theme / L"a.theme");
  ASSERT_TRUE(TestTheme::Open(theme / L"a.theme"));

  ASSERT_TRUE(items.ImportImageFile(Write(Pane(false), L"second.png"), item, {42, 42}));
  EXPECT_NE(Stored(L"icon_phone_id"), first);
  EXPECT_TRUE(items.ResetImage(item));
  EXPECT_EQ(Stored(L"icon_phone_id"), first);
}

}  // namespace
}  // namespace morvane
