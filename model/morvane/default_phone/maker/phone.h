#pragma once

#include <QColor>
#include <QRect>
#include <QString>
#include <vector>

#include "platform/base/geometry.h"

// The default phone, read from its tables. Numbers are for 1080 x 1920, the larger of the two phones.
namespace phone {

struct Screen {
  QString name;  // in the tables
  QString id;    // in the phone's documents
};

// A group of cells in the editor.
struct Module {
  QString sheet, category;
  QString screen;  // the screen that the category shows
  QString name;    // empty: the program has this page built in
  bool needed;     // must be changed before a theme is complete
};

// The editor's cell that changes an item; empty if none does.
struct Cell {
  QString module, name;
  bool operator==(const Cell&) const = default;
};

struct Place {
  QString screen;
  QRect rect;
  bool pointed;  // a second state, shown while the mouse is over its cell
};

struct Picture {
  QString id;
  QString module, file;  // the phone's module; empty for icon_launch.png
  QSize size;
  bool single;  // both phones use the same picture
  Cell cell;
  int largest = 0;  // the most that a designer's file may have, in KB
  std::vector<Place> places;
  CRect grows, text;  // of a nine-patch

  bool IsNinePatch() const { return file.endsWith(".9.png"); }
  bool IsThemed() const { return module != "content"; }
  QString Drawing() const { return id.chopped(3) + ".svg"; }  // without "_id"
};

struct Colour {
  QString key;
  QColor colour;
  QString module;
  Cell cell;
};

struct Text {
  enum class Edge { kNone, kLeft, kRight };  // a text at one edge gets a place as wide as itself

  QString screen;
  QRect rect;
  Edge edge;
  int size;  // height of a character's cell
  QString colour, words;
};

struct Phone {
  explicit Phone(const QString& folder);  // throws a Fault that describes an error in the tables

  std::vector<Screen> screens;
  std::vector<Module> modules;
  std::vector<Colour> colours;
  std::vector<Picture> pictures;  // from the back to the front
  std::vector<Text> texts;
};

// One of the two phones.
struct Resolution {
  QSize size;
  QString folder, land_folder;  // of its pictures, in each module
  int divisor;                  // 1 or 2: the tables' numbers are divided by it

  int operator()(int number) const { return number / divisor; }
  QSize operator()(QSize whole) const { return whole / divisor; }
  QRect operator()(QRect whole) const { return {whole.topLeft() / divisor, whole.size() / divisor}; }
};

extern const Resolution kResolutions[2];

// The path below the folder UTFiles, as the documents write it.
QString PathOf(const Picture& picture, const Resolution& resolution);

}  // namespace phone
