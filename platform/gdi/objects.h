// Pens, brushes, fonts, bitmaps, regions and device contexts as objects that own their handle and delete it.
#pragma once

#include "platform/base/text.h"
#include "platform/gdi/dc.h"
#include "platform/resource/resource.h"

// Gives handles an owner: creation functions pass a new handle to Attach, which deletes the former
// one, and the destructor deletes what is left. The context class passes its handle on to the
// global functions. Its SelectObject hands back the former object as a borrowed one, which callers
// select again before their own object dies. The two window contexts at the end return their
// handle to the window and so keep the inherited destructor from deleting it.
class CGdiObject {
 public:
  // Null while the object owns nothing.
  HGDIOBJ m_hObject = nullptr;

  CGdiObject() = default;
  // A copy would delete the same handle a second time.
  CGdiObject(const CGdiObject&) = delete;
  CGdiObject& operator=(const CGdiObject&) = delete;
  virtual ~CGdiObject() { DeleteObject(); }

  HGDIOBJ GetSafeHandle() const { return m_hObject; }
  BOOL Attach(HGDIOBJ object);
  // The caller owns the result and has to delete it.
  HGDIOBJ Detach();
  BOOL DeleteObject();
  int GetObject(int size, void* description) const { return ::GetObject(m_hObject, size, description); }
};

// An object for `handle` that does not delete it. Each thread has its own, for as long as the handle lives.
// CDC::SelectObject returns such an object.
template <class Object, class Handle>
Object* ObjectFromHandle(Handle handle);

class CPen : public CGdiObject {
 public:
  CPen() = default;
  // A constructor cannot report failure: the handle is then null, which GetSafeHandle shows.
  CPen(int style, int width, COLORREF colour) { CreatePen(style, width, colour); }
  BOOL CreatePen(int style, int width, COLORREF colour) { return Attach(::CreatePen(style, width, colour)); }
  // Lends the handle; the object still owns it and must outlive its use.
  operator HPEN() const { return static_cast<HPEN>(m_hObject); }
  // The result is borrowed: null for a null handle, and not to be deleted by the caller.
  static CPen* FromHandle(HPEN pen) { return ObjectFromHandle<CPen>(pen); }
};

class CBitmap : public CGdiObject {
 public:
  BOOL CreateCompatibleBitmap(class CDC* dc, int width, int height);
  BOOL LoadBitmap(UINT id) {
    // The number travels as a pointer, and the same name serves to find the module that has the
    // bitmap and to load it from there.
    const wchar_t* name = MAKEINTRESOURCE(id);
    return Attach(::LoadBitmap(AfxFindResourceHandle(name, RT_BITMAP), name));
  }
  int GetBitmap(BITMAP* description) const { return GetObject(sizeof(BITMAP), description); }
  operator HBITMAP() const { return static_cast<HBITMAP>(m_hObject); }
  static CBitmap* FromHandle(HBITMAP bitmap) { return ObjectFromHandle<CBitmap>(bitmap); }
};

class CBrush : public CGdiObject {
 public:
  CBrush() = default;
  // Explicit, so that a plain number is not silently taken for a brush.
  explicit CBrush(COLORREF colour) { CreateSolidBrush(colour); }
  explicit CBrush(const CBitmap* pattern) { CreatePatternBrush(pattern); }
  BOOL CreateSolidBrush(COLORREF colour) { return Attach(::CreateSolidBrush(colour)); }
  // The pattern is dereferenced, so it must not be null.
  BOOL CreatePatternBrush(const CBitmap* pattern) { return Attach(::CreatePatternBrush(*pattern)); }
  operator HBRUSH() const { return static_cast<HBRUSH>(m_hObject); }
  static CBrush* FromHandle(HBRUSH brush) { return ObjectFromHandle<CBrush>(brush); }
};

class CFont : public CGdiObject {
 public:
  BOOL CreateFontIndirect(const LOGFONT* font) { return Attach(::CreateFontIndirect(font)); }
  // The arguments come in the order of the fields of LOGFONT, with the face name last.
  BOOL CreateFont(int height, int width, int escapement, int orientation, int weight, BYTE italic, BYTE underline,
                  BYTE strikeOut, BYTE charSet, BYTE outPrecision, BYTE clipPrecision, BYTE quality,
                  BYTE pitchAndFamily, const wchar_t* face);
  operator HFONT() const { return static_cast<HFONT>(m_hObject); }
  static CFont* FromHandle(HFONT font) { return ObjectFromHandle<CFont>(font); }
};

class CRgn : public CGdiObject {
 public:
  // Makes a new region and deletes the former one, so a handle taken earlier is no longer valid.
  // CombineRgn, on an object that has a region, keeps the handle and changes its content.
  BOOL CreateRectRgn(int left, int top, int right, int bottom) {
    return Attach(::CreateRectRgn(left, top, right, bottom));
  }
  BOOL CreateRectRgnIndirect(const RECT* rect) { return Attach(::CreateRectRgnIndirect(rect)); }
  BOOL CreateRoundRectRgn(int left, int top, int right, int bottom, int widthOfCorner, int heightOfCorner) {
    return Attach(::CreateRoundRectRgn(left, top, right, bottom, widthOfCorner, heightOfCorner));
  }
  BOOL CreatePolygonRgn(const POINT* points, int count, int fillMode) {
    return Attach(::CreatePolygonRgn(points, count, fillMode));
  }
  // `b` may be null for RGN_COPY alone, while `a` is dereferenced in each mode. Returns the kind
  // of the new region, or ERROR_REGION.
  int CombineRgn(const CRgn* a, const CRgn* b, int mode);
  operator HRGN() const { return static_cast<HRGN>(m_hObject); }
  static CRgn* FromHandle(HRGN region) { return ObjectFromHandle<CRgn>(region); }
};

// The functions of dc.h on one device context. Coordinates count from the context's origin.
class CDC {
 public:
  // Null while nothing is attached. The window contexts clear it before the base destructor runs.
  HDC m_hDC = nullptr;

  CDC() = default;
  CDC(const CDC&) = delete;
  CDC& operator=(const CDC&) = delete;
  virtual ~CDC() { DeleteDC(); }

  BOOL Attach(HDC dc);
  HDC Detach();
  // A null `dc` asks for a context compatible with the screen.
  BOOL CreateCompatibleDC(const CDC* dc) { return Attach(::CreateCompatibleDC(dc ? dc->m_hDC : nullptr)); }
  BOOL DeleteDC();
  operator HDC() const { return m_hDC; }
  static CDC* FromHandle(HDC dc) { return ObjectFromHandle<CDC>(dc); }

  // --- Selected objects: each call returns the former one. Null changes nothing.
  CPen* SelectObject(CPen* pen);
  CBrush* SelectObject(CBrush* brush);
  CFont* SelectObject(CFont* font);
  CBitmap* SelectObject(CBitmap* bitmap);
  // A region becomes the clip, so the result is a region kind and not a former object. Null is
  // passed on here instead of being ignored.
  int SelectObject(CRgn* region) { return SelectClipRgn(region); }
  CGdiObject* SelectStockObject(int what);

  // --- State
  int SaveDC() { return ::SaveDC(m_hDC); }
  // `saved` is the number that SaveDC returned.
  BOOL RestoreDC(int saved) { return ::RestoreDC(m_hDC, saved); }
  int GetDeviceCaps(int what) const { return ::GetDeviceCaps(m_hDC, what); }
  int SetBkMode(int mode) { return ::SetBkMode(m_hDC, mode); }
  COLORREF SetBkColor(COLORREF colour) { return ::SetBkColor(m_hDC, colour); }
  COLORREF GetBkColor() const { return ::GetBkColor(m_hDC); }
  COLORREF SetTextColor(COLORREF colour) { return ::SetTextColor(m_hDC, colour); }
  COLORREF GetTextColor() const { return ::GetTextColor(m_hDC); }
  int SetStretchBltMode(int mode) { return ::SetStretchBltMode(m_hDC, mode); }

  int GetClipBox(RECT* box) const { return ::GetClipBox(m_hDC, box); }
  // A null region removes the clip, as in Win32.
  int SelectClipRgn(const CRgn* region) { return ::SelectClipRgn(m_hDC, region ? HRGN(*region) : nullptr); }
  int IntersectClipRect(const RECT* r) { return ::IntersectClipRect(m_hDC, r->left, r->top, r->right, r->bottom); }
  int ExcludeClipRect(const RECT* r) { return ::ExcludeClipRect(m_hDC, r->left, r->top, r->right, r->bottom); }

  // --- Coordinates; each call returns the former origin
  CPoint SetViewportOrg(int x, int y);
  CPoint SetViewportOrg(POINT origin) { return SetViewportOrg(origin.x, origin.y); }
  CPoint SetWindowOrg(int x, int y);
  CPoint SetWindowOrg(POINT origin) { return SetWindowOrg(origin.x, origin.y); }

  // --- Shapes
  void FillRect(const RECT* rect, const CBrush* brush) { ::FillRect(m_hDC, rect, *brush); }
  // The brush is dereferenced and must not be null; the same goes for FillRect and FrameRgn.
  void FrameRect(const RECT* rect, const CBrush* brush) { ::FrameRect(m_hDC, rect, *brush); }
  BOOL FrameRgn(const CRgn* region, const CBrush* brush, int width, int height) {
    return ::FrameRgn(m_hDC, *region, *brush, width, height);
  }
  void FillSolidRect(const RECT* rect, COLORREF colour);  // also becomes the background colour
  // Turns the size into edges: x 10 and width 30 give a right edge of 40, which is itself not
  // filled.
  void FillSolidRect(int x, int y, int width, int height, COLORREF colour) {
    FillSolidRect(CRect(x, y, x + width, y + height), colour);
  }
  BOOL Rectangle(int left, int top, int right, int bottom) { return ::Rectangle(m_hDC, left, top, right, bottom); }
  BOOL Rectangle(const RECT* r) { return Rectangle(r->left, r->top, r->right, r->bottom); }
  // `corner` holds the full width and height of the ellipse that rounds the corners, not its
  // radii.
  BOOL RoundRect(const RECT* r, POINT corner) {
    return ::RoundRect(m_hDC, r->left, r->top, r->right, r->bottom, corner.x, corner.y);
  }
  BOOL Polygon(const POINT* points, int count) { return ::Polygon(m_hDC, points, count); }
  CPoint MoveTo(int x, int y);
  CPoint MoveTo(POINT point) { return MoveTo(point.x, point.y); }
  BOOL LineTo(int x, int y) { return ::LineTo(m_hDC, x, y); }
  BOOL LineTo(POINT point) { return LineTo(point.x, point.y); }
  COLORREF SetPixel(int x, int y, COLORREF colour) { return ::SetPixel(m_hDC, x, y, colour); }
  COLORREF SetPixel(POINT point, COLORREF colour) { return SetPixel(point.x, point.y, colour); }
  COLORREF GetPixel(int x, int y) const { return ::GetPixel(m_hDC, x, y); }
  COLORREF GetPixel(POINT point) const { return GetPixel(point.x, point.y); }
  // Removes the frame at `last`, if there is one, and inverts a frame at `rect`, `size` thick.
  void DrawDragRect(const RECT* rect, SIZE size, const RECT* last, SIZE lastSize, CBrush* brush = nullptr,
                    CBrush* lastBrush = nullptr);

  // --- Copies
  BOOL BitBlt(int x, int y, int width, int height, const CDC* source, int sourceX, int sourceY, DWORD operation) {
    // Operations such as PATCOPY need no source, so null is allowed here, whereas StretchBlt and
    // AlphaBlend dereference theirs.
    return ::BitBlt(m_hDC, x, y, width, height, source ? source->m_hDC : nullptr, sourceX, sourceY, operation);
  }
  BOOL StretchBlt(int x, int y, int width, int height, const CDC* source, int sourceX, int sourceY, int sourceWidth,
                  int sourceHeight, DWORD operation) {
    return ::StretchBlt(m_hDC, x, y, width, height, *source, sourceX, sourceY, sourceWidth, sourceHeight, operation);
  }
  BOOL AlphaBlend(int x, int y, int width, int height, const CDC* source, int sourceX, int sourceY, int sourceWidth,
                  int sourceHeight, BLENDFUNCTION blend) {
    return ::AlphaBlend(m_hDC, x, y, width, height, *source, sourceX, sourceY, sourceWidth, sourceHeight, blend);
  }
  BOOL PatBlt(int x, int y, int width, int height, DWORD operation) {
    return ::PatBlt(m_hDC, x, y, width, height, operation);
  }

  // --- Text
  int DrawText(const wchar_t* text, int length, RECT* rect, UINT format) {
    return ::DrawText(m_hDC, text, length, rect, format);
  }
  // Passes the length along, so the text is not searched for its end.
  int DrawText(const CString& text, RECT* rect, UINT format) { return DrawText(text, text.GetLength(), rect, format); }
  BOOL TextOut(int x, int y, const wchar_t* text, int length) { return ::TextOut(m_hDC, x, y, text, length); }
  BOOL TextOut(int x, int y, const CString& text) { return TextOut(x, y, text, text.GetLength()); }
  CSize GetTextExtent(const wchar_t* text, int length) const;
  CSize GetTextExtent(const CString& text) const { return GetTextExtent(text, text.GetLength()); }
  BOOL GetTextMetrics(TEXTMETRIC* metrics) const { return ::GetTextMetrics(m_hDC, metrics); }
};

// The next two classes draw on a window: an HWND, or any object with GetSafeHwnd().

// For handlers of WM_PAINT: clipped to what is invalid.
class CPaintDC : public CDC {
 public:
  // BeginPaint fills it, and handlers can read the invalid rectangle from rcPaint. EndPaint needs
  // the same structure again.
  PAINTSTRUCT m_ps;

  explicit CPaintDC(HWND window) : window_(window) { m_hDC = BeginPaint(window, &m_ps); }
  // The window must not be null here, unlike for CClientDC.
  template <class Window>
  explicit CPaintDC(const Window* window) : CPaintDC(window->GetSafeHwnd()) {}
  ~CPaintDC() override {
    // EndPaint takes the context back, so the base destructor, which runs next, must find null and
    // not call DeleteDC.
    m_hDC = nullptr;
    EndPaint(window_, &m_ps);
  }

 private:
  HWND window_;
};

// Draws on the client area outside WM_PAINT. A null window pointer becomes a null HWND, for which
// Win32 gives the context of the whole screen.
class CClientDC : public CDC {
 public:
  explicit CClientDC(HWND window) : window_(window) { m_hDC = GetDC(window); }
  template <class Window>
  explicit CClientDC(const Window* window) : CClientDC(window ? window->GetSafeHwnd() : nullptr) {}
  // Detach yields the handle to release and also leaves null for the base destructor.
  ~CClientDC() override { ReleaseDC(window_, Detach()); }

 private:
  // Kept because ReleaseDC asks for the window as well as the context.
  HWND window_;
};
