// How the standard controls look: one palette, and the few shapes they are made of.
#pragma once

#include <map>

#include "platform/base/text.h"
#include "platform/gdi/dc.h"

namespace look {

// The colours of the skin. Without one they are those of the first.
extern const COLORREF& kPaper;   // ground of windows
extern const COLORREF& kCard;    // ground of dialogs, fields and white buttons
extern const COLORREF& kSoft;    // tracks and headings
extern const COLORREF& kLine;    // thin borders
extern const COLORREF& kEdge;    // borders of fields, buttons and boxes
extern const COLORREF& kThumb;   // of scroll bars
extern const COLORREF& kInk;     // titles, and what one types
extern const COLORREF& kText;    // everything else
extern const COLORREF& kQuiet;   // explanations
extern const COLORREF& kFaint;   // disabled
extern const COLORREF& kAccent;  // what can be done
extern const COLORREF& kAccentHover;
extern const COLORREF& kAccentPress;
extern const COLORREF& kAccentDeep;                 // text on light ground
extern const COLORREF& kAccentSoft;                 // selected rows, white buttons under the mouse
extern const COLORREF& kPressSoft;                  // light ground while pressed
extern const COLORREF& kSky;                        // top edge of a dialog
extern const COLORREF& kSign;                       // signs of tools
extern const COLORREF& kWarm;                       // failure
constexpr COLORREF kAmber = RGB(0xE0, 0x8E, 0x1B);  // warning

// A skin's palette: "accent" and the like. What it lacks is as without a skin.
void SetPalette(const std::map<CString, COLORREF>& colours);

// A rectangle with smooth round corners. CLR_INVALID leaves out the ground or the border.
struct Plate {
  COLORREF ground = kCard, border = CLR_INVALID;
  double radius = 0, thickness = 1;
  COLORREF left = CLR_INVALID;  // where the ground begins when it changes from left to right
};
void Draw(HDC dc, const RECT& rect, const Plate& plate);

// The ground of a row in a list: chosen, under the mouse, with the ring of the focus.
void DrawRow(HDC dc, const RECT& rect, bool selected, bool hovered, bool focused);

// Signs drawn with a pen of round ends, each in the middle of `rect`.
enum class Sign { kTick, kDot, kCross, kBang, kQuestion, kInformation, kUp, kDown, kUpwards, kFolder, kFile, kPicture };
void Draw(HDC dc, const RECT& rect, Sign sign, COLORREF colour, int size);

// Text with the context's font, on what is already there.
void Draw(HDC dc, const RECT& rect, const wchar_t* text, COLORREF colour, UINT format);

// The ground of a dialog: light, with a sky that fades out at `height`.
void DrawSky(HDC dc, const RECT& rect, int height);

HFONT DefaultFont();  // of everything that is given none, and of dialogs
HFONT TitleFont();

}  // namespace look
