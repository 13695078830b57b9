/*
 * Turns cursor and icon resources into Qt objects and keeps these in tables, so that the program
 * handles them only by handle. Loading reads a group, rebuilds a small icon file in memory for
 * each of its pictures and lets Qt decode it. `FindCursor` and `FindIcon` lead from a handle back
 * to a copy of the Qt object. `SetCursor` keeps one current cursor for all windows and passes a
 * change on to their hosts.
 */
#include "platform/qt/cursor.h"

#include <QApplication>
#include <QBuffer>
#include <QImageReader>
#include <QPixmap>
#include <map>

#include "platform/base/bytes.h"
#include "platform/base/handles.h"
#include "platform/qt/host.h"
#include "platform/qt/scale.h"
#include "platform/resource/resource.h"
#include "platform/window/input.h"
#include "platform/window/pointer.h"
#include "platform/window/screen.h"

namespace {
HandleTable<QCursor>& Cursors() {
  // Never destroyed, so that no Qt object in it is destroyed at exit after the application object.
  static auto& table = *new HandleTable<QCursor>(5);
  return table;
}
HandleTable<QIcon>& Icons() {
  static auto& table = *new HandleTable<QIcon>(6);
  return table;
}

// Compares the pointers themselves, since the IDC names are numbers in the form of a pointer. An
// unknown number gives the arrow.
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

struct Picture {
  QImage image;
  QPoint hotSpot;
};

// Resources store the parts of a cursor or icon file separately: a group that lists the pictures, and each picture
// under its own number. For the decoder, a file with one picture is put together again.
constexpr size_t kGroupHead = 6, kGroupEntry = 14, kFileEntry = 16;

Picture LoadPicture(HINSTANCE module, ResourceBytes entry, bool isCursor) {
  const UINT number = ReadLittle<uint16_t>(entry, 12);
  auto bytes = GetResource(module, MAKEINTRESOURCE(number), isCursor ? RT_CURSOR : RT_ICON);
  // The picture stays null, and `LoadPictures` leaves it out.
  if (bytes.size() < 4) return {};
  Picture picture;
  if (isCursor) {
    picture.hotSpot = {ReadLittle<uint16_t>(bytes), ReadLittle<uint16_t>(bytes, 2)};
    // The hot spot's two numbers stand before a cursor's picture, and an icon file has no place
    // for them.
    bytes = bytes.subspan(4);
  }
  // The length is given because the text contains zeros and would otherwise end at the first one.
  std::string file("\0\0\1\0\1\0", kGroupHead);
  // For a cursor, the sizes are in the picture itself.
  file += isCursor ? std::string(8, 0) : std::string(entry.begin(), entry.begin() + 8);
  // Completes the file's entry: 8 bytes from above, 4 for the size and 4 for the offset make 16.
  // The offset is 6 + 16 = 22, directly behind the entry.
  file += ToLittle<uint32_t>(bytes.size()) + ToLittle<uint32_t>(kGroupHead + kFileEntry);
  file.append(bytes.begin(), bytes.end());
  picture.image.loadFromData(file, "ico");
  return picture;
}

std::vector<Picture> LoadPictures(HINSTANCE module, const wchar_t* name, bool isCursor) {
  std::vector<Picture> pictures;
  auto group = GetResource(module, name, isCursor ? RT_GROUP_CURSOR : RT_GROUP_ICON);
  // An incomplete entry at the end is ignored. A group of 34 bytes has entries at 6 and 20; an
  // empty one has none.
  for (size_t at = kGroupHead; at + kGroupEntry <= group.size(); at += kGroupEntry)
    if (Picture picture = LoadPicture(module, group.subspan(at, kGroupEntry), isCursor); !picture.image.isNull())
      pictures.push_back(std::move(picture));
  return pictures;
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
  // The same name always gives the same handle, so that handles can be compared.
  static std::mutex lock;
  static auto& loaded = *new std::map<std::pair<HINSTANCE, std::wstring>, HCURSOR>;
  std::lock_guard guard(lock);
  const std::wstring key = IS_INTRESOURCE(name) ? L"#" + std::to_wstring(reinterpret_cast<uintptr_t>(name)) : name;
  // A new key starts with a null handle. If loading fails, it stays null, and the next call tries
  // again.
  HCURSOR& cursor = loaded[{module, key}];
  if (cursor) return cursor;
  if (!module) return cursor = Cursors().Add<HCURSOR>(std::make_shared<QCursor>(ShapeOf(name)));
  const auto pictures = LoadPictures(module, name, true);
  if (pictures.empty()) return nullptr;
  // Only the group's first picture is used. Its hot spot is scaled like its size, so that it stays
  // on the same detail: at a scale of 1.5, a width of 32 becomes 48 and a spot at 10 moves to 15.
  const auto& [image, spot] = pictures.front();
  const QSize size(ToDesktop(image.width()), ToDesktop(image.height()));
  const QPixmap pixels = QPixmap::fromImage(image.scaled(size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
  return cursor = Cursors().Add<HCURSOR>(std::make_shared<QCursor>(pixels, ToDesktop(spot.x()), ToDesktop(spot.y())));
}

// Unlike `LoadCursor`, this makes a new handle at each call. The result is null if no picture can
// be decoded or all are too wide.
HICON LoadIcon(HINSTANCE module, const wchar_t* name) {
  constexpr int kMaxSize = 128;  // the desktop ignores all icons if one is larger
  QIcon icon;
  for (const Picture& picture : LoadPictures(module, name, false))
    if (picture.image.width() <= kMaxSize) icon.addPixmap(QPixmap::fromImage(picture.image));
  return icon.isNull() ? nullptr : Icons().Add<HICON>(std::make_shared<QIcon>(icon));
}

HCURSOR SetCursor(HCURSOR cursor) {
  // The former cursor is returned so that a caller can put it back. A host that is created later
  // asks for `current` in its constructor.
  const HCURSOR former = std::exchange(current, cursor);
  if (former == cursor) return former;
  for (Wnd* wnd : TopLevelWindows())
    if (wnd->host) wnd->host->SetCursor(cursor);
  return former;
}

HCURSOR GetCursor() {
  return current;
}
