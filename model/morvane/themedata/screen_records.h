// Plain records for the phone's screens, and for the values of theme items.
#pragma once

#include <vector>

#include "platform/base/geometry.h"
#include "platform/base/text.h"

namespace morvane {

// A text that is trimmed whenever it is set.
struct TrimmedText : CString {
  TrimmedText() = default;
  TrimmedText(const CString& text) : CString(text) { Trim(); }
  TrimmedText(const wchar_t* text) : CString(text) { Trim(); }
};

// A picture of the screen, or the picture of a theme item.
struct VqCompImage {
  CString loadtype = L"DEFAULT";
  CString resolution;  // "1920x1080", height first, or "ALL"; only for pictures of a theme
  CString imageid;
  CString path;
  CString width, height;
  CString isactive;
  CString itemName;
  CString mask_color;
  CString maxsize = L"-1";
  int nX = -1, nY = -1;
  int style = 0;
  int frames_allowed = 0;
};

// How an area is filled. Comparison ignores case.
struct CUIFilledArea {
  TrimmedText type;  // UI_FILLED_AREA_... names, joined by "|"
  TrimmedText fillColor, borderColor;
  TrimmedText aux1, aux2, aux3, aux4;  // unused; only `==` compares them
  TrimmedText bitmapPath;

  CString GetFillColorAlpha() const;
  CString GetBorderColorAlpha() const;
  bool operator==(const CUIFilledArea& other) const;
};

// A text of the screen, or the value of a number or text item. Comparison ignores case.
struct CString_List {
  TrimmedText id;
  TrimmedText value;
  TrimmedText source;
  TrimmedText color;      // "255,16,32,48"
  TrimmedText colorName;  // its key
  CRect rect;
  CString size;

  bool operator==(const CString_List& other) const;
};

// The colour of a theme item. Comparison ignores case.
struct CColor {
  TrimmedText m_strValue;

  CString GetAlpha() const;
  COLORREF GetRGB() const;
  bool operator==(const CColor& other) const;
};

struct CTextFont {
  CString name = L"1";  // the name of a phone font
  CString bold = L"1", italic = L"0", underline = L"0";
};

// Where a colour is visible on the screen.
struct CColorRgn {
  CRect rect;
  TrimmedText colorName;
  CString color;
};

struct CXMLToneInfo {
  CString ToneId, ToneString, TonePath;
};

struct CPhoneModelFontInfo {
  CString name, type, size;  // `type` is the face
};

struct CControl {
  int style = 0;
  int type = 0;  // see screen_vocabulary.h; 0 for an unknown name
  CString name;
  int x = 0, y = 0, width = 0, height = 0;
  std::vector<CString_List> strings;
  std::vector<VqCompImage> images;
  std::vector<CColorRgn> colorRegions;
  std::vector<CXMLToneInfo> tones;

  CRect GetRect() const { return {CPoint(x, y), CSize(width, height)}; }
};

struct CControlSet {
  int kind = 0;  // see screen_vocabulary.h; 0 for an unknown name
  std::vector<CControl> controlList;
  std::vector<VqCompImage> images;
  std::vector<CString_List> strings;
  std::vector<CColorRgn> colorRegions;
};

struct CScreen {
  CString imagepath, backgroundid, customize;
  CString scrid;
  CString loadtype = L"DEFAULT";
  CString maxsize = L"-1";
  CString style = L"0";
  CString blending_val = L"0";
  std::vector<CControlSet> controlSets;
};

// The open theme's colour with the key `text`, as "255,16,32,48"; the text itself if there is none.
CString ResolveColor(const CString& text);

}  // namespace morvane
