// Pictures of controls in every state and both skins, to be looked at. `./test gallery` writes them to
// build/<preset>/gallery/, and all pictures of a skin on one sheet. `GALLERY=CImageButton ./test gallery` draws only
// this entry. A new control gets an entry beside its tests:
//
//   static const GalleryEntry button(L"CImageButton", [](Gallery& gallery) { … gallery.Show(L"normal", button); });
//
// The test program of these entries needs one test that calls DrawGallery.
//
// It checks two things: the states of a control look different, and an existing control looks like a new one after a
// change of the skin.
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

  // Places for controls on the main window: on its coloured top, on the plain background, or on a white card.
  static constexpr POINT kSky{600, 60}, kPaper{40, 300}, kCard{400, 200};
  TestHost& host() { return *host_; }

  // Captures a control with its surroundings. Use ShowAlike for a state that may look like an earlier one.
  void Show(const wchar_t* state, HWND control);
  void ShowAlike(const wchar_t* state, HWND control);
  // Captures a dialog and the screen around it. It is captured in one skin only: it closes before the skin can change.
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

// Draws all entries of this test program. The names of its sheets and folders begin with `prefix`.
void DrawGallery(const CString& prefix = {}, int sheetWidth = 1400);

}  // namespace controls
