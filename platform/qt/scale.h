// The suite counts in pixels of its own. Where the desktop shows all programs larger, each of them covers more than one
// of the desktop's: at 150 % a window of 400 x 200 takes 600 x 300 there. What comes from the desktop and what goes to
// it passes through here; nobody above this folder needs to know.
#pragma once

#include <QPointF>
#include <QRegion>

#include "platform/base/geometry.h"

double DesktopScale();
void SetDesktopScale(double scale);  // before there is a window

int ToDesktop(int length);
QRect ToDesktop(const QRect& rect);  // what touches here touches there
QRegion ToDesktop(const QRegion& region);

CPoint FromDesktop(QPointF point);  // the pixel that it lies in
CRect FromDesktop(const QRect& rect);
