#include "platform/qt/cursor.h"

#include <QApplication>
#include <QBuffer>
#include <QImageReader>
#include <QPixmap>
#include <map>

#include "platform/base/handles.h"
#include "platform/qt/host.h"
#include "platform/resource/resource.h"
#include "platform/window/input.h"
#include "platform/window/pointer.h"
#include "platform/window/screen.h"

namespace {
HandleTable<QCursor>& Cursors() {
  static auto& table = *new HandleTable<QCursor>(5);
  return table;
}
HandleTable<QIcon>& Icons() {
  static auto& table = *new HandleTable<QIcon>(6);
  return table;
}

Qt::CursorShape ShapeOf(const wchar_t* number) {
  static const std::map<const wchar_t*, Qt::CursorShape> shapes = {
      {IDC_ARROW, Qt::ArrowCursor},       {IDC_IBEAM, Qt::IBeamCursor},        {IDC_WAIT, Qt::WaitCursor},
      {IDC_CROSS, Qt::CrossCursor},       {IDC_SIZENWSE, Qt::SizeFDiagCursor}, {IDC_SIZENESW, Qt::SizeBDiagCursor},
      {IDC_SIZEWE, Qt::SizeHorCursor},    {IDC_SIZENS, Qt::SizeVerCursor},     {IDC_SIZEALL, Qt::SizeAllCursor},
      {IDC_HAND, Qt::PointingHandCursor},
  };
  const auto found = shapes.find(number);
  return found == shapes.end() ? Qt::ArrowCursor : found->second;
}

// A resource holds the parts of a cursor or icon file: a group that lists pictures, and each picture under a number of
// its own. Put together again, the first picture is a file that the decoder knows.
struct Picture {
  QImage image;
  QPoint hotSpot;
};
Picture LoadPicture(HINSTANCE module, const wchar_t* name, bool isCursor) {
  const auto group = GetResource(module, name, isCursor ? RT_GROUP_CURSOR : RT_GROUP_ICON);
  if (group.size() < 6 + 14) return {};
  const UINT number = group[6 + 12] | static_cast<UINT>(group[6 + 13]) << 8;
  auto bytes = GetResource(module, MAKEINTRESOURCE(number), isCursor ? RT_CURSOR : RT_ICON);
  if (bytes.size() < 4) return {};
  Picture picture;
  if (isCursor) {
    picture.hotSpot = {bytes[0] | bytes[1] << 8, bytes[2] | bytes[3] << 8};
    bytes = bytes.subspan(4);
  }
  const auto size = static_cast<quint32>(bytes.size());
  QByteArray file("\0\0\1\0\1\0", 6);
  file.append(reinterpret_cast<const char*>(group.data()) + 6, 8);
  if (isCursor) file[6] = file[7] = 0;  // sizes stand in the picture itself
  for (const quint32 value : {size, quint32{22}})
    for (int shift = 0; shift < 32; shift += 8) file.append(static_cast<char>(value >> shift));
  file.append(reinterpret_cast<const char*>(bytes.data()), static_cast<qsizetype>(bytes.size()));
  picture.image.loadFromData(file, "ico");
  return picture;
}

HCURSOR current = nullptr;
}  // namespace

QCursor FindCursor(HCURSOR cursor) {
  const auto found = Cursors().Find(cursor);
  return found ? *found : QCursor(Qt::BlankCursor);
}

QIcon FindIcon(HICON icon) {
  const auto found = Icons().Find(icon);
  return found ? *found : QIcon();
}

HCURSOR LoadCursor(HINSTANCE module, const wchar_t* name) {
  // The same one again for the same name, so handles can be compared.
  static std::mutex lock;
  static auto& loaded = *new std::map<std::pair<HINSTANCE, std::wstring>, HCURSOR>;
  std::lock_guard guard(lock);
  const std::wstring key = IS_INTRESOURCE(name) ? L"#" + std::to_wstring(reinterpret_cast<uintptr_t>(name)) : name;
  HCURSOR& cursor = loaded[{module, key}];
  if (cursor) return cursor;
  if (!module) return cursor = Cursors().Add<HCURSOR>(std::make_shared<QCursor>(ShapeOf(name)));
  const Picture picture = LoadPicture(module, name, true);
  if (picture.image.isNull()) return nullptr;
  const QPoint spot = picture.hotSpot;
  return cursor =
             Cursors().Add<HCURSOR>(std::make_shared<QCursor>(QPixmap::fromImage(picture.image), spot.x(), spot.y()));
}

HICON LoadIcon(HINSTANCE module, const wchar_t* name) {
  const Picture picture = LoadPicture(module, name, false);
  if (picture.image.isNull()) return nullptr;
  return Icons().Add<HICON>(std::make_shared<QIcon>(QPixmap::fromImage(picture.image)));
}

HCURSOR SetCursor(HCURSOR cursor) {
  const HCURSOR former = std::exchange(current, cursor);
  if (former == cursor) return former;
  for (Wnd* wnd : TopLevelWindows())
    if (wnd->host) wnd->host->SetCursor(cursor);
  return former;
}

HCURSOR GetCursor() {
  return current;
}

int ShowCursor(BOOL show) {
  static int shown = 0;
  shown += show ? 1 : -1;
  if (shown < 0 && !show) QGuiApplication::setOverrideCursor(Qt::BlankCursor);
  if (shown >= 0 && show) QGuiApplication::restoreOverrideCursor();
  return shown;
}

BOOL SetCursorPos(int x, int y) {
  QCursor::setPos(x, y);
  return TRUE;
}
