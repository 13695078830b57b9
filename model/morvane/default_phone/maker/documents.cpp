#include "model/morvane/default_phone/maker/documents.h"

#include <QDir>
#include <QXmlStreamWriter>
#include <algorithm>
#include <functional>
#include <initializer_list>
#include <set>

#include "model/morvane/default_phone/maker/phone_font.h"
#include "skins/draw/file.h"

namespace phone {
namespace {

const QString kModel = "morvane";
const QString kMenuStyle = "desktop";
const QString kControlMap = "ControlMap.xml";

// An XML document in which each call writes an element and closes it.
class Document {
 public:
  struct Attribute {
    QString name, value;
    Attribute(const char* name, const QString& value) : name(name), value(value) {}
    Attribute(const char* name, int value) : name(name), value(QString::number(value)) {}
  };
  using Attributes = std::initializer_list<Attribute>;

  Document() : xml_(&bytes_) {
    xml_.setAutoFormatting(true);
    xml_.setAutoFormattingIndent(2);
    xml_.writeStartDocument();
  }
  const QByteArray& Finish() {
    xml_.writeEndDocument();
    return bytes_;
  }

  // Writes an element; `inner` writes its content.
  template <class Inner>
  void Element(const QString& name, Attributes attributes, Inner inner) {
    xml_.writeStartElement(name);
    for (const Attribute& attribute : attributes) xml_.writeAttribute(attribute.name, attribute.value);
    inner();
    xml_.writeEndElement();
  }
  void Element(const QString& name, Attributes attributes, const QString& text = {}) {
    Element(name, attributes, [&] {
      if (!text.isEmpty()) xml_.writeCharacters(text);
    });
  }

 private:
  QByteArray bytes_;
  QXmlStreamWriter xml_;
};

QString Comma(std::initializer_list<int> numbers) {
  QStringList words;
  for (int number : numbers) words << QString::number(number);
  return words.join(',');
}

QString Hex(QColor colour) {
  return "0x" + colour.name(QColor::HexArgb).mid(1).toUpper();
}

QString PhoneFile(const Resolution& phone) {
  return QString("Phone%1x%2.xml").arg(phone.size.width()).arg(phone.size.height());
}

void WriteResolutions(Document& xml) {
  xml.Element("PHONE", {}, [&] {
    xml.Element("SCREENRESOLUTION", {}, [&] {
      for (const Resolution& phone : kResolutions)
        xml.Element("RESOLUTION", {{"width", phone.size.width()},
                                   {"height", phone.size.height()},
                                   {"drawable_directory", phone.folder},
                                   {"drawable_land_directory", phone.land_folder}});
    });
    for (const Resolution& phone : kResolutions)
      xml.Element("LCDSIZE", {{"width", phone.size.width()}, {"height", phone.size.height()}}, [&] {
        xml.Element("PHONEMODEL", {{"model", kModel},
                                   {"filepath", PhoneFile(phone)},
                                   {"ctrMapFilePath", kControlMap},
                                   {"main_menu_style", kMenuStyle}});
        xml.Element("MENUSTYLE", {}, [&] { xml.Element("STYLE", {{"style", kMenuStyle}, {"description", "桌面"}}); });
      });
  });
}

// Sizes for the menus, bars and fonts that are drawn without pictures.
void WriteConfiguration(Document& xml, const Resolution& phone) {
  // The size of an item's picture, and the margin above and left of it. In lists the text begins after the picture.
  static const struct {
    const char* name;
    int width, height, top, left;
  } kMenus[] = {
      {"List_main_menu", 144, 144, 36, 48},   {"list_sub_menu", 96, 160, 0, 48},
      {"land_main_menu", 200, 160, 120, 150}, {"matrix_main_menu", 208, 160, 126, 48},
      {"matrix_sub_menu", 280, 160, 36, 60},
  };
  static const int kFontSizes[] = {46, 54, 62, 80, 92};

  xml.Element("CONFIGINFO", {}, [&] {
    xml.Element("MENUCONFIG", {}, [&] {
      for (const auto& menu : kMenus)
        xml.Element("MENUTYPE", {{"MENUNAME", menu.name},
                                 {"MENUIMGWIDTH", phone(menu.width)},
                                 {"MENUIMGHEIGHT", phone(menu.height)},
                                 {"TAG_MENUPAGEIMGHEIGHT", phone(32)},
                                 {"TAG_MENUPAGEIMGWIDTH", phone(56)},
                                 {"MENUIMGTOPALIGN", phone(menu.top)},
                                 {"MENUIMGLEFTALIGN", phone(menu.left)}});
    });
    xml.Element("BUTTONCONFIG", {{"LSKWIDTH", phone(360)}, {"RSKWIDTH", phone(360)}, {"MSKWIDTH", phone(360)}});
    xml.Element("TITLEBARCONFIG", {{"IMGWIDTH", phone(72)},
                                   {"STCUTWIDTH", phone(72)},
                                   {"IMGLEFTALIGN", phone(28)},
                                   {"TXTLEFTALIGN", phone(112)}});
    xml.Element(
        "STATUSBARCONFIG",
        {{"IMGWIDTH", phone(64)}, {"IMGHEIGHT", phone(48)}, {"IMGLEFTALIGN", phone(24)}, {"IMGSPACING", phone(8)}});
    xml.Element("IMAGEDELTACONFIG", {{"DELTAWIDTH", 0}});
    // These heights are for the whole bar.
    xml.Element("SCROLLBARCONFIG",
                {{"WIDTH", phone(24)}, {"BUTTON_HEIGHT", phone(900)}, {"BUTTON_HEIGHT_SMALL", phone(600)}});
  });
  xml.Element("FONTINFO", {}, [&] {
    int name = 0;
    for (int size : kFontSizes) xml.Element("FONT", {{"NAME", name++}, {"TYPE", "Arial"}, {"SIZE", phone(size)}});
  });
}

void WriteImage(Document& xml, const Resolution& phone, const Picture& picture, const QRect& place, int style) {
  const QRect rect = phone(place);
  xml.Element("IMAGE", {{"path", PathOf(picture, phone)},
                        {"imageid", picture.id},
                        {"width", rect.width()},
                        {"height", rect.height()},
                        {"nX", rect.x()},
                        {"nY", rect.y()},
                        {"style", style},
                        {"maxsize", picture.IsThemed() ? picture.largest * 1024 : -1}});
}

void WriteText(Document& xml, const Resolution& phone, const Text& text) {
  const int size = phone(text.size);
  QRect rect = phone(text.rect);
  if (text.edge != Text::Edge::kNone) rect.setWidth(TextWidth(text.words, size));
  if (text.edge == Text::Edge::kRight) rect.translate(-rect.width(), 0);
  xml.Element("STRING", {{"id", ""},
                         {"value", text.words},
                         {"source", "constant"},
                         {"color", text.colour},
                         {"rect", Comma({rect.y(), rect.x(), rect.width(), rect.height()})},
                         {"size", size}});
}

// The phone draws the pictures of a control set first, then its controls, then its texts. Where the screen needs
// another order, a new set begins.
void WriteScreen(Document& xml, const Phone& all, const Resolution& phone, const Screen& screen) {
  enum Layer { kPictures, kControls, kTexts };
  struct Piece {
    Layer layer;
    std::function<void()> write;
  };
  std::vector<Piece> pieces;

  const auto second_state = [&](const Place& place) -> const Picture* {
    for (const Picture& picture : all.pictures)
      for (const Place& other : picture.places)
        if (other.pointed && other.screen == place.screen && other.rect.topLeft() == place.rect.topLeft())
          return &picture;
    return nullptr;
  };
  for (const Picture& picture : all.pictures)
    for (const Place& place : picture.places) {
      if (place.screen != screen.name || place.pointed) continue;
      const Picture* second = second_state(place);
      if (!second) {
        pieces.push_back({kPictures, [&] { WriteImage(xml, phone, picture, place.rect, 1); }});
        continue;
      }
      pieces.push_back({kControls, [&, second] {
                          xml.Element("CONTROL", {{"NAME", "PRESSED_HEIGHT"}, {"style", 0}}, [&] {
                            WriteImage(xml, phone, picture, place.rect, 2);
                            WriteImage(xml, phone, *second, place.rect, 3);
                          });
                        }});
    }
  for (const Text& text : all.texts)
    if (text.screen == screen.name) pieces.push_back({kTexts, [&] { WriteText(xml, phone, text); }});

  xml.Element("SCREEN", {{"SCRID", screen.id}}, [&] {
    for (auto piece = pieces.begin(); piece != pieces.end();)
      xml.Element("CONTROLSET", {{"NAME", "COMMON_CONTROL_SET"}}, [&] {
        Layer layer = kPictures;
        for (; piece != pieces.end() && piece->layer >= layer; ++piece) {
          layer = piece->layer;
          piece->write();
        }
      });
  });
}

void WritePhone(Document& xml, const Phone& all, const Resolution& phone) {
  xml.Element("LCDSIZE", {{"width", phone.size.width()}, {"height", phone.size.height()}}, [&] {
    xml.Element("PHONEMODEL", {{"model", kModel}}, [&] {
      for (const Screen& screen : all.screens) WriteScreen(xml, all, phone, screen);
      WriteConfiguration(xml, phone);
    });
  });
}

void WriteControl(Document& xml, const QString& id, const QString& module, const QString& file, bool isVertical) {
  xml.Element("control",
              {{"controlName", id},
               {"imageID", id},
               {"moduleName", module},
               {"name", file},
               {"screenType", isVertical ? "Vertical" : ""}},
              [&] { xml.Element("Path", {}, module.isEmpty() ? "theme\\" : "theme\\" + module + "\\"); });
}

const QString kColourFile = "colors.xml";

void WriteControlMap(Document& xml, const Phone& all) {
  xml.Element("Root", {}, [&] {
    xml.Element("image", {}, [&] {
      for (const Picture& picture : all.pictures)
        if (picture.IsThemed()) WriteControl(xml, picture.id, picture.module, picture.file, !picture.module.isEmpty());
    });
    xml.Element("color", {}, [&] {
      for (const Colour& colour : all.colours) WriteControl(xml, colour.key, colour.module, kColourFile, false);
    });
  });
}

// Writes all colours, or those of one module.
void WriteColours(Document& xml, const Phone& all, const QString& module = {}) {
  xml.Element("resources", {}, [&] {
    for (const Colour& colour : all.colours)
      if (module.isEmpty() || colour.module == module) xml.Element("color", {{"name", colour.key}}, Hex(colour.colour));
  });
}

void WriteThemeInfo(Document& xml) {
  xml.Element("ZoltSmartPhoneThemeInfo", {}, [&] {
    for (const char* name : {"Author", "Summary", "LastModifyTime", "EditorVersion", "UUID", "resolutionInfo",
                             "packageInfo", "VersionCode", "PackageName"})
      xml.Element(name, {});
  });
}

QString IdOf(const Phone& all, const QString& screen) {
  return std::find_if(all.screens.begin(), all.screens.end(), [&](const Screen& s) { return s.name == screen; })->id;
}

// The screen on which a cell shows its item: the one of its category if it has the item, else the item's first screen.
QString ShownOn(const Phone& all, const Module& module, const QStringList& screens) {
  return IdOf(all, screens.isEmpty() || screens.contains(module.screen) ? module.screen : screens.first());
}

void WriteModule(Document& xml, const Phone& all, const Module& module) {
  std::vector<Cell> written;
  const auto is_new = [&](const Cell& cell) {
    if (cell.module != module.name || std::find(written.begin(), written.end(), cell) != written.end()) return false;
    written.push_back(cell);
    return true;
  };
  for (const Picture& first : all.pictures) {
    if (!is_new(first.cell)) continue;
    QStringList ids;
    for (const Picture& picture : all.pictures)
      if (picture.cell == first.cell) ids << picture.id;
    QStringList screens;
    for (const Place& place : first.places) screens << place.screen;
    xml.Element("EditCtrlWnd", {{"name", first.cell.name},
                                {"style", "image"},
                                {"id", ids.join(';')},
                                {"scrId", ShownOn(all, module, screens)},
                                {"imgFormat", first.file.section('.', 1)},
                                {"imgMaxSize", first.largest * 1024}});
  }
  for (const Colour& first : all.colours) {
    if (!is_new(first.cell)) continue;
    QStringList keys;
    for (const Colour& colour : all.colours)
      if (colour.cell == first.cell) keys << colour.key;
    QStringList screens;
    for (const Text& text : all.texts)
      if (text.colour == first.key) screens << text.screen;
    xml.Element("EditCtrlWnd", {{"name", first.cell.name},
                                {"style", "color"},
                                {"id", keys.join(';')},
                                {"scrId", ShownOn(all, module, screens)}});
  }
}

// The table has the modules in the order of the editor: by sheet, then by category.
void WriteEditor(Document& xml, const Phone& all) {
  auto module = all.modules.begin();
  const auto end = all.modules.end();
  xml.Element("ThemeEditWnd", {}, [&] {
    while (module != end)
      xml.Element("TabSheetWnd", {{"name", module->sheet}}, [&, sheet = module->sheet] {
        while (module != end && module->sheet == sheet)
          xml.Element("CategoryWnd", {{"name", module->category}, {"scrId", IdOf(all, module->screen)}},
                      [&, category = module->category] {
                        for (; module != end && module->sheet == sheet && module->category == category; ++module) {
                          if (module->name.isEmpty()) continue;
                          xml.Element("EditModuleWnd",
                                      {{"name", module->name}, {"Necessity", module->needed ? "1" : "0"}},
                                      [&] { WriteModule(xml, all, *module); });
                        }
                      });
      });
  });
}

}  // namespace

void WriteDocuments(const Phone& phone, const QString& folder) {
  const QString data = folder + "/DataFiles/";
  QDir().mkpath(data);
  const auto write = [](const QString& path, auto content) {
    Document xml;
    content(xml);
    draw::WriteFile(path, xml.Finish());
  };
  write(data + "ScreenXML.txt", [](Document& xml) { WriteResolutions(xml); });
  for (const Resolution& one : kResolutions)
    write(data + PhoneFile(one), [&](Document& xml) { WritePhone(xml, phone, one); });
  write(data + "colors.xml", [&](Document& xml) { WriteColours(xml, phone); });
  write(data + "ThemeInfo.xml", [](Document& xml) { WriteThemeInfo(xml); });
  write(data + "ThemeEditWndInfo.xml", [&](Document& xml) { WriteEditor(xml, phone); });
  std::set<QString> modules;
  for (const Colour& colour : phone.colours) modules.insert(colour.module);
  for (const QString& module : modules) {
    const QString assets = folder + "/UTFiles/theme/" + module + "/assets/";
    QDir().mkpath(assets);
    write(assets + kColourFile, [&](Document& xml) { WriteColours(xml, phone, module); });
  }
  write(data + kControlMap, [&](Document& xml) { WriteControlMap(xml, phone); });  // the last: see CMakeLists.txt
}

}  // namespace phone
