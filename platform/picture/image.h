// A picture that windows draw, and that can be drawn on.
#pragma once

#include "platform/base/geometry.h"
#include "platform/gdi/dc.h"
#include "platform/gdi/surface.h"
#include "platform/picture/pixels.h"

// A loaded picture has the colours of its file. Drawing expects those of a 32-bit picture to be multiplied by alpha:
// call Premultiply once after loading. Copies of loaded pictures are cheap: they share their pixels until one of them
// changes.
class CImage {
 public:
  CImage() = default;
  CImage(const CImage& other);
  CImage(CImage&& other) noexcept;
  CImage& operator=(CImage other) noexcept;
  ~CImage() { Destroy(); }

  // Return true on success; otherwise the picture is empty.
  bool Load(const wchar_t* path);
  bool Load(ResourceBytes bytes);
  bool Load(HINSTANCE module, UINT id, const wchar_t* type = L"PNG");
  bool Load(SharedPixels pixels);
  bool Create(int width, int height, int bitsPerPixel);  // transparent with 32 bits, else black
  void Destroy();

  // Writes the format that the extension names. The file is replaced completely or not at all.
  bool Save(const wchar_t* path) const;

  bool IsNull() const { return !pixels_ && !surface_; }
  int GetWidth() const;  // 0 if empty
  int GetHeight() const;
  int GetBPP() const { return bitsPerPixel_; }  // 8 with a palette, 24 without alpha, 32 with it

  // In memory each pixel takes 4 bytes, whatever GetBPP says: blue, green, red, alpha.
  void* GetBits();
  COLORREF GetPixel(int x, int y) const;  // CLR_INVALID outside
  void SetPixel(int x, int y, COLORREF colour);

  // Multiplies the colours by alpha, if the picture has alpha and this was not done already.
  void Premultiply();
  void SetPremultiplied(bool done) { premultiplied_ = done; }  // for a picture that was drawn, not loaded

  // Draw the picture, scaled if the sizes differ. Pictures with alpha are blended. An empty picture draws nothing.
  bool Draw(HDC dc, const RECT& to, const RECT& from) const;
  bool Draw(HDC dc, const RECT& to) const;
  bool Draw(HDC dc, int x, int y) const;
  bool Draw(HDC dc, int x, int y, int width, int height) const;
  bool Draw(HDC dc, int x, int y, int width, int height, int fromX, int fromY, int fromWidth, int fromHeight) const;

  // Copy the picture without blending.
  bool BitBlt(HDC dc, int x, int y, DWORD operation = SRCCOPY) const;
  bool BitBlt(HDC dc, int x, int y, int width, int height, int fromX, int fromY, DWORD operation = SRCCOPY) const;
  bool StretchBlt(HDC dc, const RECT& to, DWORD operation = SRCCOPY) const;
  bool StretchBlt(HDC dc, int x, int y, int width, int height, DWORD operation = SRCCOPY) const;
  bool StretchBlt(HDC dc, int x, int y, int width, int height, int fromX, int fromY, int fromWidth, int fromHeight,
                  DWORD operation = SRCCOPY) const;

  // Blends the picture, and makes all of it fainter by `opacity`.
  bool AlphaBlend(HDC dc, int x, int y, BYTE opacity = 255) const;
  bool AlphaBlend(HDC dc, int x, int y, int width, int height, int fromX, int fromY, int fromWidth, int fromHeight,
                  BYTE opacity = 255) const;

  // For drawing on the picture. Call ReleaseDC after each GetDC.
  HDC GetDC();
  void ReleaseDC();

  // The current pixels. They do not follow later changes.
  SharedPixels GetPixels() const;

 private:
  void Swap(CImage& other) noexcept;
  const uint32_t* Row(int y) const;
  Surface& MakeWritable();  // copies the pixels first if others share them
  bool Paint(HDC dc, const RECT& to, const RECT& from, bool blended, bool smooth, BYTE opacity) const;

  SharedPixels pixels_;               // as loaded, until the first change
  std::shared_ptr<Surface> surface_;  // from then on
  int bitsPerPixel_ = 0;
  bool alpha_ = false, premultiplied_ = false;
  HDC dc_ = nullptr;
  int dcUsers_ = 0;
};
