#include "model/morvane/import/picture_import.h"

#include <gtest/gtest.h>

#include "platform/picture/nine_patch.h"
#include "platform/picture/orientation.h"
#include "platform/picture/testing/photo.h"
#include "platform/picture/testing/pictures.h"
#include "platform/testing/folder.h"

namespace morvane {
namespace {

ResourceBytes AsBytes(const std::string& text) {
  return {reinterpret_cast<const BYTE*>(text.data()), text.size()};
}

// The content of the file counts, not its extension.
TEST(PictureImport, AnItemGetsItsFormatAndSize) {
  const SharedPixels drawn = MakePicture(6, 4, 0xFF3060C0, false);
  const std::string png = EncodePicture(*drawn, PictureKind::kPng), jpeg = EncodePicture(*drawn, PictureKind::kJpeg);
  const std::string gif = EncodePicture(*drawn, PictureKind::kGif), bmp = EncodePicture(*drawn, PictureKind::kBmp);
  const std::string notes(60'000, 'x'), noted = jpeg.substr(0, 2) + "\xFF\xFE\xEA\x62" + notes + jpeg.substr(2);
  const CSize any(-1, -1);
  const struct {
    const wchar_t* name;
    const std::string& file;
    PictureKind kind;
    CSize size;
    bool asItIs;
    CSize result;
  } cases[] = {
      {L"a.png", png, PictureKind::kPng, {6, 4}, true, {6, 4}},
      {L"a.png", jpeg, PictureKind::kPng, {6, 4}, false, {6, 4}},
      {L"a.jpg", png, PictureKind::kPng, {6, 4}, true, {6, 4}},
      {L"a.jpeg", jpeg, PictureKind::kJpeg, {6, 4}, true, {6, 4}},
      {L"notes.jpg", noted, PictureKind::kJpeg, {6, 4}, false, {6, 4}},
      {L"a.png", gif, PictureKind::kPng, any, false, {6, 4}},
      {L"a.png", bmp, PictureKind::kJpeg, any, false, {6, 4}},
      {L"a.png", png, PictureKind::kPng, {3, 8}, false, {3, 8}},
  };
  const TestFolder folder;
  for (const auto& c : cases) {
    const ImportedPicture picture = ImportPicture(folder.Write(c.name, c.file), {c.kind, false, c.size, 50'000});
    EXPECT_EQ(KindOfPicture(AsBytes(picture.bytes)), c.kind);
    EXPECT_EQ(picture.bytes == c.file, c.asItIs);
    const SharedPixels result = DecodePicture(AsBytes(picture.bytes));
    ASSERT_TRUE(result);
    EXPECT_EQ(CSize(result->width, result->height), c.result);
    EXPECT_EQ(picture.message, L"");
  }
}

// The phone ignores the orientation in the file, so the pixels must be upright.
TEST(PictureImport, PhotosStandUprightInTheTheme) {
  auto halves = std::make_shared<Pixels>(Pixels{32, 48, 24});
  for (int i = 0; i < 32 * 48; ++i) halves->words.push_back(i < 32 * 24 ? 0xFFFFFFFF : 0xFF000000);
  const TestFolder folder;
  for (int held = 1; held <= 8; ++held) {
    const CString path = folder.Write(L"photo.jpg", PhotoOf(halves, held));
    for (const CSize size : {CSize(32, 48), CSize(64, 96)}) {
      const std::string bytes = ImportPicture(path, {PictureKind::kJpeg, false, size}).bytes;
      const SharedPixels photo = DecodePicture(AsBytes(bytes));
      ASSERT_TRUE(photo) << held;
      EXPECT_EQ(GetUprightTurn(folder.Write(L"stored.jpg", bytes)), Gdiplus::RotateNoneFlipNone) << held;
      EXPECT_EQ(CSize(photo->width, photo->height), size);
      EXPECT_GT(photo->Row(2)[size.cx / 2] & 0xFF, 240u) << held;
      EXPECT_LT(photo->Row(size.cy - 3)[size.cx / 2] & 0xFF, 15u) << held;
    }
  }
}

TEST(PictureImport, WhatCannotBeUsedSaysWhy) {
  const Pixels drawn = *MakePicture(6, 4, 0xFF3060C0, false);
  const CRect whole(0, 0, 6, 4);
  const std::string marked = PngOf(AddNinePatchFrame(drawn, whole, whole)), plain = PngOf(MakePicture(8, 6, 0));
  const PictureNeeds ninePatch{PictureKind::kPng, true, {8, 6}, marked.size()};
  const struct {
    std::string file;
    PictureNeeds needs;
    const wchar_t* message;
  } cases[] = {
      {marked, {PictureKind::kPng, true, {6, 4}}, L"图片尺寸为8x6,大小不匹配，适合大小为6x4\n\n请按要求尺寸导入图片"},
      {marked, {PictureKind::kPng, true, {8, 6}, marked.size() - 1}, L"后台转换编辑后图片已大于"},
      {marked, {PictureKind::kNone}, L"后台转换图像失败！"},
      {plain, ninePatch, L"导入的.9.png图片存在错误，请重新导入"},
      {plain.substr(0, plain.size() / 2), ninePatch, L""},
      {"no picture", {}, L""},
  };
  const TestFolder folder;
  for (const auto& c : cases) {
    const ImportedPicture picture = ImportPicture(folder.Write(L"a.9.png", c.file), c.needs);
    EXPECT_EQ(picture.bytes, "");
    EXPECT_EQ(picture.message.Find(c.message), 0) << ToUtf8(picture.message);
    EXPECT_EQ(picture.message.IsEmpty(), !*c.message);
  }
  EXPECT_EQ(ImportPicture(folder / L"missing.png", {}).message, L"");
  EXPECT_TRUE(HasNinePatchChunk(ImportPicture(folder.Write(L"a.9.png", marked), ninePatch).bytes));
}

}  // namespace
}  // namespace morvane
