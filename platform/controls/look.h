// How the standard controls look: one palette, and the few shapes they are made of.
#pragma once

#include "platform/gdi/dc.h"

namespace look {

constexpr COLORREF kPaper = RGB(0xF4, 0xF5, 0xF9);   // ground of windows
constexpr COLORREF kCard = RGB(0xFF, 0xFF, 0xFF);    // ground of dialogs, fields and white buttons
constexpr COLORREF kSoft = RGB(0xEC, 0xEF, 0xF6);    // tracks and headings
constexpr COLORREF kLine = RGB(0xDF, 0xE3, 0xEC);    // thin borders
constexpr COLORREF kEdge = RGB(0xC6, 0xCD, 0xDD);    // borders of fields, buttons and boxes
constexpr COLORREF kThumb = RGB(0xBC, 0xC4, 0xD8);   // of scroll bars
constexpr COLORREF kInk = RGB(0x1E, 0x1E, 0x1E);     // titles, and what one types
constexpr COLORREF kText = RGB(0x5A, 0x5A, 0x5A);    // everything else
constexpr COLORREF kQuiet = RGB(0x76, 0x76, 0x76);   // explanations
constexpr COLORREF kFaint = RGB(0xA9, 0xAE, 0xBB);   // disabled
constexpr COLORREF kAccent = RGB(0x4C, 0x63, 0xD9);  // what can be done
constexpr COLORREF kAccentHover = RGB(0x63, 0x78, 0xE6);
constexpr COLORREF kAccentPress = RGB(0x3A, 0x4D, 0xB8);
constexpr COLORREF kAccentSoft = RGB(0xE4, 0xE8, 0xFB);  // selected rows, white buttons under the mouse
constexpr COLORREF kPressSoft = RGB(0xD3, 0xDA, 0xF8);   // light ground while pressed
constexpr COLORREF kSky = RGB(0xE6, 0xE9, 0xFC);         // top edge of a dialog
constexpr COLORREF kSign = RGB(0x6B, 0x72, 0x89);        // signs of tools
constexpr COLORREF kWarm = RGB(0xD9, 0x50, 0x3C);        // failure
constexpr COLORREF kAmber = RGB(0xE0, 0x8E, 0x1B);       // warning

// A rectangle with smooth round corners. CLR_INVALID leaves out the ground or the border.
struct Plate {
  COLORREF ground = kCard, border = CLR_INVALID;
  double radius = 0, thickness = 1;
};
void Draw(HDC dc, const RECT& rect, const Plate& plate);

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
