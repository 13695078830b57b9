// make_pages TABLES FOLDER: lays out the item pages. Writes into FOLDER their dialogs, dialogs.rc, their tables as C++,
// tables.inc, and their classes: all in classes.inc, those without a source of their own in plain_classes.inc. Fails at
// an unknown word; an unknown class, category or control stops the compiler at the line of the table.

#include <QCoreApplication>
#include <QDir>
#include <QTextStream>
#include <algorithm>
#include <cstdio>

#include "model/morvane/pages/maker/layout.h"
#include "skins/draw/fault.h"
#include "skins/draw/file.h"

namespace pages {
namespace {

constexpr int kPageWidth = 413;  // 620 pixels

QString Quote(QString text) {
  // A resource script writes a quote inside a string as two.
  return "\"" + text.replace("\"", "\"\"") + "\"";
}
QString Wide(const QString& text) {
  return "L\"" + text + "\"";
}

QString PlaceOf(const QRect& place) {
  return QString("%1, %2, %3, %4").arg(place.left()).arg(place.top()).arg(place.width()).arg(place.height());
}

// Turns "101/-/103" into 101, 0, 103, 0, 0, 0. A gap needs its "-": "101//103" loses the empty
// part, and 103 would move to the second place.
std::vector<int> ReadIds(const draw::Row& row) {
  std::vector<int> ids;
  for (const QString& id : row["controls"].split('/', Qt::SkipEmptyParts)) {
    bool isNumber = false;
    ids.push_back(id.toInt(&isNumber));
    if (!isNumber && id != "-") row.Fail("\"" + id + "\" is no control's number");
  }
  // The callers index all six places. Further numbers are cut off.
  ids.resize(6);
  return ids;
}

// The C++ value for "HangupState=2" or "HangupState!=2"; empty for any other text.
QString StateOf(const QString& text) {
  // "HangupState!=2" splits into "HangupState!" and "2". The "!" is cut off again, which gives
  // {&PreviewSwitches::HangupState, 2, true}. Two equals signs make three parts, and so no state.
  const QStringList parts = text.split('=');
  if (parts.size() != 2) return {};
  const bool isOther = parts[0].endsWith('!');
  return QString("{&PreviewSwitches::%1, %2%3}").arg(parts[0].chopped(isOther), parts[1], isOther ? ", true" : "");
}

// What a row has if its words do not say otherwise.
struct Kind {
  QString rowClass;  // empty for a field, which the page's class reads
  QString offer;     // after a click on the value or the button
};
const QMap<QString, Kind> kKinds = {
    {"filler", {"ItemRow", "both"}},
    {"image", {"ItemRow", "picture"}},
    {"color", {"ItemRow", "color"}},
    {"font", {"FontRow", "font"}},
    {"integer", {"", "-"}},
    {"launcherIcons", {"LauncherIconsRow", "picture"}},
    {"screen", {"ScreenRow", "picture"}},
};

// "-" becomes an empty text, which `set` in AddItem leaves out.
QString OfferOf(const QString& word) {
  return word == "-" ? "" : "Offer::" + word;
}

// One page of pages.txt. The constructor reads the page's table and sends each row to the layout,
// for the dialog, and as C++ text to `rows_`, `radios_` or `groups_`. AddDialog, WriteTable and
// GetRecord then hand out the results. GetRecord refers to the lists of WriteTable by name, so
// both texts must reach the same file, the lists first.
class Page {
 public:
  Page(const QString& tables, const draw::Row& about)
      : about_(about), name_(about["class"]), file_(tables + "/" + name_ + ".txt") {
    const QString source = about["source"];
    if (!source.isEmpty() && !QFile::exists(tables + "/../" + source + ".h")) about.Fail("has no source " + source);
    if (!QFile::exists(file_)) return;  // its dialog is in morvane.rc
    for (const draw::Row& row : draw::ReadTable(file_)) Add(row);
  }

  // Pages may share the number of a dialog if their dialogs are equal.
  void AddDialog(QMap<int, QString>& dialogs) {
    if (!QFile::exists(file_)) return;
    // This empties the layout, so a page can make its dialog once.
    const std::vector<Control> controls = layout_.TakeControls();
    const int number = about_.Number("dialog");
    QString text;
    QTextStream out(&text);
    out << "\n"
        << number << " DIALOGEX " << PlaceOf({0, 0, kPageWidth, layout_.GetHeight()}) << "\nSTYLE WS_CHILD\nBEGIN\n";
    for (const Control& control : controls) {
      out << "  CONTROL " << Quote(control.text) << ", " << control.id << ", " << Quote(control.kind) << ", "
          << control.style << ", " << PlaceOf(control.place) << "\n";
    }
    out << "END\n";
    // The first page with a number compares its text with itself and passes. Later ones must match
    // it in full, and the dialog is written once.
    if (dialogs.value(number, text) != text) about_.Fail("another page has a different dialog of this number");
    dialogs[number] = text;
  }

  void WriteTable(QTextStream& out) const {
    // A page without a table still gets its three lists, empty, because its record names them.
    out << "const std::vector<PageRow> k" << name_ << "Rows = {\n" << rows_ << "};\n";
    out << "const std::vector<PageRadio> k" << name_ << "Radios = {\n" << radios_ << "};\n";
    out << "const std::vector<int> k" << name_ << "Groups = {" << groups_ << "};\n";
  }
  QString GetRecord() const {
    QString color = about_["colour"];
    // Makes a format: "c1_2_3" becomes "c%u_%u_%u". The digits 1 to 3 are placeholders wherever
    // they stand, so the text can hold no such digit of its own.
    for (const QChar digit : {'1', '2', '3'}) color.replace(digit, "%u");
    if (!about_["look"].isEmpty() && about_["look"] != "old") about_.Fail("has no such look");
    return QString("{%1, %2, %3, %4, k%5Rows, k%5Radios, k%5Groups, %6},\n")
        .arg(Wide(name_), about_["dialog"], Wide(about_["screen"]), Wide(color), name_,
             about_["look"].isEmpty() ? "false" : "true");
  }

 private:
  void Add(const draw::Row& row) {
    const QString key = row["key"];
    const std::vector<int> ids = ReadIds(row);
    const bool isCaption = std::count(ids.begin() + 1, ids.end(), 0) == static_cast<int>(ids.size()) - 1;
    // The order decides: "edit" wins whatever the key is. Then a row without key, control type and
    // any id after the first opens a group, and a key such as "HangupState=2" makes a radio
    // button. The rest are items, also those with an empty key but with more ids.
    if (row["how"] == "edit") {
      AddEdit(row, ids);
    } else if (key.isEmpty() && row["control"].isEmpty() && isCaption) {
      const int id = NumberOf(ids[0]);
      layout_.AddGroup(row, id);
      groups_ += QString("%1, ").arg(id);
    } else if (const QString state = StateOf(key); !state.isEmpty()) {
      AddRadio(row, ids[0], state);
    } else {
      AddItem(row, ids);
    }
  }

  // Captions and group boxes without a number get one: the page needs it to set their look.
  int NumberOf(int id) { return id ? id : nextNumber_++; }

  // #line gives its number to the line that follows it, so the generated row has to come right
  // after.
  QString MarkLine(const draw::Row& row) const { return QString("#line %1 \"%2\"\n").arg(row.Line()).arg(file_); }

  void AddEdit(const draw::Row& row, const std::vector<int>& ids) {
    layout_.AddEdit(row, ids);
    rows_ += MarkLine(row) + QString("  {.kind = PageRow::text, .caption = %1, .value = %2, .size = %3},\n")
                                 .arg(ids[0])
                                 .arg(ids[1])
                                 .arg(ids[4]);
  }

  void AddRadio(const draw::Row& row, int id, const QString& state) {
    const QStringList how = row["how"].split(' ', Qt::SkipEmptyParts);
    for (const QString& word : how)
      if (word != "start" && word != "hidden") row.Fail("\"" + word + "\" says nothing of a radio button");
    layout_.AddRadio(row, id, how.contains("hidden"));
    radios_ += MarkLine(row) + QString("  {%1, %2, %3, %4},\n")
                                   .arg(id)
                                   .arg(state, how.contains("start") ? "true" : "false", Wide(row["picture"]));
  }

  void AddItem(const draw::Row& row, std::vector<int> ids) {
    // The new number must be in place before the layout and the table row use it, so that both
    // name the same control.
    if (!row["caption"].isEmpty()) ids[0] = NumberOf(ids[0]);
    static const QStringList kFlags = {"alpha", "ownScreen", "navigation"};
    static const QMap<QString, QString> kParts = {{"border", "kBorderColor"}, {"borderToo", "kBothColors"}};
    const QStringList icons = row["key"].split('+');
    const bool isList = icons.size() == 2;
    // No key means a screen. "launcherIcons+5" is a list whose first icon is 5. For other keys the
    // part after the last "_" counts: "menu_bg_color" gives color.
    const QString kind = row["key"].isEmpty() ? "screen" : isList ? icons[0] : row["key"].section('_', -1);
    // Copies, which the words below may change for this row. An unknown kind gives two empty texts
    // here and no failure.
    auto [rowClass, onValue] = kKinds[kind];
    QString onButton = onValue;
    QString state, alsoReset, cut, tick, part, previewed;
    QStringList flags;
    bool hidden = false;
    // The order of the tests matters. "cut:30/40" must be caught before the test for "/", or it
    // would pass for a pair of offers, and "HangupState=2" before the test for a capital letter,
    // or it would pass for a class. If two words set the same thing, such as "border" and
    // "picture/color", the later one wins.
    for (const QString& word : row["how"].split(' ', Qt::SkipEmptyParts)) {
      if (word == "hidden") {
        hidden = true;
      } else if (kFlags.contains(word)) {
        flags += word;
      } else if (kParts.contains(word)) {
        part = "ValuePart::" + kParts[word];
        if (word == "border") onValue = onButton = "color";
      } else if (word.startsWith("preview:")) {
        previewed = word.mid(8);
      } else if (word.startsWith("cut:")) {
        cut = word.mid(4).replace('/', ", ");
        rowClass = "PartsRow";
      } else if (word.startsWith("tick:")) {
        tick = word.mid(5);
        rowClass = "BorderRow";
        // "drop:" has to stand before "tick:" if a row has both: it claims a row of its own, and
        // the tick box goes to the next one, which the item takes below.
        layout_.AddTick(row, tick.toInt());
      } else if (word.startsWith("drop:")) {
        layout_.AddDropButton(row, word.mid(5).toInt());
      } else if (word.startsWith('+')) {
        alsoReset = word.mid(1);
      } else if (word.contains('/')) {
        // With "picture/color" the value offers a picture and the button a colour.
        onValue = word.section('/', 0, 0), onButton = word.section('/', 1);
      } else if (const QString text = StateOf(word); !text.isEmpty()) {
        state = text;
      } else if (word[0].isUpper()) {
        rowClass = word + "Row";
      } else {
        row.Fail("unknown word \"" + word + "\"");
      }
    }
    // Comes after the loop, as `state` and `hidden` may stand anywhere among the words.
    layout_.AddItem(row, ids, state, hidden);

    // Designated initialisers must follow the order in which PageRow declares its fields, so the
    // calls below cannot be moved freely.
    QStringList fields = {".kind = PageRow::" + kind};
    const auto set = [&fields](const char* field, const QString& value) {
      // An empty text or a 0 leaves the field out, and it keeps its default.
      if (!value.isEmpty() && value != "0") fields += QString(".%1 = %2").arg(field, value);
    };
    if (!rowClass.isEmpty()) set("make", "MakeRow<" + rowClass + ">");
    if (!isList && !row["key"].isEmpty()) set("keys", Wide(row["key"]));
    if (!row["category"].isEmpty()) set("category", "ItemCategory::" + row["category"]);
    const char* const controls[] = {"caption", "value", "button", "reset", "size", "list"};
    for (size_t i = 0; i < ids.size(); ++i) set(controls[i], QString::number(ids[i]));
    // `groups_` ends with a separator, so its last part is empty and the one before it is the
    // latest group: "20000, 20001, " gives 20001.
    if (isList) set("group", groups_.section(", ", -2, -2));
    if (!row["picture"].isEmpty()) set("imageId", Wide(row["picture"]));
    // "240*320" gives width 240 and height 320. A size without exactly one "*" remains a text for
    // the dialog.
    if (const QStringList size = row["size"].split('*'); size.size() == 2)
      set("width", size[0]), set("height", size[1]);
    if (!row["control"].isEmpty()) set("controlType", "ControlType::" + row["control"]);
    if (isList) set("firstIcon", icons[1]);
    if (!alsoReset.isEmpty()) set("alsoReset", Wide(alsoReset));
    set("tick", tick);
    if (!cut.isEmpty()) set("cut", "{" + cut + "}");
    set("onValue", OfferOf(onValue));
    set("onButton", OfferOf(onButton));
    set("part", part);
    // Not through `set`, which would drop the 0 of "preview:0".
    if (!previewed.isEmpty()) fields += ".previewed = " + previewed;
    // Goes through kFlags and not through the words found, so that the fields have a fixed order
    // however the table writes them.
    for (const QString& flag : kFlags)
      if (flags.contains(flag)) set(flag.toLatin1(), "true");
    set("state", state);
    rows_ += MarkLine(row) + "  {" + fields.join(", ") + "},\n";
  }

  const draw::Row about_;
  const QString name_, file_;
  Layout layout_;
  QString rows_, radios_, groups_;
  int nextNumber_ = 20000;
};

void Write(const QString& path, const QString& text) {
  draw::WriteFile(path, text.toUtf8());
}

QString ListCategories(const QString& file) {
  QMap<QString, QString> tabs;
  for (const draw::Row& row : draw::ReadTable(file)) {
    const QString screens = row["screens"];
    if (!screens.isEmpty() && screens != "any") row.Fail("unknown word \"" + screens + "\"");
    // QMap sorts the categories by name, but the tabs of one category keep the order of their
    // lines.
    tabs[row["category"]] += QString("#line %1 \"%2\"\n").arg(row.Line()).arg(file) +
                             QString("  {%1, &%2::GetThisClass, %3},\n")
                                 .arg(row.Number("title"))
                                 .arg(row["page"], screens.isEmpty() ? "false" : "true");
  }
  QString all;
  // CATEGORY_PAGE in pages.cpp builds the same name from the class, so a category must be called
  // like its class.
  for (auto category = tabs.cbegin(); category != tabs.cend(); ++category)
    all += "const CategoryTab k" + category.key() + "Tabs[] = {\n" + category.value() + "};\n";
  return all;
}

void MakePages(const QString& tables, const QString& folder) {
  QMap<int, QString> dialogs;
  QString data, list, classes, plain;
  QTextStream dataOut(&data);
  // All pages are made before the first file is written, so a fault in a page's table leaves the
  // folder as it was.
  for (const draw::Row& about : draw::ReadTable(tables + "/pages.txt")) {
    Page page(tables, about);
    page.AddDialog(dialogs);
    page.WriteTable(dataOut);
    list += "    " + page.GetRecord();
    classes +=
        QString("#line %1 \"%2/pages.txt\"\n  &%3::GetThisClass,\n").arg(about.Line()).arg(tables, about["class"]);
    if (about["source"].isEmpty()) plain += QString("ITEM_PAGE(%1)\n").arg(about["class"]);
  }
  QDir().mkpath(folder);
  Write(folder + "/dialogs.rc",
        "// Made from the tables of the item pages.\n#include \"platform/resource/winres.h\"\n" +
            QStringList(dialogs.values()).join(""));
  // Opens no namespace, unlike tables.inc, because pages.cpp includes it inside its own.
  Write(folder + "/classes.inc",
        "// Made from the tables of the item pages.\nconst CRuntimeClass* (*const kPages[])() = {\n" + classes +
            "};\n" + ListCategories(tables + "/categories.txt"));
  Write(folder + "/plain_classes.inc", "// Made from the tables of the item pages.\n" + plain);
  Write(folder + "/tables.inc", "// Made from the tables of the item pages.\nnamespace morvane {\nnamespace {\n\n" +
                                    data + "\nconst PageTable kPageTables[] = {\n" + list +
                                    "};\n\n}  // namespace\n}  // namespace morvane\n");
}

}  // namespace
}  // namespace pages

// A draw::Fault ends here as its text on stderr and exit code 1, so that a build can stop.
int main(int argc, char** argv) try {
  const QCoreApplication application(argc, argv);
  pages::MakePages(application.arguments().at(1), application.arguments().at(2));
  return 0;
} catch (const draw::Fault& fault) {
  std::fprintf(stderr, "%s\n", fault.what());
  return 1;
}
