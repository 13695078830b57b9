#include "model/morvane/default_phone/maker/phone.h"

#include <QRegularExpression>
#include <QSet>
#include <algorithm>

#include "skins/draw/fault.h"
#include "skins/draw/palette.h"
#include "skins/draw/table.h"

namespace phone {
namespace {

std::vector<int> Numbers(const draw::Row& row, const QString& text) {
  std::vector<int> numbers;
  for (const QString& word : text.split(',')) {
    bool good = false;
    numbers.push_back(word.toInt(&good));
    if (!good || numbers.back() % 2) row.Fail(QString("\"%1\" should be even numbers").arg(text));
  }
  return numbers;
}

class Reader {
 public:
  Reader(const QString& folder, Phone& phone) : folder_(folder), phone_(phone), palette_(folder + "/palette.txt") {}

  void Read() {
    for (const auto& row : Table("screens")) phone_.screens.push_back({row["name"], row["id"]});
    for (const auto& row : Table("cells")) {
      CheckScreen(row, row["screen"]);
      phone_.modules.push_back({row["sheet"], row["category"], row["screen"], row["module"], row["needed"] == "yes"});
    }
    for (const auto& row : Table("colours")) {
      CheckNew(row, row["key"]);
      phone_.colours.push_back({row["key"], palette_[row["colour"]], row["module"], ReadCell(row)});
    }
    for (const auto& row : Table("pictures")) phone_.pictures.push_back(ReadPicture(row));
    for (const auto& row : Table("texts")) ReadText(row);
  }

 private:
  std::vector<draw::Row> Table(const QString& name) const { return draw::ReadTable(folder_ + "/" + name + ".txt"); }

  void CheckScreen(const draw::Row& row, const QString& name) const {
    const auto& all = phone_.screens;
    if (std::none_of(all.begin(), all.end(), [&](const Screen& screen) { return screen.name == name; }))
      row.Fail("there is no screen " + name);
  }

  void CheckNew(const draw::Row& row, const QString& id) {
    static const QRegularExpression name("^[A-Za-z_][A-Za-z0-9_]*$");
    if (!name.match(id).hasMatch()) row.Fail(id + " cannot be the name of an XML element");
    if (ids_.contains(id)) row.Fail(id + " is there already");
    ids_.insert(id);
  }

  Cell ReadCell(const draw::Row& row) const {
    const QString text = row["cell"];
    if (text.isEmpty()) return {};
    const Cell cell{text.section('/', 0, 0), text.section('/', 1)};
    const auto& all = phone_.modules;
    if (std::none_of(all.begin(), all.end(), [&](const Module& module) { return module.name == cell.module; }))
      row.Fail("the editor has no module " + cell.module);
    return cell;
  }

  // "desktop 84,1648 apps 84,1566,72,72*"
  std::vector<Place> ReadPlaces(const draw::Row& row, QSize size) const {
    std::vector<Place> places;
    QStringList screens;
    for (QString word : row["places"].split(' ', Qt::SkipEmptyParts)) {
      if (word[0].isLetter()) {
        screens = ScreensNamed(row, word);
        continue;
      }
      const bool pointed = word.endsWith('*');
      if (pointed) word.chop(1);
      const std::vector<int> numbers = Numbers(row, word);
      if (numbers.size() != 2 && numbers.size() != 4) row.Fail(word + " should be left,top or left,top,width,height");
      if (numbers.size() == 4) size = {numbers[2], numbers[3]};
      for (const QString& screen : screens) places.push_back({screen, {{numbers[0], numbers[1]}, size}, pointed});
    }
    if (places.empty()) row.Fail("stands on no screen");
    return places;
  }

  QStringList ScreensNamed(const draw::Row& row, const QString& name) const {
    QStringList names{name};
    if (name == "every") {
      names.clear();
      for (const Screen& screen : phone_.screens) names << screen.name;
    } else {
      CheckScreen(row, name);
    }
    return names;
  }

  // "76-84,104-136": columns, then rows, each from the first to the one after the last.
  CRect ReadArea(const draw::Row& row, const QString& column) const {
    const std::vector<int> numbers = Numbers(row, row[column].replace('-', ','));
    if (numbers.size() != 4) row.Fail(column + " should look like 76-84,104-136");
    return {numbers[0], numbers[2], numbers[1], numbers[3]};
  }

  Picture ReadPicture(const draw::Row& row) {
    Picture picture;
    picture.id = row["id"];
    CheckNew(row, picture.id);
    if (!picture.id.endsWith("_id")) row.Fail("the id of a picture ends with \"_id\"");
    const QString path = row["file"];
    picture.module = path.section('/', 0, -2);
    picture.file = path.section('/', -1);
    if (files_.contains(path)) row.Fail(path + " is there already");
    files_.insert(path);

    const QString size = row["size"];
    picture.single = size.startsWith('=');
    const std::vector<int> numbers = Numbers(row, size.mid(picture.single).replace('x', ','));
    if (numbers.size() != 2) row.Fail("the size should look like 144x144");
    picture.size = {numbers[0], numbers[1]};

    picture.cell = ReadCell(row);
    if (picture.IsThemed()) picture.largest = row.Number("largest");
    picture.places = ReadPlaces(row, picture.size);
    if (picture.IsNinePatch()) {
      picture.grows = ReadArea(row, "grows");
      picture.text = ReadArea(row, "content");
    }
    return picture;
  }

  void ReadText(const draw::Row& row) {
    QString place = row["place"];
    Text::Edge edge = Text::Edge::kNone;
    if (place.startsWith("left ")) edge = Text::Edge::kLeft;
    if (place.startsWith("right ")) edge = Text::Edge::kRight;
    std::vector<int> numbers = Numbers(row, place.section(' ', -1));
    const int size = row.Number("size");
    if (edge != Text::Edge::kNone) numbers.insert(numbers.end(), {0, size + 4});
    if (numbers.size() != 4) row.Fail("a place is left,top,width,height, or an edge and two numbers");

    const auto& colours = phone_.colours;
    const auto is_mine = [&](const Colour& colour) { return colour.key == row["colour"]; };
    if (std::none_of(colours.begin(), colours.end(), is_mine)) row.Fail("there is no colour " + row["colour"]);
    for (const QString& screen : ScreensNamed(row, row["screen"]))
      phone_.texts.push_back(
          {screen, {numbers[0], numbers[1], numbers[2], numbers[3]}, edge, size, row["colour"], row["text"]});
  }

  const QString folder_;
  Phone& phone_;
  const draw::Palette palette_;
  QSet<QString> ids_{"deviceinfo", "devicetheme", "resolutionInfo"};  // a package has elements of these names
  QSet<QString> files_;
};

}  // namespace

const Resolution kResolutions[2] = {
    {{1080, 1920}, "drawable-xxhdpi", "drawable-land-xxhdpi", 1},
    {{540, 960}, "drawable-hdpi", "drawable-land-hdpi", 2},
};

Phone::Phone(const QString& folder) {
  Reader(folder, *this).Read();
}

QString PathOf(const Picture& picture, const Resolution& resolution) {
  if (!picture.IsThemed()) return "content\\" + resolution.folder + "\\" + picture.file;
  if (picture.module.isEmpty()) return "theme\\" + picture.file;
  return "theme\\" + picture.module + "\\res\\" + resolution.folder + "\\" + picture.file;
}

}  // namespace phone
