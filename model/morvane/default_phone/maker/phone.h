#pragma once

#include <QColor>
#include <QRect>
#include <QString>
#include <vector>

#include "platform/base/geometry.h"

// The default phone as its tables say it. Numbers are for 1080 x 1920, the larger of the two phones.
namespace phone {

struct Screen {
  QString name;  // in the tables
  QString id;    // in the phone's documents
};

// A group of cells in the editor.
struct Module {
  QString sheet, category;
  QString screen;  // that the category shows
  QString name;    // empty: the program makes this page by itself
  bool needed;     // has to be changed before a theme is complete
};

// Where a designer changes something; without a name nowhere.
struct Cell {
  QString module, name;
  bool operator==(const Cell&) const = default;
};

struct Place {
  QString screen;
  QRect rect;
  bool pointed;  // a second state, seen while its cell is pointed at
};

struct Picture {
  QString id;
  QString module, file;  // the phone's module; none for icon_launch.png
  QSize size;
  bool single;  // one picture serves both phones
  Cell cell;
  int largest = 0;  // of a designer's file, in KB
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
  enum class Edge { kNone, kLeft, kRight };  // a text that keeps an edge gets a place as wide as itself

  QString screen;
  QRect rect;
  Edge edge;
  int size;  // height of the letters' cell
  QString colour, words;
};

struct Phone {
  explicit Phone(const QString& folder);  // a Fault names what is wrong in the tables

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
  int divisor;                  // of the numbers in the tables: all of them, or half

  int operator()(int number) const { return number / divisor; }
  QSize operator()(QSize whole) const { return whole / divisor; }
  QRect operator()(QRect whole) const { return {whole.topLeft() / divisor, whole.size() / divisor}; }
};

extern const Resolution kResolutions[2];

// Below the folder UTFiles, as the documents write it.
QString PathOf(const Picture& picture, const Resolution& resolution);

}  // namespace phone
