#include "controls/testing/gallery.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "controls/base/caption.h"
#include "controls/base/gdi_helper.h"
#include "controls/base/nine_patch.h"
#include "platform/files/files.h"
#include "platform/picture/codec.h"

namespace controls {

namespace {

struct Entry {
  CString control;
  GalleryEntry::Work work;
};
std::vector<Entry>& Entries() {
  static std::vector<Entry> entries;
  return entries;
}

COLORREF CardColour() {
  return ParseRGBString(CConfigParser::GetThemePtr()->GetBaseDlgInfo().strBackgroundColor);
}

// Looks like the launcher's main window.
class Frame : public TestHost {
 public:
  // The base class has painted it already, without this PaintBackground.
  Frame() : TestHost({1031, 760}) { Invalidate(); }

 protected:
  void PaintBackground(CDC* dc) override {
    const CImage background = PictureId(7176).Get();
    CRect client;
    GetClientRect(client);
    CPatchNine::DrawPatchNinePng(*dc, &background, 0, 0, client.right - 1, client.bottom - 1, true);
    dc->FillSolidRect(CRect(350, 150, client.right - 21, client.bottom - 20), CardColour());
  }
};

SharedPixels ToPicture(const Surface& surface) {
  auto pixels = std::make_shared<Pixels>(Pixels{surface.Width(), surface.Height(), 24});
  pixels->words.assign(surface.Row(0), surface.Row(0) + size_t{1} * surface.Width() * surface.Height());
  return pixels;
}

CString OutputFolder() {
  return FolderOf(GetModuleFileName(nullptr)) + L"\\..\\gallery";
}

}  // namespace

GalleryEntry::GalleryEntry(const wchar_t* control, Work work) {
  Entries().push_back({control, std::move(work)});
}

Gallery::Gallery(TestSkin& skin, TestSkin& other, const CString& prefix)
    : skin_(skin), other_(other), folder_(OutputFolder() + L"\\" + prefix + skin.files.name) {
  skin_.Use();
  host_ = std::make_unique<Frame>();
}

void Gallery::Run() {
  CreateDirectory(OutputFolder());
  CreateDirectory(folder_);
  const char* const wanted = std::getenv("GALLERY");
  for (const Entry& entry : Entries()) {
    if (wanted && ToUtf8(entry.control) != wanted) continue;
    control_ = entry.control;
    entry.work(*this);
    MoveMouseAway();
  }
}

Surface Gallery::Photograph(HWND control) const {
  constexpr int kAround = 6;
  const HWND top = GetTopLevelWindow(control);
  CRect part;
  GetWindowRect(control, part);
  POINT corner = part.TopLeft();
  ScreenToClient(top, &corner);
  part.MoveToXY(corner.x, corner.y);
  if (control != top) part.InflateRect(kAround, kAround);
  return Look(top, part);
}

void Gallery::ShowDialog(const wchar_t* state, HWND dialog, int around) {
  PumpMessages();
  CRect part, work;
  GetWindowRect(dialog, part);
  SystemParametersInfo(SPI_GETWORKAREA, 0, &work, 0);
  part.InflateRect(around, around);
  part = part & work;
  CImage seen;
  seen.Create(part.Width(), part.Height(), 24);
  CClientDC screen(HWND{});
  ::BitBlt(seen.GetDC(), 0, 0, part.Width(), part.Height(), screen, part.left, part.top, SRCCOPY);
  seen.ReleaseDC();
  Surface look(part.Width(), part.Height());
  std::copy_n(static_cast<const uint32_t*>(seen.GetBits()), size_t{1} * part.Width() * part.Height(), look.Row(0));
  AddPicture({control_, state, look, {}, false});
}

void Gallery::Show(const wchar_t* state, HWND control) {
  CaptureInBothSkins(state, control, false);
}

void Gallery::ShowAlike(const wchar_t* state, HWND control) {
  CaptureInBothSkins(state, control, true);
}

void Gallery::CaptureInBothSkins(const wchar_t* state, HWND control, bool alike) {
  const auto repaint = [&](HWND window) {
    RedrawWindow(window, nullptr, nullptr, RDW_INVALIDATE | RDW_ERASE | RDW_ALLCHILDREN);
  };
  const auto photographIn = [&](TestSkin& skin) {
    skin.Use();
    repaint(host_->m_hWnd);
    repaint(GetTopLevelWindow(control));
    return Photograph(control);
  };
  const Surface look = Photograph(control);
  const Surface inOtherSkin = photographIn(other_);
  EXPECT_TRUE(photographIn(skin_) == look) << ToUtf8(control_) << ", " << ToUtf8(state) << ": not the same again";

  AddPicture({control_, state, look, inOtherSkin, alike});
}

void Gallery::AddPicture(Picture taken) {
  for (const Picture& picture : pictures_)
    if (picture.control == control_ && !taken.alike && picture.look == taken.look) {
      ADD_FAILURE() << ToUtf8(control_) << " looks the same: " << ToUtf8(picture.state) << ", " << ToUtf8(taken.state);
    }
  WritePicture(folder_ + L"\\" + control_ + L", " + taken.state + L".png", ToPicture(taken.look), PictureKind::kPng);
  pictures_.push_back(std::move(taken));
}

void Gallery::MoveMouseAway() {
  MoveMouse(*host_, {1020, 750});
  PumpMessages();
}

void Gallery::WriteSheet(int width) const {
  if (pictures_.empty()) return;
  constexpr int kNames = 210, kGap = 16, kLabel = 18;
  CImage sheet;
  const auto layOut = [&](CDC* dc) {  // null: only measures
    int x = kNames, y = kGap, rowHeight = 0;
    const CString* control = nullptr;
    for (const Picture& picture : pictures_) {
      const int room = std::max(picture.look.Width(), 70);
      const bool isNew = !control || *control != picture.control;
      if (isNew || x + room > width - kGap) {
        if (control) y += rowHeight + kLabel + kGap;
        x = kNames, rowHeight = 0;
      }
      if (dc && isNew) {
        dc->FillSolidRect(kGap, y - kGap / 2, width - 2 * kGap, 1, RGB(224, 226, 232));
        DrawCaption(dc, picture.control, GetSharedFont(18), RGB(60, 64, 80), CRect(kGap, y, kNames, y + 24), DT_LEFT);
      }
      if (dc) {
        CImage tile;
        tile.Load(ToPicture(picture.look));
        tile.Draw(*dc, x, y);
        DrawCaption(dc, picture.state, GetSharedFont(15), RGB(120, 124, 140),
                    CRect(x, y + picture.look.Height() + 1, x + room + kGap, y + picture.look.Height() + kLabel),
                    DT_LEFT);
      }
      control = &picture.control;
      x += room + kGap;
      rowHeight = std::max(rowHeight, picture.look.Height());
    }
    return y + rowHeight + kLabel + kGap;
  };
  sheet.Create(width, layOut(nullptr), 24);
  CDC* dc = CDC::FromHandle(sheet.GetDC());
  dc->FillSolidRect(0, 0, width, sheet.GetHeight(), CardColour());
  layOut(dc);
  sheet.ReleaseDC();
  ASSERT_TRUE(sheet.Save(folder_ + L".png"));
}

void ExpectSameAfterChange(const Gallery& before, const Gallery& after) {
  ASSERT_EQ(before.pictures_.size(), after.pictures_.size());
  for (size_t i = 0; i < before.pictures_.size(); ++i) {
    const auto &old = before.pictures_[i], &fresh = after.pictures_[i];
    EXPECT_TRUE(!old.inOtherSkin || *old.inOtherSkin == fresh.look)
        << ToUtf8(old.control) << ", " << ToUtf8(old.state) << ": does not follow the skin";
  }
}

void DrawGallery(const CString& prefix, int sheetWidth) {
  TestSkin nightSkin(TestSkin::kNight), morningSkin(TestSkin::kMorning);
  Gallery night(nightSkin, morningSkin, prefix);
  night.Run();
  night.WriteSheet(sheetWidth);
  Gallery morning(morningSkin, nightSkin, prefix);
  morning.Run();
  morning.WriteSheet(sheetWidth);
  ExpectSameAfterChange(night, morning);
}

}  // namespace controls
