/*
 * Puts handles into C++ objects and turns calls on them into calls of the global drawing
 * functions. Owning objects take a handle through Attach and delete it themselves. A handle that
 * comes back from a selection is owned elsewhere, so ObjectFromHandle keeps a table per thread of
 * objects that hold such handles without deleting them, and sweeps out dead ones as it grows.
 */
#include "platform/gdi/objects.h"

#include <cwchar>
#include <unordered_map>
#include <utility>

#include "platform/gdi/context.h"
#include "platform/gdi/font.h"

namespace {
void*& HandleOf(CGdiObject& object) {
  return object.m_hObject;
}
HDC& HandleOf(CDC& dc) {
  return dc.m_hDC;
}
bool Lives(const CGdiObject& object) {
  return gdi::FindTool(object.m_hObject) != nullptr;
}
bool Lives(const CDC& dc) {
  return gdi::FindContext(dc) != nullptr;
}

// An object that does not delete its handle.
template <class Object>
struct Borrowed {
  Object object;
  // Runs before the destructor of the member, which then finds a null handle and deletes nothing.
  ~Borrowed() { HandleOf(object) = nullptr; }
};
}  // namespace

// The map leaves its elements in place when it grows, so a returned pointer stays good until a
// sweep finds its handle dead. Asking again for the same handle gives the same object.
template <class Object, class Handle>
Object* ObjectFromHandle(Handle handle) {
  thread_local std::unordered_map<Handle, Borrowed<Object>> borrowed;
  thread_local size_t many = 64;
  if (!handle) return nullptr;
  // Sweeping comes before the insertion, and the limit rises with what survives: if 10 of 65
  // entries still live, the next sweep waits until there are more than 84.
  if (borrowed.size() > many) {
    std::erase_if(borrowed, [](const auto& entry) { return !Lives(entry.second.object); });
    many = 64 + 2 * borrowed.size();
  }
  Object& object = borrowed[handle].object;
  // Written on each call, since the handle may have been detached from the borrowed object in the
  // meantime.
  HandleOf(object) = handle;
  return &object;
}
// The template body is visible in this source alone, so a kind missing from the list fails at link
// time.
template CPen* ObjectFromHandle(HPEN);
template CBrush* ObjectFromHandle(HBRUSH);
template CFont* ObjectFromHandle(HFONT);
template CBitmap* ObjectFromHandle(HBITMAP);
template CRgn* ObjectFromHandle(HRGN);
template CDC* ObjectFromHandle(HDC);

// Whatever is neither pen, brush, font nor bitmap counts as a region, so a new kind of tool needs
// its test before the last line.
static CGdiObject* ObjectOfItsKind(HGDIOBJ handle) {
  const auto tool = gdi::FindTool(handle);
  if (!tool) return nullptr;
  if (std::holds_alternative<gdi::Pen>(*tool)) return CPen::FromHandle(static_cast<HPEN>(handle));
  if (std::holds_alternative<gdi::Brush>(*tool)) return CBrush::FromHandle(static_cast<HBRUSH>(handle));
  if (std::holds_alternative<LOGFONT>(*tool)) return CFont::FromHandle(static_cast<HFONT>(handle));
  if (std::holds_alternative<gdi::Bitmap>(*tool)) return CBitmap::FromHandle(static_cast<HBITMAP>(handle));
  return CRgn::FromHandle(static_cast<HRGN>(handle));
}

BOOL CGdiObject::Attach(HGDIOBJ object) {
  // A null handle is refused before the old object is touched, so a failed creation loses nothing.
  if (!object) return FALSE;
  DeleteObject();
  m_hObject = object;
  return TRUE;
}
HGDIOBJ CGdiObject::Detach() {
  return std::exchange(m_hObject, nullptr);
}
BOOL CGdiObject::DeleteObject() {
  // Detach clears the member first, so a second call returns FALSE instead of deleting twice.
  return m_hObject && ::DeleteObject(Detach());
}

BOOL CBitmap::CreateCompatibleBitmap(CDC* dc, int width, int height) {
  return Attach(::CreateCompatibleBitmap(dc ? dc->m_hDC : nullptr, width, height));
}

BOOL CFont::CreateFont(int height, int width, int escapement, int orientation, int weight, BYTE italic, BYTE underline,
                       BYTE strikeOut, BYTE charSet, BYTE outPrecision, BYTE clipPrecision, BYTE quality,
                       BYTE pitchAndFamily, const wchar_t* face) {
  LOGFONT font{height,    width,   escapement,   orientation,   weight,  italic,        underline,
               strikeOut, charSet, outPrecision, clipPrecision, quality, pitchAndFamily};
  // Copying one character less than the array holds keeps the last zero as terminator; a null face
  // leaves the name empty.
  if (face) std::wcsncpy(font.lfFaceName, face, std::size(font.lfFaceName) - 1);
  return CreateFontIndirect(&font);
}

int CRgn::CombineRgn(const CRgn* a, const CRgn* b, int mode) {
  // The global function writes into an existing region, so a fresh object first gets an empty one.
  if (!m_hObject) CreateRectRgn(0, 0, 0, 0);
  return ::CombineRgn(*this, *a, b ? HRGN(*b) : nullptr, mode);
}

// --- CDC

BOOL CDC::Attach(HDC dc) {
  if (!dc) return FALSE;
  DeleteDC();
  m_hDC = dc;
  return TRUE;
}
HDC CDC::Detach() {
  return std::exchange(m_hDC, nullptr);
}
BOOL CDC::DeleteDC() {
  return m_hDC && ::DeleteDC(Detach());
}

template <class Handle, class Object>
static Object* Select(HDC dc, const Object* object) {
  if (!object) return nullptr;
  return ObjectFromHandle<Object>(static_cast<Handle>(::SelectObject(dc, object->m_hObject)));
}
CPen* CDC::SelectObject(CPen* pen) {
  return Select<HPEN>(m_hDC, pen);
}
CBrush* CDC::SelectObject(CBrush* brush) {
  return Select<HBRUSH>(m_hDC, brush);
}
CFont* CDC::SelectObject(CFont* font) {
  return Select<HFONT>(m_hDC, font);
}
CBitmap* CDC::SelectObject(CBitmap* bitmap) {
  return Select<HBITMAP>(m_hDC, bitmap);
}
CGdiObject* CDC::SelectStockObject(int what) {
  return ObjectOfItsKind(::SelectObject(m_hDC, GetStockObject(what)));
}

CPoint CDC::SetViewportOrg(int x, int y) {
  POINT former;
  ::SetViewportOrgEx(m_hDC, x, y, &former);
  return former;
}
CPoint CDC::SetWindowOrg(int x, int y) {
  POINT former;
  ::SetWindowOrgEx(m_hDC, x, y, &former);
  return former;
}
CPoint CDC::MoveTo(int x, int y) {
  POINT former;
  ::MoveToEx(m_hDC, x, y, &former);
  return former;
}

void CDC::FillSolidRect(const RECT* rect, COLORREF colour) {
  SetBkColor(colour);
  ::FillRect(m_hDC, rect, CBrush(colour));
}

CSize CDC::GetTextExtent(const wchar_t* text, int length) const {
  SIZE size;
  GetTextExtentPoint32(m_hDC, text, length, &size);
  return size;
}

void CDC::DrawDragRect(const RECT* rect, SIZE size, const RECT* last, SIZE lastSize, CBrush* brush, CBrush* lastBrush) {
  if (!lastBrush) lastBrush = brush;
  // A second inversion with the same size and brush restores the pixels, so both must match the
  // call that drew the frame.
  if (last) gdi::InvertFrame(m_hDC, *last, lastSize, lastBrush ? HBRUSH(*lastBrush) : nullptr);
  gdi::InvertFrame(m_hDC, *rect, size, brush ? HBRUSH(*brush) : nullptr);
}
