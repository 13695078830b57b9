// No theme has a look for the input boxes: their texts are white, and they have no backgrounds of their own.
#include <algorithm>

#include "model/morvane/emulator/components/component_drawing.h"
#include "model/morvane/emulator/components/scroll_bar.h"
#include "model/morvane/emulator/date_texts.h"
#include "model/morvane/emulator/rect_renderer.h"
#include "model/morvane/emulator/text_renderer.h"
#include "model/morvane/pictures/vq_picture.h"
#include "model/morvane/themedata/screen_vocabulary.h"
#include "platform/base/clock.h"
#include "platform/gdi/objects.h"

namespace morvane {
namespace {

constexpr const wchar_t kWhite[] = L"255,255,255,255";

// Fills both colours of the style with the same one and passes the height on as text, which is the
// form that the font expects.
TextStyle MakeStyle(int height, const CString& color = kWhite) {
  return {color, color, {std::to_wstring(height)}};
}

// The first text of the control; null if there is none, or if it is empty.
const CString_List* GetFirstText(const CControl& control) {
  const CString_List* const record = At(control.strings, 0);
  return record && !record->value.IsEmpty() ? record : nullptr;
}

// --- Numbers

void DrawDialerBox(const ScreenDrawing& screen, const CControl& control) {
  const CString_List* const record = GetFirstText(control);
  if (!record) return;
  const CRect rect = control.GetRect();
  CTextRenderer text;
  text.SetCaret({kWhite, rect.bottom, TextCaret::kAtRightEdge});
  // The last digit alone gets the selection colours. GetFirstText has ruled out an empty text, so
  // the start is never negative: "12345" gives start 4 and length 1.
  text.DrawSourceSelected(screen.dc, rect, kTextBottomRight, *record, MakeStyle(40, L"255,0,252,0"),
                          {kWhite, kWhite, record->value.GetLength() - 1, 1});
}

// Finds the picture that belongs to the first one: "btn_extra_oft" belongs to "btn_extra_normal_image".
const VqCompImage* FindCompanion(const CControl& control) {
  // The control must have at least one picture, which DrawDialerExtraBox checks beforehand. The
  // result points into the control's own list and is valid only as long as that list stays
  // unchanged.
  CString id = control.images[0].imageid;
  // Each round cuts off the last underscore and what follows: "btn_extra_normal_image" becomes
  // "btn_extra_normal" and then "btn_extra". Without an underscore ReverseFind returns -1, which
  // std::max turns into 0, so the id becomes empty instead of getting a negative length.
  for (int i = 0; i < 2; ++i) id = id.Left(std::max(id.ReverseFind(L'_'), 0));
  id += L"_oft";
  const auto found = std::find_if(control.images.begin(), control.images.end(),
                                  [&id](const VqCompImage& image) { return image.imageid.CompareNoCase(id) == 0; });
  return found == control.images.end() ? nullptr : &*found;
}

// The pictures stand on the lower edge, beginning at the right end.
void DrawDialerExtraBox(const ScreenDrawing& screen, const CControl& control) {
  if (control.images.empty()) return;
  CPoint corner = control.GetRect().BottomRight();
  // `corner` is the lower right corner of the free space. The lambda holds it by reference and
  // moves it left by the width of each picture, so the order of the calls decides the order on the
  // screen.
  const auto draw = [&](const VqCompImage& image) {
    const CSize size(_wtoi(image.width), _wtoi(image.height));
    corner.x -= size.cx;
    CVQPicture::DrawCompImage(screen.dc, {corner - CSize(0, size.cy), size}, image);
  };
  const int height = _wtoi(control.images[0].height);
  CLineRender::DrawLine(screen.dc, corner - CSize(2, height), corner - CSize(2, 0), kWhite);
  const VqCompImage* const companion = FindCompanion(control);
  // Makes room for the line, which stands 2 from the right end. In a box that ends at 240, the
  // line is at 238 and a first picture of width 30 reaches from 207 to 237. After the further 5
  // the companion ends at 202.
  corner.x -= 3;
  draw(control.images[0]);
  corner.x -= 5;
  if (companion) draw(*companion);
}

void DrawSimSwitch(const ScreenDrawing& screen, const CControl& control) {
  if (!control.images.empty()) CVQPicture::DrawImageFile(screen.dc, control.GetRect(), control.images[0].path);
}

// The text is as high as the control. The two SIM cards differ only in the key of their colour.
void DrawSimCard(const ScreenDrawing& screen, const CControl& control, const wchar_t* colorKey) {
  if (control.strings.empty()) return;
  const CRect rect = control.GetRect();
  CTextRenderer().DrawAlignedText(screen.dc, rect, kTextCenter, control.strings[0].value,
                                  MakeStyle(rect.Height(), screen.theme->colors[colorKey]));
}

void DrawPinBox(const ScreenDrawing& screen, const CControl& control) {
  const CRect rect = control.GetRect();
  CTextRenderer text;
  text.SetCaret({kWhite, rect.top + 1});
  // The box shows three fixed asterisks and ignores the texts of the control.
  text.DrawSelectedText(screen.dc, rect, kTextLeft, L"***", MakeStyle(rect.Height() / 2), {});
  CRectRenderer::DrawOutlineRect(screen.dc, rect, kWhite, 0);
}

// --- Dates and times

void DrawDateBox(const ScreenDrawing& screen, const CControl& control) {
  const CRect rect = control.GetRect();
  // Style 1 draws nothing, style 2 shows the control's own text on the filler of a selected list
  // item, and other styles show today's date.
  if (control.style == 1) return;
  if (control.style == 2) {
    CRectRenderer::DrawFilledArea(screen.dc, rect, screen.theme->fillers[L"list_selected_item_filler"]);
    if (const CString_List* const record = GetFirstText(control)) {
      CTextRenderer().DrawSource(screen.dc, rect, kTextCenter, *record, {});
    }
    return;
  }
  const CString today = CTime::GetCurrentTime().Format(L"%Y/%m/%d");
  // The selection covers the first digit of the year. The shift by 2 keeps the date off the right
  // edge, as in DrawTimeBox.
  CTextRenderer().DrawSelectedText(screen.dc, rect + CPoint(-2, 0), kTextRight, today, {}, {kWhite, kWhite, 0, 1});
}

void DrawTimeBox(const ScreenDrawing& screen, const CControl& control) {
  CTextRenderer().DrawAlignedText(screen.dc, control.GetRect() + CPoint(-2, 0), kTextRight,
                                  FormatClock(CTime::GetCurrentTime()), {});
}

// --- Longer texts

enum TextBoxStyle : int { kOneSelected = 0x8000, kNoneSelected = 0x400, kUnruled = 0x240C, kPlain = 0x9401 };

// Expects a text that is not empty, since kUnruled answers 1 without looking at the length.
// kOneSelected is tested as a bit and goes first, while the other styles must match as a whole.
// Style 0 selects up to 3 characters, so a text of 2 is selected completely.
int CountSelected(int style, int length) {
  if (style & kOneSelected) return std::min(length, 1);
  if (style == kNoneSelected) return 0;
  return style == kUnruled ? 1 : std::min(length, 3);
}

// Draws lines from `y` down to the end of the box.
void DrawRuling(const ScreenDrawing& screen, int y, int bottom) {
  const int left = screen.infoBar.left, right = screen.infoBar.right - GetScrollBarWidth(*screen.phone) - 2;
  // On a screen of 320 lines the spacing is 26. Below 12 lines it would be 0, and the loop then
  // does not start, because `y` would never get past the bottom.
  const int spacing = screen.phone->lcdSize.cy / 12;
  // The first line is drawn even if it lies below the bottom. It is dotted and needs a pen of its
  // own; the later ones are solid.
  for (int i = 0; spacing > 0 && (i == 0 || y <= bottom); ++i, y += spacing) {
    if (i > 0) {
      CLineRender::DrawLine(screen.dc, {left, y}, {right, y}, kWhite);
      continue;
    }
    const CPen dots(PS_DOT, 0, RGB(255, 255, 255));
    const HGDIOBJ former = SelectObject(screen.dc, HPEN(dots));
    MoveToEx(screen.dc, left, y, nullptr);
    LineTo(screen.dc, right, y);
    // The former pen goes back before `dots` is destroyed, because a pen must not be deleted while
    // the device context still uses it.
    SelectObject(screen.dc, former);
  }
}

void DrawTextBox(const ScreenDrawing& screen, const CControl& control) {
  CRect rect = control.GetRect();
  // With this bit set the box is just its first text, without background, caret or ruling.
  if (control.style & 2) {
    if (control.strings.empty()) return;
    return CTextRenderer().DrawSource(screen.dc, rect + CPoint(2, 0), kTextTopLeft, control.strings[0], {});
  }
  if (screen.style == 0 && control.style != kUnruled) {
    CRectRenderer::DrawFilledArea(screen.dc, screen.phone->GetLcdRect(),
                                  screen.theme->fillers[L"sub_menu_bkg_image_filler"]);
  }
  const CString_List* const record = GetFirstText(control);
  // Without a text there is no ruling either, only the background.
  if (!record) return;

  const int top = screen.infoBar.bottom;
  CTextRenderer text;
  text.SetCaret({kWhite, top + 1, TextCaret::kBeforeLastCharacter});
  // The text begins below the info bar and not at the top of the control, which takes only the
  // other three sides from `rect`.
  const CRect place(rect.left + 2, top + 1, rect.right, rect.bottom);
  // kPlain also contains the bit of kOneSelected, so it has to be sorted out before CountSelected
  // sees it. The caret is still set.
  if (control.style == kPlain) {
    text.DrawSource(screen.dc, place, kTextTopLeft, *record, {});
  } else {
    const int length = record->value.GetLength(), selected = CountSelected(control.style, length);
    // The selection lies at the end of the text: with 10 characters and 3 selected it starts at 7.
    text.DrawSourceSelected(screen.dc, place, kTextTopLeft, *record, {}, {kWhite, kWhite, length - selected, selected});
  }
  // The ruling begins as far below the lower edge of the info bar as the control begins above it.
  // With the edge at 60 and the control at 40, the first line is at 80.
  if (control.style != kUnruled) DrawRuling(screen, 2 * top - rect.top, rect.bottom);
}

// --- Input method

void DrawKeys(const ScreenDrawing& screen, const CControl& control, const CRect& keys, int rowStep) {
  constexpr int kRows = 2, kColumns = 7;
  // Seven columns share eight parts of the width. The last part stays free at the right end, where
  // DrawInputMethod puts its arrow.
  const CSize size(keys.Width() / 8, (keys.Height() - 4) / 2);
  for (int i = 0; i < kRows * kColumns; ++i) {
    // Text 0 holds the candidates, so the keys begin with text 1. The first missing text ends the
    // keys.
    const CString_List* const record = At(control.strings, i + 1);
    if (!record) return;
    const int row = i / kColumns, column = i % kColumns;
    const CRect key(keys.TopLeft() + CPoint(column * size.cx, 4 + row * rowStep), size);
    // Only the first key of the second row has its first character selected. The keys of that row
    // also get the numbers 1 to 7 in their upper left corners.
    const int selected = row == 1 && column == 0 ? 1 : 0;
    CTextRenderer().DrawSourceSelected(screen.dc, key, kTextRight, *record, {}, {kWhite, kWhite, 0, selected});
    if (row == 0) continue;
    const CRect number(key.TopLeft(), CSize(size.cx / 3, size.cy * 2 / 3));
    CTextRenderer().DrawSelectedText(screen.dc, number, kTextRight, std::to_wstring(column + 1),
                                     {kWhite, kWhite, {L"3", L"0"}}, {});
  }
}

// Draws the candidates above two rows of keys.
void DrawInputMethod(const ScreenDrawing& screen, const CControl& control) {
  const CRect rect = control.GetRect();
  // The candidates take the upper third, and the keys begin one pixel below. The same third is the
  // distance between the two rows of keys: a height of 90 gives a line of 30 and key rows that lie
  // 30 apart.
  const int third = rect.Height() / 3;
  const CRect line(rect.left, rect.top, rect.right, rect.top + third);
  const CRect keys(rect.left, line.bottom + 1, rect.right, rect.bottom);
  CRectRenderer::DrawOutlineRect(screen.dc, line, kWhite, 0);
  if (!control.strings.empty()) {
    CTextRenderer().DrawSourceSelected(screen.dc, line, kTextLeft, control.strings[0], {}, {kWhite, kWhite, 0, 4});
  }
  CRectRenderer::DrawOutlineRect(screen.dc, keys, kWhite, 0);
  DrawKeys(screen, control, keys, third);
  const CPoint arrow(rect.right, keys.top + keys.Height() / 2 - 1);
  // The base is 8 wide and the tip lies 4 above its middle, so the arrow points up.
  DrawTriangle(screen.dc, {arrow - CSize(9, 0), arrow - CSize(1, 0), arrow - CSize(5, 4)}, kWhite, kWhite);
}

}  // namespace

// There is no default case, so a control of another type draws nothing.
void DrawInputControl(const ScreenDrawing& screen, const CControl& control) {
  switch (control.type) {
    case ControlType::DIALER_INPUT_BOX:
      return DrawDialerBox(screen, control);
    case ControlType::DIALER_INPUT_BOX_EXTRA:
      return DrawDialerExtraBox(screen, control);
    case ControlType::SIM_CARD_SWITCH:
      return DrawSimSwitch(screen, control);
    case ControlType::SIM_CARD_1:
      return DrawSimCard(screen, control, L"Sim_active_text_color");
    case ControlType::SIM_CARD_2:
      return DrawSimCard(screen, control, L"Sim_noactive_text_color");
    case ControlType::MULTILINE_INPUTBOX:
      return DrawTextBox(screen, control);
    case ControlType::DATE_INPUT_BOX:
      return DrawDateBox(screen, control);
    case ControlType::TIME_INPUT_BOX:
      return DrawTimeBox(screen, control);
    case ControlType::IME:
      return DrawInputMethod(screen, control);
    case ControlType::PIN_INPUT_BOX:
      return DrawPinBox(screen, control);
  }
}

}  // namespace morvane
