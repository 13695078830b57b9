/*
 * Compares drawing 100 short labels through the GDI functions with drawing them through QPainter.
 * Both sides make a new font for each label, so its cost is part of the result, while the surface
 * is made once and kept in a static.
 */
#include <QImage>
#include <QPainter>

#include "platform/gdi/objects.h"
#include "platform/gdi/surface.h"
#include "platform/testing/bench.h"

namespace {

constexpr int kLabels = 100;

// Like a control, which creates and deletes its font at each painting.
void DrawLabels() {
  static const HDC dc = CreateSurfaceDC(std::make_shared<Surface>(300, 40), {}, nullptr);
  SetBkMode(dc, TRANSPARENT);
  for (int i = 0; i < kLabels; ++i) {
    CFont font;
    font.CreateFont(20, 0, 0, 0, FW_NORMAL, 0, 0, 0, 1, 0, 0, 0, 0, L"微软雅黑");
    const HGDIOBJ before = SelectObject(dc, font);
    CRect rect(10, 5, 200, 30);
    DrawText(dc, L"主题名称", 4, rect, DT_SINGLELINE | DT_VCENTER | DT_CENTER);
    // The former font goes back before `font` is destroyed at the end of the pass, since GDI
    // objects must not be deleted while selected.
    SelectObject(dc, before);
  }
}

void DrawWithPainters() {
  static QImage image(300, 40, QImage::Format_ARGB32_Premultiplied);
  for (int i = 0; i < kLabels; ++i) {
    QFont font(QStringLiteral("Noto Sans CJK SC"));
    font.setPixelSize(13);
    QPainter painter(&image);
    painter.setFont(font);
    painter.drawText(QPointF(10, 20), QStringLiteral("主题名称"));
  }
}

const Bench labels("100 short labels, each with a font of its own", DrawLabels, "a painter and a font each time",
                   DrawWithPainters);

}  // namespace
