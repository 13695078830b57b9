// Colours as hue, saturation and luminosity, each from 0 to 240.
#pragma once

#include "platform/base/types.h"

namespace controls {

constexpr int kMaxHue = 239, kMaxSaturation = 240, kMaxLuminosity = 240;  // hue 240 would be red, like 0

double HueToRGB(double m1, double m2, double hue);
void RGBtoHSL(COLORREF colour, double* hue, double* saturation, double* luminosity);
void RGBtoHSLBytes(COLORREF colour, BYTE* hue, BYTE* saturation, BYTE* luminosity);  // rounded
COLORREF HSLtoRGB(double hue, double saturation, double luminosity);                 // rounded down

}  // namespace controls
