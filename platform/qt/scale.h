// The suite uses pixels of its own. On a scaled desktop each of them covers more than one of the desktop's: at 150 % a
// window of 400 x 200 takes 600 x 300 there. Only this folder converts between the two; the rest of the suite does not
// know the desktop's pixels.
#pragma once

#include <QPointF>
#include <QRegion>

#include "platform/base/geometry.h"

double DesktopScale();
void SetDesktopScale(double scale);  // call it before the first window is created

int ToDesktop(int length);
QRect ToDesktop(const QRect& rect);  // rectangles that touch each other still do afterwards
QRegion ToDesktop(const QRegion& region);

CPoint FromDesktop(QPointF point);  // the pixel that contains the point
CRect FromDesktop(const QRect& rect);
