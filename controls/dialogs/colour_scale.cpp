#include "controls/dialogs/colour_scale.h"

#include <algorithm>

namespace controls {

namespace {
constexpr double kScale = 240;
}

void RGBtoHSL(COLORREF colour, double* hue, double* saturation, double* luminosity) {
  const double r = GetRValue(colour) / 255.0, g = GetGValue(colour) / 255.0, b = GetBValue(colour) / 255.0;
  const double max = std::max({r, g, b}), min = std::min({r, g, b}), range = max - min;
  const double l = (max + min) / 2;
  double h = 0, s = 0;
  if (range > 0) {
    s = l < 0.5 ? range / (max + min) : range / (2 - max - min);
    h = (max == r ? (g - b) / range : max == g ? (b - r) / range + 2 : (r - g) / range + 4) / 6;
    if (h < 0) h += 1;
  }
  *hue = h * kScale, *saturation = s * kScale, *luminosity = l * kScale;
}

void RGBtoHSLBytes(COLORREF colour, BYTE* hue, BYTE* saturation, BYTE* luminosity) {
  double h, s, l;
  RGBtoHSL(colour, &h, &s, &l);
  const auto rounded = [](double value, int max) { return static_cast<BYTE>(std::min<int>(value + 0.5, max)); };
  *hue = rounded(h, kMaxHue), *saturation = rounded(s, kMaxSaturation), *luminosity = rounded(l, kMaxLuminosity);
}

double HueToRGB(double m1, double m2, double hue) {
  if (hue < 0) hue += 1;
  if (hue > 1) hue -= 1;
  if (hue * 6 < 1) return m1 + (m2 - m1) * hue * 6;
  if (hue * 2 < 1) return m2;
  if (hue * 3 < 2) return m1 + (m2 - m1) * (2.0 / 3 - hue) * 6;
  return m1;
}

COLORREF HSLtoRGB(double hue, double saturation, double luminosity) {
  const double h = hue / kScale, s = saturation / kScale, l = luminosity / kScale;
  const double m2 = l <= 0.5 ? l * (1 + s) : l + s - l * s, m1 = 2 * l - m2;
  const auto channel = [&](double turn) { return static_cast<int>((s > 0 ? HueToRGB(m1, m2, h + turn) : l) * 255); };
  return RGB(channel(1.0 / 3), channel(0), channel(-1.0 / 3));
}

}  // namespace controls
