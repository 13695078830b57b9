/*
 * Renders the phone's SVG drawings at both resolutions, encodes them as PNG, adds the compiled
 * marks to nine-patches and writes the files below the given folder. Files are written one by one,
 * so those finished before a Fault stay on disk. A second entry point renders the style pictures
 * as JPG.
 */
#include "model/morvane/default_phone/maker/pictures.h"

#include <QDir>
#include <QFileInfo>

#include "platform/picture/nine_patch.h"
#include "skins/draw/drawing.h"
#include "skins/draw/fault.h"
#include "skins/draw/file.h"
#include "skins/draw/picture.h"

namespace phone {
namespace {

CRect Scaled(const CRect& area, const Resolution& phone) {
  return {phone(area.left), phone(area.top), phone(area.right), phone(area.bottom)};
}

// Adds the marks of a nine-patch: they are drawn around the picture and compiled, as for a designer's picture.
void InsertMarks(std::string& png, const QImage& inner, const Picture& picture, const Resolution& phone) {
  // The framed copy serves just to compute the chunk. The PNG itself keeps the size of the inner
  // picture.
  const SharedPixels framed =
      AddNinePatchFrame(draw::ToPixels(inner), Scaled(picture.grows, phone), Scaled(picture.text, phone));
  const auto chunk = MakeNinePatchChunk(*framed);
  if (!chunk) throw draw::Fault(picture.file + ": its marks make no nine-patch");
  InsertNinePatchChunk(png, *chunk);
}

bool IsOpaque(const QImage& image) {
  for (int y = 0; y < image.height(); ++y)
    for (int x = 0; x < image.width(); ++x)
      if (qAlpha(image.pixel(x, y)) != 255) return false;
  return true;
}

std::string Png(const QImage& image, bool with_alpha) {
  return draw::Encode(with_alpha ? image : image.convertToFormat(QImage::Format_RGB888), "PNG").toStdString();
}

}  // namespace

void WritePictures(const Phone& phone, const QString& drawings, const QString& folder) {
  const draw::Palette palette(drawings + "/../palette.txt");
  for (const Picture& picture : phone.pictures) {
    const draw::Drawing drawing(drawings + "/" + picture.Drawing(), palette);
    for (const Resolution& one : kResolutions) {
      const QImage image = drawing.Render(picture.single ? picture.size : one(picture.size));
      // A nine-patch keeps its alpha channel even if opaque; other opaque pictures are stored as
      // RGB.
      std::string png = Png(image, picture.IsNinePatch() || !IsOpaque(image));
      if (picture.IsNinePatch()) InsertMarks(png, image, picture, one);
      // Checked after the marks are in, so their bytes count too. With a largest of 20, 20480
      // bytes pass and 20481 do not.
      if (picture.IsThemed() && png.size() > size_t(picture.largest) * 1024)
        throw draw::Fault(picture.file + ": is larger than a designer's may be");

      // Outside Windows a backslash would be part of the file's name, and no folders would be
      // made.
      const QString path = folder + "/" + PathOf(picture, one).replace('\\', '/');
      QDir().mkpath(QFileInfo(path).path());
      draw::WriteFile(path, QByteArray::fromStdString(png));
    }
  }
}

void WriteStylePictures(const QString& drawings, const QString& folder) {
  const draw::Palette palette(drawings + "/../palette.txt");
  QDir().mkpath(folder);
  // "Ravik" reads style_ravik.svg but writes Ravik.jpg.
  for (const QString style : {"desktop", "Ravik"}) {
    const draw::Drawing drawing(drawings + "/style_" + style.toLower() + ".svg", palette);
    draw::WriteFile(folder + "/" + style + ".jpg", draw::Encode(drawing.Render(), "JPG", 95));
  }
}

}  // namespace phone
