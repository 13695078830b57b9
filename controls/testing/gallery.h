// Pictures of controls in every state and both skins, for people to look at. `./test gallery` writes them to
// build/<preset>/gallery/, and all of a skin on one sheet; with GALLERY=CImageButton before it only those of this
// entry. A new control gets an entry beside its tests:
//
//   static const GalleryEntry button(L"CImageButton", [](Gallery& gallery) { … gallery.Show(L"normal", button); });
//
// and the program of these tests one that calls `DrawGallery`.
//
// Checked are two things that hold for all: states look different, and a living control that sees the skin change looks
// like a new one.
#pragma once

#include <functional>
#include <map>
#include <optional>

#include "controls/testing/host.h"
#include "controls/testing/skin.h"

namespace controls {

class Gallery {
 public:
  Gallery(TestSkin& skin, TestSkin& other, const CString& prefix);
  void Run();
  void WriteSheet(int width) const;

  // Places for controls on the main window: on its sky, on the paper below, or on a white card.
  static constexpr POINT kSky{600, 60}, kPaper{40, 300}, kCard{400, 200};
  TestHost& host() { return *host_; }

  // Takes a control's picture as it is now, with what lies around it. A state that looks like the one before is
  // announced as such.
  void Show(const wchar_t* state, HWND control);
  void ShowAlike(const wchar_t* state, HWND control);
  // With what is seen of the screen around it. A dialog is gone before the skin can change.
  void ShowDialog(const wchar_t* state, HWND dialog, int around = 24);

  void MoveMouseAway();

 private:
  struct Picture {
    CString control, state;
    Surface look;
    std::optional<Surface> inOtherSkin;
    bool alike;
  };
  void CaptureInBothSkins(const wchar_t* state, HWND control, bool alike);
  void AddPicture(Picture taken);
  Surface Photograph(HWND control) const;

  TestSkin &skin_, &other_;
  const CString folder_;
  std::unique_ptr<TestHost> host_;
  CString control_;
  std::vector<Picture> pictures_;

  friend void ExpectSameAfterChange(const Gallery& before, const Gallery& after);
};

struct GalleryEntry {
  using Work = std::function<void(Gallery&)>;
  GalleryEntry(const wchar_t* control, Work work);
};

// Draws all entries of this program. The names of its sheets and folders begin with the prefix.
void DrawGallery(const CString& prefix = {}, int sheetWidth = 1400);

}  // namespace controls
