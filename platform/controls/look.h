// How the standard controls look: one palette, and the few shapes they are made of.
#pragma once

#include <map>

#include "platform/base/text.h"
#include "platform/gdi/dc.h"

namespace look {

// The colours of the current skin; without a skin, those of the first skin.
extern const COLORREF& kPaper;   // background of windows
extern const COLORREF& kCard;    // background of dialogs, fields and white buttons
extern const COLORREF& kSoft;    // tracks and headings
extern const COLORREF& kLine;    // thin borders
extern const COLORREF& kEdge;    // borders of fields, buttons and boxes
extern const COLORREF& kThumb;   // of scroll bars
extern const COLORREF& kInk;     // titles, and text that is typed
extern const COLORREF& kText;    // everything else
extern const COLORREF& kQuiet;   // explanations
extern const COLORREF& kFaint;   // disabled
extern const COLORREF& kAccent;  // buttons, links, and what is selected
extern const COLORREF& kAccentHover;
extern const COLORREF& kAccentPress;
extern const COLORREF& kAccentDeep;                 // text on light background
extern const COLORREF& kAccentSoft;                 // selected rows, white buttons under the mouse
extern const COLORREF& kPressSoft;                  // light background while pressed
extern const COLORREF& kSky;                        // top edge of a dialog
extern const COLORREF& kIcon;                       // icons of tools
extern const COLORREF& kWarm;                       // failure
constexpr COLORREF kAmber = RGB(0xE0, 0x8E, 0x1B);  // warning

// Sets the colours by their names in a skin's palette, such as "accent". Colours that it lacks get their default.
void SetPalette(const std::map<CString, COLORREF>& colours);

// A rectangle with smooth round corners. CLR_INVALID leaves out the background or the border.
struct Plate {
  COLORREF background = kCard, border = CLR_INVALID;
  double radius = 0, thickness = 1;
  COLORREF left = CLR_INVALID;  // colour of the left edge, if the background changes from left to right
};
void Draw(HDC dc, const RECT& rect, const Plate& plate);

// The background of a row in a list, for its state. `focused` adds the focus ring.
void DrawRow(HDC dc, const RECT& rect, bool selected, bool hovered, bool focused);

// Icons drawn with a round pen, in the middle of `rect`.
enum class Icon { kTick, kDot, kCross, kBang, kQuestion, kInformation, kUp, kDown, kUpwards, kFolder, kFile, kPicture };
void Draw(HDC dc, const RECT& rect, Icon icon, COLORREF colour, int size);

// Draws text with the context's font; the background stays.
void Draw(HDC dc, const RECT& rect, const wchar_t* text, COLORREF colour, UINT format);

// The background of a dialog: light, with a sky that fades out at `height`.
void DrawSky(HDC dc, const RECT& rect, int height);

HFONT DefaultFont();  // of dialogs, and of every window without a font of its own
HFONT TitleFont();

}  // namespace look
