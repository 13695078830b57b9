// show_phone PHONE FOLDER: draws what the finished documents below PHONE say into FOLDER, by the rules of the editor's
// phone: each screen at both sizes and at the size of the editor's preview, and a sheet of all pictures.

#include <QDir>
#include <QGuiApplication>
#include <QImage>
#include <QPainter>
#include <cmath>
#include <cstdio>
#include <pugixml.hpp>

#include "model/morvane/theme/maker/phone_font.h"

namespace {

// Set once by `main`, before anything is loaded. Pictures are read from its UTFiles, documents
// from its DataFiles.
QString folder;  // the module's Resource/VQT

QString Attribute(pugi::xml_node node, const char* name) {
  return QString::fromUtf8(node.attribute(name).value());
}

// The documents write paths with backslashes, which are turned here for Qt. A file that cannot be
// read gives a null image.
QImage Load(const QString& path) {
  return QImage(folder + "/UTFiles/" + QString(path).replace('\\', '/'));
}

// Pieces between the divisions of a compiled nine-patch: fixed ones keep their length, the others share what is left.
std::vector<QPoint> Cuts(const QByteArray& chunk, int first, int count, int length, int target) {
  // In each point, x is an offset in the source picture and y is the matching offset in the
  // target.
  std::vector<QPoint> cuts{{0, 0}};
  int growing = 0;
  // A division takes four bytes, of which only the last is read, so it must lie below 256. The
  // index `count` stands for the end of the picture.
  const auto division = [&](int i) { return i < count ? uchar(chunk[first + i * 4 + 3]) : length; };
  // The divisions come in pairs, the start and end of a growing piece; this adds up the lengths of
  // those pieces.
  for (int i = 0; i < count; i += 2) growing += division(i + 1) - division(i);
  for (int i = 0; i <= count; ++i) {
    const int piece = division(i) - cuts.back().x();
    // Pieces with an odd index grow. With length 30, divisions 10 and 20 and target 50, the fixed
    // pieces keep 10 each and the middle one gets (50 - 30 + 10) * 10 / 10 = 30, so the target
    // offsets are 0, 10, 40 and 50.
    const int shown = i % 2 ? (target - length + growing) * piece / growing : piece;
    cuts.push_back(cuts.back() + QPoint(piece, shown));
  }
  // The integer division above can lose some pixels; the last piece takes them up, so that the
  // picture fills its place. Without divisions, this stretches the single piece.
  cuts.back().setY(target);
  return cuts;
}

void DrawPicture(QPainter& painter, pugi::xml_node node) {
  const QString path = Attribute(node, "path");
  const QImage image = Load(path);
  // A missing picture is only reported. Drawing goes on and leaves a gap in the screen.
  if (image.isNull()) std::printf("missing: %s\n", qPrintable(path));
  const QRect place(node.attribute("nX").as_int(), node.attribute("nY").as_int(), node.attribute("width").as_int(),
                    node.attribute("height").as_int());
  if (!path.endsWith(".9.png")) return painter.drawImage(place, image);

  QFile file(folder + "/UTFiles/" + QString(path).replace('\\', '/'));
  if (!file.open(QIODevice::ReadOnly)) return;
  // Skips the PNG signature (8 bytes), the IHDR chunk (25) and the length and type of the next
  // chunk (8), 41 in all. The nine-patch chunk must therefore directly follow IHDR.
  const QByteArray chunk = file.readAll().mid(41, 1024);
  // Bytes 1 and 2 hold the numbers of column and row divisions. The columns start at byte 32, and
  // the rows follow after four bytes for each column division.
  const auto columns = Cuts(chunk, 32, chunk[1], image.width(), place.width());
  const auto rows = Cuts(chunk, 32 + chunk[1] * 4, chunk[2], image.height(), place.height());
  for (size_t r = 1; r < rows.size(); ++r)
    for (size_t c = 1; c < columns.size(); ++c) {
      // The corners of a QRect belong to it, hence the - 1: without it, neighbouring pieces would
      // overlap by a pixel.
      const QRect from(QPoint(columns[c - 1].x(), rows[r - 1].x()), QPoint(columns[c].x() - 1, rows[r].x() - 1));
      const QRect to(QPoint(columns[c - 1].y(), rows[r - 1].y()), QPoint(columns[c].y() - 1, rows[r].y() - 1));
      painter.drawImage(to.translated(place.topLeft()), image.copy(from));
    }
}

void DrawText(QPainter& painter, pugi::xml_node node, pugi::xml_node colours) {
  const QStringList rect = Attribute(node, "rect").split(',');
  // The attribute gives top before left: "10,20,300,40" is x 20, y 10, width 300, height 40.
  const QRect place(rect[1].toInt(), rect[0].toInt(), rect[2].toInt(), rect[3].toInt());
  const int size = node.attribute("size").as_int();
  const QString words = Attribute(node, "value");
  const auto colour = colours.find_child_by_attribute("name", node.attribute("color").value());
  painter.setFont(phone::PhoneFont(size));
  // "0xff102030" becomes "#ff102030", which QColor reads with alpha first.
  painter.setPen(QColor("#" + QString(colour.child_value()).mid(2)));
  // Text wider than its place gets a `left` outside it; the clipping cuts off both ends evenly.
  painter.setClipRect(place);
  const int left = place.x() + (place.width() - QFontMetrics(painter.font()).horizontalAdvance(words)) / 2;
  const int top = place.y() + (place.height() - size) / 2;
  // `drawText` wants the baseline, not the top, so a share of the size is added: 32 for size 40.
  painter.drawText(QPoint(left, top + int(std::lround(size * 0.905 / 1.117))), words);
  painter.setClipping(false);
}

QImage DrawScreen(pugi::xml_node screen, QSize size, pugi::xml_node colours) {
  QImage canvas(size, QImage::Format_RGB32);
  canvas.fill(Qt::white);
  QPainter painter(&canvas);
  painter.setRenderHint(QPainter::SmoothPixmapTransform);
  // Later sets cover earlier ones. Within a set, pictures come first, then the pictures of
  // controls, then texts, whatever their order in the document.
  for (auto set : screen.children("CONTROLSET")) {
    for (auto image : set.children("IMAGE")) DrawPicture(painter, image);
    for (auto control : set.children("CONTROL")) DrawPicture(painter, control.child("IMAGE"));
    for (auto text : set.children("STRING")) DrawText(painter, text, colours);
  }
  return canvas;
}

// All pictures of one phone with id, file and size.
QImage DrawSheet(pugi::xml_node phone) {
  constexpr int kCell = 220, kColumns = 10;
  std::vector<pugi::xml_node> images;
  for (auto found : phone.select_nodes("//IMAGE")) {
    const auto is_same = [&](pugi::xml_node other) {
      return Attribute(other, "imageid") == Attribute(found.node(), "imageid");
    };
    // Only the first picture with an id is kept. Pictures without an id count as equal, so at most
    // one of them is shown.
    if (std::none_of(images.begin(), images.end(), is_same)) images.push_back(found.node());
  }
  // Rounds the number of rows up: 21 pictures need (21 + 9) / 10 = 3 rows.
  QImage sheet(kCell * kColumns, kCell * int((images.size() + kColumns - 1) / kColumns), QImage::Format_RGB32);
  sheet.fill(QColor("#8088a8"));
  QPainter painter(&sheet);
  painter.setPen(Qt::white);
  QFont font("Noto Sans CJK SC");
  font.setPixelSize(12);
  painter.setFont(font);
  for (size_t i = 0; i < images.size(); ++i) {
    const QRect cell(int(i) % kColumns * kCell, int(i) / kColumns * kCell, kCell, kCell);
    const QString path = Attribute(images[i], "path");
    const QImage image = Load(path);
    // Shrinks a picture to fit 200 x 150 but does not enlarge it: 1080 x 1920 becomes 84 x 150,
    // while 50 x 50 stays as it is.
    const QSize shown = image.size().boundedTo(image.size().scaled(kCell - 20, 150, Qt::KeepAspectRatio));
    QRect place({0, 0}, shown);
    // Moved up from the middle to leave room for the caption at the bottom of the cell.
    place.moveCenter(cell.center() - QPoint(0, 26));
    painter.drawImage(place, image.scaled(shown, Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
    const QString size = QString("%1 x %2").arg(image.width()).arg(image.height());
    // Ids and file names may have no spaces to break at, so lines may wrap anywhere.
    painter.drawText(cell.adjusted(4, 0, -4, -4), Qt::AlignBottom | Qt::AlignHCenter | Qt::TextWrapAnywhere,
                     Attribute(images[i], "imageid") + "\n" + path.section('\\', -1) + "\n" + size);
  }
  return sheet;
}

}  // namespace

int main(int argc, char** argv) {
  // Must precede the application object, which chooses its platform when it is constructed. With
  // "offscreen" no display is needed.
  qputenv("QT_QPA_PLATFORM", "offscreen");
  QGuiApplication application(argc, argv);
  folder = application.arguments().at(1);
  const QString target = application.arguments().at(2);
  QDir().mkpath(target);

  pugi::xml_document colours, phones;
  const auto data = [](const char* name) { return (folder + "/DataFiles/" + name).toStdString(); };
  colours.load_file(data("colors.xml").c_str());
  phones.load_file(data("ScreenXML.txt").c_str());
  // The list of phones only names a document for each phone; the size and the screens come from
  // that document.
  for (auto model : phones.select_nodes("//PHONEMODEL")) {
    pugi::xml_document document;
    document.load_file(data(model.node().attribute("filepath").value()).c_str());
    const auto lcd = document.child("LCDSIZE");
    const QSize size(lcd.attribute("width").as_int(), lcd.attribute("height").as_int());
    // The width starts each file name, so phones must differ in width to keep their pictures
    // apart.
    const QString name = target + "/" + QString::number(size.width()) + "-";
    DrawSheet(document).save(name + "pictures.png");
    for (auto screen : lcd.child("PHONEMODEL").children("SCREEN")) {
      const QImage image = DrawScreen(screen, size, colours.child("resources"));
      // Drops the first two parts and the last part of the id: "A_B_MAIN_MENU_C" becomes
      // "main_menu".
      const QString id = Attribute(screen, "SCRID").section('_', 2, -2).toLower();
      image.save(name + id + ".png", "PNG", 90);
      image.scaled(243, 432, Qt::IgnoreAspectRatio, Qt::SmoothTransformation).save(name + id + "-small.png");
    }
  }
}
