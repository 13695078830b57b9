// A picture that windows draw, and that can be drawn on.
#pragma once

#include "platform/base/geometry.h"
#include "platform/gdi/dc.h"
#include "platform/gdi/surface.h"
#include "platform/picture/pixels.h"

// Loading keeps the colours that the file has. Drawing takes those of a 32-bit picture as multiplied by alpha: call
// Premultiply once after loading. Copies of loaded pictures are cheap: they share their pixels until one of them
// changes.
class CImage {
 public:
  CImage() = default;
  CImage(const CImage& other);
  CImage(CImage&& other) noexcept;
  CImage& operator=(CImage other) noexcept;
  ~CImage() { Destroy(); }

  // True when it worked; otherwise the picture is empty.
  bool Load(const wchar_t* path);
  bool Load(ResourceBytes bytes);
  bool Load(HINSTANCE module, UINT id, const wchar_t* type = L"PNG");
  bool Load(SharedPixels pixels);
  bool Create(int width, int height, int bitsPerPixel);  // 32 bits: clear, else black
  void Destroy();

  // In the format that the extension names. The file is replaced whole or not at all.
  bool Save(const wchar_t* path) const;

  bool IsNull() const { return !pixels_ && !surface_; }
  int GetWidth() const;  // 0 when empty
  int GetHeight() const;
  int GetBPP() const { return bitsPerPixel_; }  // 8 with a palette, 24 without alpha, 32 with it

  // In memory each pixel takes 4 bytes, whatever GetBPP says: blue, green, red, alpha.
  void* GetBits();
  COLORREF GetPixel(int x, int y) const;  // CLR_INVALID outside
  void SetPixel(int x, int y, COLORREF colour);

  // Multiplies the colours of a picture with alpha, unless that is done already.
  void Premultiply();
  bool IsPremultiplied() const { return premultiplied_; }
  void SetPremultiplied(bool done) { premultiplied_ = done; }  // for a picture that was drawn, not loaded

  // Scaled when the sizes differ. Pictures with alpha are blended. An empty picture draws nothing.
  bool Draw(HDC dc, const RECT& to, const RECT& from) const;
  bool Draw(HDC dc, const RECT& to) const;
  bool Draw(HDC dc, int x, int y) const;
  bool Draw(HDC dc, int x, int y, int width, int height) const;
  bool Draw(HDC dc, int x, int y, int width, int height, int fromX, int fromY, int fromWidth, int fromHeight) const;

  // Copied, not blended.
  bool BitBlt(HDC dc, int x, int y, DWORD operation = SRCCOPY) const;
  bool BitBlt(HDC dc, int x, int y, int width, int height, int fromX, int fromY, DWORD operation = SRCCOPY) const;
  bool StretchBlt(HDC dc, const RECT& to, DWORD operation = SRCCOPY) const;
  bool StretchBlt(HDC dc, int x, int y, int width, int height, DWORD operation = SRCCOPY) const;
  bool StretchBlt(HDC dc, int x, int y, int width, int height, int fromX, int fromY, int fromWidth, int fromHeight,
                  DWORD operation = SRCCOPY) const;

  // Blended, and the whole of it fainter by `opacity`.
  bool AlphaBlend(HDC dc, int x, int y, BYTE opacity = 255) const;
  bool AlphaBlend(HDC dc, int x, int y, int width, int height, int fromX, int fromY, int fromWidth, int fromHeight,
                  BYTE opacity = 255) const;

  // To draw on the picture. Each GetDC wants its ReleaseDC.
  HDC GetDC();
  void ReleaseDC();

  // What is in the picture now. It stays so when the picture changes.
  SharedPixels GetPixels() const;

 private:
  void Swap(CImage& other) noexcept;
  const uint32_t* Row(int y) const;
  Surface& Own();  // pixels that nobody else has
  bool Paint(HDC dc, const RECT& to, const RECT& from, bool blended, bool smooth, BYTE opacity) const;

  SharedPixels pixels_;               // as loaded, until somebody writes
  std::shared_ptr<Surface> surface_;  // from then on
  int bitsPerPixel_ = 0;
  bool alpha_ = false, premultiplied_ = false;
  HDC dc_ = nullptr;
  int dcUsers_ = 0;
};
