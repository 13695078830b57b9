// Device contexts and what is selected into them: shapes, copies and text, in pixels. What is filled or copied is
// opaque. Only AlphaBlend, 32-bit pictures and the edges of characters blend.
#pragma once

#include "platform/base/geometry.h"
#include "platform/base/text.h"
#include "platform/gdi/region.h"

// --- Contexts
struct PAINTSTRUCT {
  HDC hdc = nullptr;
  BOOL fErase = FALSE;
  RECT rcPaint;
};
HDC GetDC(HWND window);  // the client area; null: the whole screen, for reading
HDC GetWindowDC(HWND window);
int ReleaseDC(HWND window, HDC dc);
HDC BeginPaint(HWND window, PAINTSTRUCT* paint);  // clipped to what was invalid, which is valid from now on
BOOL EndPaint(HWND window, const PAINTSTRUCT* paint);
HDC CreateCompatibleDC(HDC dc);
BOOL DeleteDC(HDC dc);
int SaveDC(HDC dc);
BOOL RestoreDC(HDC dc, int saved);  // −1: the state that was saved last
enum : int { LOGPIXELSX = 88, LOGPIXELSY = 90, BITSPIXEL = 12, HORZRES = 8, VERTRES = 10 };
int GetDeviceCaps(HDC dc, int what);  // always those of the screen: 96 dots an inch, 32 bits a pixel, its size

// --- Pens, brushes, fonts, bitmaps
enum : int { PS_SOLID = 0, PS_DASH = 1, PS_DOT = 2, PS_NULL = 5 };
HPEN CreatePen(int style, int width, COLORREF colour);
HBRUSH CreateSolidBrush(COLORREF colour);
HBRUSH CreatePatternBrush(HBITMAP bitmap);
enum : int {
  WHITE_BRUSH = 0,
  LTGRAY_BRUSH = 1,
  GRAY_BRUSH = 2,
  DKGRAY_BRUSH = 3,
  BLACK_BRUSH = 4,
  NULL_BRUSH = 5,
  WHITE_PEN = 6,
  BLACK_PEN = 7,
  NULL_PEN = 8,
  SYSTEM_FONT = 13,
  DEFAULT_GUI_FONT = 17
};
HGDIOBJ GetStockObject(int what);
HGDIOBJ SelectObject(HDC dc, HGDIOBJ object);  // returns the former object of the same kind
BOOL DeleteObject(HGDIOBJ object);

enum : int { FW_NORMAL = 400, FW_BOLD = 700 };
struct LOGFONT {
  LONG lfHeight = 0;  // height of the line; the sign is ignored, 0 means 16
  LONG lfWidth = 0, lfEscapement = 0, lfOrientation = 0;
  LONG lfWeight = FW_NORMAL;
  BYTE lfItalic = 0, lfUnderline = 0, lfStrikeOut = 0, lfCharSet = 1, lfOutPrecision = 0, lfClipPrecision = 0,
       lfQuality = 0, lfPitchAndFamily = 0;
  wchar_t lfFaceName[32] = {};
};
HFONT CreateFontIndirect(const LOGFONT* font);
int GetObject(HGDIOBJ object, int size, void* description);  // fills in a LOGFONT or a BITMAP

struct BITMAP {
  LONG bmType = 0, bmWidth = 0, bmHeight = 0, bmWidthBytes = 0;
  WORD bmPlanes = 1, bmBitsPixel = 32;
  void* bmBits = nullptr;
};
struct BITMAPINFOHEADER {
  DWORD biSize = 40;
  LONG biWidth = 0, biHeight = 0;  // a negative height: top row first
  WORD biPlanes = 1, biBitCount = 32;
  DWORD biCompression = 0, biSizeImage = 0;
  LONG biXPelsPerMeter = 0, biYPelsPerMeter = 0;
  DWORD biClrUsed = 0, biClrImportant = 0;
};
struct RGBQUAD {
  BYTE rgbBlue, rgbGreen, rgbRed, rgbReserved;
};
struct BITMAPINFO {
  BITMAPINFOHEADER bmiHeader;
  RGBQUAD bmiColors[1];
};
HBITMAP CreateCompatibleBitmap(HDC dc, int width, int height);
// `bits` gets the address of the pixels, to read and write: 32 bits each, top row first. Null for any other layout.
HBITMAP CreateDIBSection(HDC dc, const BITMAPINFO* info, UINT usage, void** bits, HANDLE section = nullptr,
                         DWORD offset = 0);
HBITMAP LoadBitmap(HINSTANCE module, const wchar_t* nameOrNumber);

// --- State
enum : int { TRANSPARENT = 1, OPAQUE = 2 };
int SetBkMode(HDC dc, int mode);
COLORREF SetBkColor(HDC dc, COLORREF colour);
COLORREF GetBkColor(HDC dc);
COLORREF SetTextColor(HDC dc, COLORREF colour);
COLORREF GetTextColor(HDC dc);
enum : int { BLACKONWHITE = 1, HALFTONE = 4 };
int SetStretchBltMode(HDC dc, int mode);  // HALFTONE averages; the others take the nearest pixel
int GetStretchBltMode(HDC dc);
int GetClipBox(HDC dc, RECT* box);
int SelectClipRgn(HDC dc, HRGN region);  // null removes the clip
int IntersectClipRect(HDC dc, int left, int top, int right, int bottom);
int ExcludeClipRect(HDC dc, int left, int top, int right, int bottom);
BOOL SetViewportOrgEx(HDC dc, int x, int y, POINT* former);
BOOL SetWindowOrgEx(HDC dc, int x, int y, POINT* former);

// --- Shapes. Right and bottom edges are excluded; rectangles that are empty, or have a negative size, draw nothing.
int FillRect(HDC dc, const RECT* rect, HBRUSH brush);
int FrameRect(HDC dc, const RECT* rect, HBRUSH brush);
BOOL FrameRgn(HDC dc, HRGN region, HBRUSH brush, int width, int height);  // the frame lies inside the region
BOOL Rectangle(HDC dc, int left, int top, int right, int bottom);
BOOL RoundRect(HDC dc, int left, int top, int right, int bottom, int widthOfCorner, int heightOfCorner);
BOOL Polygon(HDC dc, const POINT* points, int count);
BOOL MoveToEx(HDC dc, int x, int y, POINT* former);
BOOL LineTo(HDC dc, int x, int y);  // without its last pixel, unless the pen is wider than 1
COLORREF SetPixel(HDC dc, int x, int y, COLORREF colour);
COLORREF GetPixel(HDC dc, int x, int y);

// --- Copies
constexpr DWORD SRCCOPY = 0x00CC0020, SRCPAINT = 0x00EE0086, SRCAND = 0x008800C6, SRCINVERT = 0x00660046,
                DSTINVERT = 0x00550009, PATCOPY = 0x00F00021, PATINVERT = 0x005A0049, BLACKNESS = 0x00000042,
                WHITENESS = 0x00FF0062;
BOOL BitBlt(HDC dc, int x, int y, int width, int height, HDC source, int sourceX, int sourceY, DWORD operation);
BOOL StretchBlt(HDC dc, int x, int y, int width, int height, HDC source, int sourceX, int sourceY, int sourceWidth,
                int sourceHeight, DWORD operation);
BOOL PatBlt(HDC dc, int x, int y, int width, int height, DWORD operation);
constexpr BYTE AC_SRC_OVER = 0, AC_SRC_ALPHA = 1;
struct BLENDFUNCTION {
  BYTE BlendOp = AC_SRC_OVER, BlendFlags = 0, SourceConstantAlpha = 255, AlphaFormat = 0;
};
BOOL AlphaBlend(HDC dc, int x, int y, int width, int height, HDC source, int sourceX, int sourceY, int sourceWidth,
                int sourceHeight, BLENDFUNCTION blend);

// --- Text
enum : UINT {
  DT_LEFT = 0,
  DT_TOP = 0,
  DT_CENTER = 0x1,
  DT_RIGHT = 0x2,
  DT_VCENTER = 0x4,
  DT_BOTTOM = 0x8,
  DT_WORDBREAK = 0x10,
  DT_SINGLELINE = 0x20,
  DT_NOCLIP = 0x100,
  DT_CALCRECT = 0x400,
  DT_NOPREFIX = 0x800,
  DT_EDITCONTROL = 0x2000,
  DT_END_ELLIPSIS = 0x8000,
};
int DrawText(HDC dc, const wchar_t* text, int length, RECT* rect, UINT format);  // returns the height of the text
BOOL TextOut(HDC dc, int x, int y, const wchar_t* text, int length);
BOOL GetTextExtentPoint32(HDC dc, const wchar_t* text, int length, SIZE* size);
struct TEXTMETRIC {
  LONG tmHeight = 0, tmAscent = 0, tmDescent = 0, tmAveCharWidth = 0, tmMaxCharWidth = 0;
};
BOOL GetTextMetrics(HDC dc, TEXTMETRIC* metrics);
