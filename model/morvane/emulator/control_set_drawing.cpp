/*
 * Draws a control set onto a device context, one layer after the other, so that later parts cover
 * earlier ones. DrawControlSet makes one ControlSetDrawing, which holds the context, the status
 * bar switch and the selection, and hands it each part of the set. What is visible depends on a
 * picture's style, on the name of its control and on whether its id is selected. A selected part
 * gets its red frames right after its own picture or text.
 */
#include "model/morvane/emulator/control_set_drawing.h"

#include "model/morvane/emulator/text_renderer.h"
#include "model/morvane/pictures/nine_patch_drawer.h"
#include "model/morvane/pictures/vq_picture.h"
#include "model/morvane/themedata/string_helper.h"
#include "platform/gdi/objects.h"

namespace morvane {
namespace {

using Images = std::vector<VqCompImage>;

// The size is stored as text; _wtoi gives 0 for text that does not begin with a number, so such a
// picture gets an empty rectangle.
CRect GetRect(const VqCompImage& image) {
  return {CPoint(image.nX, image.nY), CSize(_wtoi(image.width), _wtoi(image.height))};
}

// A negative coordinate marks a picture without a place; 0 is a valid one.
bool IsPlaced(const VqCompImage& image) {
  return image.nX >= 0 && image.nY >= 0;
}

// True for panes, buttons and icons; false for the wallpaper.
bool IsStretched(const VqCompImage& image) {
  return image.path.Right(3).CompareNoCase(L"png") == 0 &&
         image.imageid.CompareNoCase(L"zolt_default_wallpaper_id") != 0;
}

// Lets callers ask for a fixed position without checking the count. The empty picture is static
// because the returned reference must outlive the call.
const VqCompImage& ImageAt(const Images& images, size_t position) {
  static const VqCompImage none;
  return position < images.size() ? images[position] : none;
}

// The pictures that lie over each other at the place of `image`. Some states are visible only while they are selected.
std::vector<const VqCompImage*> GetBackgroundLayers(const VqCompImage& image, const Images& all, bool selected) {
  // The pointers refer to the control's own list, so they hold only as long as that list is
  // unchanged. In a set with the styles 1, 2 and 3, selecting the second gives the first with the
  // second over it; selecting the third gives the third with the second over it.
  if (image.style == 1) return {&image};
  if (image.style == 2 && selected) return {&ImageAt(all, 0), &image};
  if (image.style == 3 && selected) return {&image, &ImageAt(all, 1)};
  return {};
}

// Whether the picture is visible. A pressed state (3, 4) is visible only while it is selected; the usual state (2)
// mostly gives way to it.
bool IsShownInPressedSet(const VqCompImage& image, const Images& all, const Selection& selection) {
  const VqCompImage& pressed = ImageAt(all, 1);
  switch (image.style) {
    case 0:
      return false;
    case 2:
      // The picture at position 1 replaces the usual state when it is selected. The one at
      // position 2 does so only if position 1 has style 4: with the styles 2, 3, 3 and the third
      // selected, the first stays visible, with 2, 4, 4 it does not.
      return !selection.Is(pressed.imageid) && !(pressed.style == 4 && selection.Is(ImageAt(all, 2).imageid));
    case 3:
    case 4:
      return selection.Is(image.imageid);
    default:
      return true;
  }
}

class ControlSetDrawing {
 public:
  ControlSetDrawing(HDC dc, bool statusBar, const Selection& selection)
      : m_dc(dc), m_statusBar(statusBar), m_selection(selection) {}

  void Draw(const CColorRgn& region) const {
    FillRect(m_dc, &region.rect, CBrush(CStringHelper::StringToColor(region.color)));
    DrawFrame(region.colorName, region.rect);
  }

  void Draw(const VqCompImage& image) const {
    if (!IsPlaced(image) || image.style != 1) return;
    if (!IsStretched(image)) {
      CVQPicture::DrawCompImage(m_dc, GetRect(image), image);
    } else if (m_statusBar || image.imageid.CompareNoCase(L"status_bar_id") != 0) {
      // Without the status bar only its picture is left out; the frame below depends on the
      // selection alone.
      CNinePatchDrawer::DrawFile(m_dc, image.path, GetRect(image));
    }
    DrawFrame(image.imageid, GetRect(image));
  }

  void Draw(const CControl& control) const {
    for (const VqCompImage& image : control.images) {
      if (!IsPlaced(image)) continue;
      std::vector<const VqCompImage*> layers;
      if (control.name == L"BG_HEIGHT") {
        layers = GetBackgroundLayers(image, control.images, m_selection.Is(image.imageid));
      } else if (control.name == L"PRESSED_HEIGHT") {
        if (IsShownInPressedSet(image, control.images, m_selection)) layers = {&image};
      } else {
        // Under other control names the style does not matter: every placed picture is drawn.
        CVQPicture::DrawCompImage(m_dc, GetRect(image), image);
        DrawFrame(image.imageid, GetRect(image));
      }
      // All layers are stretched to the place of the current picture, not to their own places.
      for (const VqCompImage* layer : layers) CNinePatchDrawer::DrawFile(m_dc, layer->path, GetRect(image));
      if (!layers.empty()) DrawFrame(image.imageid, GetRect(image));
    }
  }

  void Draw(const CString_List& text) const {
    CTextFont font;
    // An empty size keeps the font name that CTextFont starts with.
    if (!text.size.IsEmpty()) font.name = text.size;
    if (m_statusBar || text.colorName.CompareNoCase(L"statuc_bar_text_color") != 0) {
      CTextRenderer().DrawSource(m_dc, text.rect, kTextCenter, text, {text.color, {}, font});
    }
    DrawFrame(text.colorName, text.rect);
  }

 private:
  void DrawFrame(const CString& key, const CRect& rect) const {
    // For a left edge at 10 the frames run through the columns 10, 11, 9 and 6.
    if (m_selection.Is(key)) DrawRedFrames(m_dc, rect, {0, -1, 1, 4});
  }

  const HDC m_dc;
  const bool m_statusBar;
  // Only a reference, so the selection must outlive this object.
  const Selection& m_selection;
};

}  // namespace

void DrawControlSet(HDC dc, const CControlSet& set, bool statusBar, const Selection& selection) {
  const ControlSetDrawing drawing(dc, statusBar, selection);
  for (const CColorRgn& region : set.colorRegions) drawing.Draw(region);
  for (const VqCompImage& image : set.images) drawing.Draw(image);
  for (const CControl& control : set.controlList) drawing.Draw(control);
  for (const CString_List& text : set.strings) drawing.Draw(text);
}

void DrawRedFrames(HDC dc, const CRect& rect, std::initializer_list<int> distances) {
  const CBrush red(RGB(255, 0, 0));
  for (const int distance : distances) {
    CRect frame = rect;
    // FrameRect draws just inside the rectangle it gets, so distance 0 colours the outermost
    // pixels of `rect` itself.
    frame.InflateRect(distance, distance);
    FrameRect(dc, &frame, red);
  }
}

}  // namespace morvane
