#include "controls/base/nine_patch.h"

#include <gtest/gtest.h>

#include <random>

#include "controls/base/gdi_helper.h"
#include "controls/testing/host.h"
#include "controls/testing/test_user.h"
#include "platform/base/bytes.h"
#include "platform/picture/testing/pictures.h"
#include "platform/testing/folder.h"

using namespace controls;

namespace {

constexpr uint32_t kMark = 0xFF000000;

// A picture of 12 x 12 pixels with random soft colours, and marks on these columns and rows of its frame.
SharedPixels Framed(const std::vector<int>& columns, const std::vector<int>& rows) {
  std::minstd_rand random(1);
  std::vector<uint32_t> words(12 * 12);
  for (int y = 1; y < 11; ++y)
    for (int x = 1; x < 11; ++x) words[static_cast<size_t>(y * 12 + x)] = static_cast<uint32_t>(random()) * 2654435761u;
  for (const int x : columns) words[static_cast<size_t>(x)] = kMark;
  for (const int y : rows) words[static_cast<size_t>(y * 12)] = kMark;
  return MakePicture(12, 12, std::move(words));
}

// A compiled nine-patch: the picture without its frame, and these divisions in its chunk.
std::string Compiled(const SharedPixels& framed, const std::vector<uint32_t>& columns,
                     const std::vector<uint32_t>& rows) {
  std::vector<uint32_t> words;
  for (int y = 1; y < 11; ++y) words.insert(words.end(), framed->Row(y) + 1, framed->Row(y) + 11);
  const std::string png = PngOf(MakePicture(10, 10, std::move(words)));
  std::string chunk(1, 0);
  chunk += static_cast<char>(columns.size());
  chunk += static_cast<char>(rows.size());
  chunk += std::string(29, 0);
  for (const uint32_t at : columns) chunk += ToBig(at);
  for (const uint32_t at : rows) chunk += ToBig(at);
  // The chunk needs its right checksum, or readers of PNG files skip it.
  uint32_t crc = ~0u;
  for (const char c : "npTc" + chunk) {
    crc ^= static_cast<BYTE>(c);
    for (int i = 0; i < 8; ++i) crc = crc >> 1 ^ (crc & 1 ? 0xEDB88320 : 0);
  }
  return png.substr(0, 33) + ToBig<uint32_t>(chunk.size()) + "npTc" + chunk + ToBig(~crc) + png.substr(33);
}

std::vector<uint32_t> Drawn(int result, CImage& canvas) {
  canvas.ReleaseDC();
  EXPECT_EQ(result, 1);
  return canvas.GetPixels()->words;
}

CImage NewCanvas() {
  CImage canvas;
  canvas.Create(50, 50, 32);
  return canvas;
}

}  // namespace

TEST(NinePatch, MarkedAndCompiledOnesLookTheSame) {
  const TestFolder folder;
  const SharedPixels framed = Framed({4, 5, 6}, {1, 2, 8});
  const CString marked = folder.Write(L"marked.9.png", PngOf(framed));
  const CString compiled = folder.Write(L"compiled.9.PNG", Compiled(framed, {3, 6}, {0, 2, 7, 8}));
  for (const CSize size : {CSize(40, 40), CSize(40, 8), CSize(8, 40), CSize(8, 8)}) {
    CImage a = NewCanvas(), b = NewCanvas();
    EXPECT_EQ(Drawn(CPatchNine::DrawPatchNinePng(a.GetDC(), marked, 5, 5, size.cx, size.cy), a),
              Drawn(CPatchNine::DrawPatchNinePng(b.GetDC(), compiled, CRect(CPoint(5, 5), size)), b))
        << size.cx << " x " << size.cy;
  }
}

TEST(NinePatch, FixedBandsKeepTheirPixelsAndThePictureIsUnchanged) {
  CImage picture;
  picture.Load(Framed({0, 4, 5, 6, 11}, {4, 5, 6}));  // corners do not count as marks
  const std::vector<uint32_t> before = picture.GetPixels()->words;
  CImage canvas = NewCanvas();
  const auto drawn = Drawn(CPatchNine::DrawPatchNinePng(canvas.GetDC(), &picture, 0, 0, 40, 40, true), canvas);
  EXPECT_EQ(picture.GetPixels()->words, before);
  const auto content = [&](int x, int y) { return MultiplyByAlpha(before[static_cast<size_t>((y + 1) * 12 + x + 1)]); };
  EXPECT_EQ(drawn[0], content(0, 0));
  EXPECT_EQ(drawn[2 * 50 + 2], content(2, 2));
  EXPECT_EQ(drawn[36 * 50 + 36], content(6, 6));  // 3 + 33
  EXPECT_EQ(drawn[39 * 50 + 39], content(9, 9));
}

TEST(NinePatch, DamagedOnesAreRefused) {
  const TestFolder folder;
  const SharedPixels framed = Framed({4}, {4});
  const std::string good = Compiled(framed, {3, 4}, {3, 4});
  ASSERT_TRUE(ReadNinePatchChunk(good));
  const struct {
    const char* fault;
    std::string bytes;
  } cases[] = {
      {"odd count", Compiled(framed, {3, 4, 5}, {3, 4})},
      {"falling values", Compiled(framed, {4, 3}, {3, 4})},
      {"beyond the picture", Compiled(framed, {3, 11}, {3, 4})},
      {"negative", Compiled(framed, {0xFFFFFFFF, 4}, {3, 4})},
      {"cut short", good.substr(0, 80)},
  };
  for (const auto& c : cases) {
    EXPECT_FALSE(ReadNinePatchChunk(c.bytes)) << c.fault;
    EXPECT_EQ(CPatchNine::DrawPatchNinePng(nullptr, folder.Write(L"bad.9.png", c.bytes), 0, 0, 40, 40), 0) << c.fault;
  }
  for (size_t length = 0; length < good.size(); ++length) {
    CImage canvas = NewCanvas();
    const CString path = folder.Write((L"cut" + std::to_wstring(length) + L".9.png").c_str(), good.substr(0, length));
    CPatchNine::DrawPatchNinePng(canvas.GetDC(), path, 0, 0, 40, 40);
  }
  std::string huge = PngOf(framed);
  huge.replace(16, 8, ToBig(60000u) + ToBig(60000u));
  EXPECT_EQ(CPatchNine::DrawPatchNinePng(nullptr, folder.Write(L"huge.png", huge), 0, 0, 40, 40), 0);

  CImage tiny;
  tiny.Create(2, 2, 32);
  EXPECT_EQ(CPatchNine::DrawPatchNinePng(nullptr, &tiny, 0, 0, 40, 40, true), 0);
}

TEST(NinePatch, ANegativeSizeShowsAMessage) {
  const TestHost host;
  TestUser user;
  CString message;
  const auto box = [&] { return GetActiveWindow() != host.m_hWnd ? GetActiveWindow() : nullptr; };
  user.When([&] { return box() != nullptr; },
            [&] {
              for (HWND part = GetWindow(box(), GW_CHILD); part; part = GetWindow(part, GW_HWNDNEXT))
                message += GetWindowText(part);
              PressKey(VK_RETURN);
            });
  CImage picture, canvas = NewCanvas();
  picture.Load(Framed({4}, {4}));
  EXPECT_EQ(CPatchNine::DrawPatchNinePng(canvas.GetDC(), &picture, 0, 0, -5, 40, true), 0);
  EXPECT_NE(message.Find(L"源图或目标区矩形尺寸出现异常！"), -1) << ToUtf8(message);
}

TEST(GdiHelper, ColoursAreMultipliedByAlphaOnce) {
  CImage picture;
  picture.Load(MakePicture(1, 1, 0x803264C8));
  GdiHelper::ProcessAlphaMix(picture);
  EXPECT_EQ(picture.GetPixels()->words[0], 0x80193264u);
  GdiHelper::ProcessAlphaMix(picture);
  EXPECT_EQ(picture.GetPixels()->words[0], 0x80193264u);
}

TEST(GdiHelper, TilesAreCutAtTheEdge) {
  CImage tile;
  tile.Load(MakePicture(10, 10, 0xFF102030, false));
  tile.SetPixel(0, 0, RGB(255, 0, 0));
  const struct {
    CRect place;
    int corners;
  } cases[] = {{{5, 5, 30, 30}, 9}, {{5, 5, 25, 25}, 4}, {{5, 5, 9, 9}, 1}, {{5, 5, 5, 9}, 0}};
  for (const auto& c : cases) {
    CImage canvas = NewCanvas();
    GdiHelper::TileDraw(CDC::FromHandle(canvas.GetDC()), tile, c.place);
    canvas.ReleaseDC();
    int corners = 0, covered = 0;
    for (int y = 0; y < 50; ++y)
      for (int x = 0; x < 50; ++x) {
        const uint32_t word = canvas.GetPixels()->Row(y)[x];
        corners += word == 0xFFFF0000;
        covered += word != 0;
        EXPECT_TRUE(!word || c.place.PtInRect({x, y}));
      }
    EXPECT_EQ(corners, c.corners);
    EXPECT_EQ(covered, c.place.Width() * c.place.Height());
  }
  CImage canvas = NewCanvas();
  GdiHelper::TileDraw(CDC::FromHandle(canvas.GetDC()), CImage(), CRect(0, 0, 5, 5));
}
