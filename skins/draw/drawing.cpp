/*
 * Translates a drawing to plain SVG once, in the constructor, and then paints that result as often
 * as asked. The text gets its colours and values before it is parsed; then the XML is copied token
 * by token, while icons become paths, and shadows and inner drawings become embedded PNG images.
 * Texts are put aside in a list, and Paint draws them with QPainter after the SVG. The size from
 * <svg> must be known before the first shadow, and Paint divides by it. An inner drawing goes
 * through the same class while the outer one is still being translated.
 */
#include "skins/draw/drawing.h"

#include <QBuffer>
#include <QFile>
#include <QFileInfo>
#include <QFont>
#include <QFontMetricsF>
#include <QSvgRenderer>
#include <QXmlStreamReader>
#include <QXmlStreamWriter>
#include <cmath>

#include "skins/draw/fault.h"
#include "skins/draw/picture.h"

namespace draw {
namespace {

using Attributes = QXmlStreamAttributes;

// A missing attribute counts as 0, and so does one with a unit, such as "10px".
double Number(const Attributes& attributes, const char* name) {
  return attributes.value(QLatin1String(name)).toDouble();
}

QPointF Place(const Attributes& attributes) {
  return {Number(attributes, "x"), Number(attributes, "y")};
}

QSizeF Size(const Attributes& attributes) {
  return {Number(attributes, "width"), Number(attributes, "height")};
}

QString PathData(const QPainterPath& path) {
  QString data;
  // A curve consists of three elements, of which only the first answers isCurveTo. The other two
  // add just their numbers, which gives "C" with three points, as SVG expects.
  for (int i = 0; i < path.elementCount(); ++i) {
    const auto element = path.elementAt(i);
    if (element.isMoveTo()) data += "M";
    if (element.isLineTo()) data += "L";
    if (element.isCurveTo()) data += "C";
    data += QString("%1 %2 ").arg(element.x, 0, 'f', 3).arg(element.y, 0, 'f', 3);
  }
  return data;
}

void RenderSvg(const QByteArray& svg, QPainter& painter, const QRectF& place) {
  QSvgRenderer renderer(svg);
  if (!renderer.isValid()) throw Fault("this is no drawing");
  renderer.render(&painter, place);
}

// A drawing with only this shape, in black.
QByteArray Alone(const QString& shape, const Attributes& attributes, QSizeF size) {
  QByteArray svg;
  QXmlStreamWriter out(&svg);
  out.writeStartElement("svg");
  out.writeDefaultNamespace("http://www.w3.org/2000/svg");
  out.writeAttribute("viewBox", QString("0 0 %1 %2").arg(size.width()).arg(size.height()));
  out.writeStartElement(shape);
  // Without fill the shape gets SVG's default, black, so the shadow does not depend on the shape's
  // colour.
  for (const auto& attribute : attributes)
    if (attribute.name() != u"fill" && attribute.name() != u"shadow") out.writeAttribute(attribute);
  out.writeEndElement();
  out.writeEndElement();
  return svg;
}

QImage RoundCorners(const QImage& picture, double radius) {
  QImage rounded(picture.size(), picture.format());
  rounded.fill(Qt::transparent);
  QPainter painter(&rounded);
  painter.setRenderHint(QPainter::Antialiasing);
  painter.setPen(Qt::NoPen);
  // A brush made of the picture starts at the origin, as the rectangle does, so the pixels keep
  // their places and only the corners are lost.
  painter.setBrush(QBrush(picture));
  painter.drawRoundedRect(picture.rect(), radius, radius);
  return rounded;
}

}  // namespace

// Translates our additional elements and attributes to plain SVG.
class Drawing::Translator {
 public:
  // Keeps references to the palette and the values, so both must outlive the translation. Names of
  // other files are relative to the folder of this drawing.
  Translator(Drawing& drawing, const QString& file, const Palette& palette, const Values& values, int state)
      : drawing_(drawing), folder_(QFileInfo(file).path() + "/"), palette_(palette), values_(values), state_(state) {}

  void Translate(const QString& text) {
    // Filled before parsing, so braces work in any attribute and also in the words of a text.
    reader_.addData(Fill(text, palette_, values_, state_));
    while (!reader_.atEnd()) {
      reader_.readNext();
      // An element that was translated has been read up to its end tag, so the next readNext goes
      // on behind it and neither of its tags is copied.
      const bool done = reader_.isStartElement() && TranslateElement(reader_.name().toString(), reader_.attributes());
      if (!done && !reader_.hasError()) out_.writeCurrentToken(reader_);
    }
    if (reader_.hasError()) throw Fault(QString("line %1: %2").arg(reader_.lineNumber()).arg(reader_.errorString()));
    // Also refuses a width or height of 0, by which Paint would divide.
    if (drawing_.size_.isEmpty()) throw Fault("<svg> needs a width and a height");
  }

 private:
  // False if the element is plain SVG: then it is written unchanged.
  bool TranslateElement(const QString& name, const Attributes& attributes) {
    static const QStringList unseen{"filter", "mask", "clipPath", "pattern", "style"};
    if (unseen.contains(name)) throw Fault("<" + name + "> would not be seen");
    // Stored before the shadow below is made, which needs the size. <svg> itself is still copied.
    if (name == "svg") drawing_.size_ = draw::Size(attributes);
    // Written before the shape, so that it lies under it.
    if (attributes.hasAttribute("shadow")) WriteShadow(name, attributes);
    if (name == "text") return KeepText(attributes), true;
    if (name == "icon") return WriteIcon(attributes), true;
    if (name == "drawing") return WriteInner(attributes), true;
    return false;
  }

  void KeepText(const Attributes& attributes) {
    const QColor colour(attributes.value("fill").toString());
    // Reads up to the end tag. An element inside the text is an error for the reader, which
    // Translate reports as a Fault.
    const QString anchor = attributes.value("anchor").toString(), words = reader_.readElementText();
    drawing_.texts_.push_back({words, Place(attributes), int(Number(attributes, "size")), colour, anchor});
  }

  void WriteIcon(const Attributes& attributes) {
    // The place is added to the points of the path itself, so x and y are left out below; other
    // attributes, such as fill, pass to the path.
    const QPainterPath icon = Icon(attributes.value("name").toString(), Number(attributes, "size"));
    out_.writeEmptyElement("path");
    out_.writeAttribute("d", PathData(icon.translated(Place(attributes))));
    for (const auto& attribute : attributes)
      if (!QStringList{"name", "size", "x", "y"}.contains(attribute.name())) out_.writeAttribute(attribute);
    reader_.skipCurrentElement();
  }

  // The shadow's picture is larger than the drawing: a rotation may bring into view what lies beyond the edges.
  void WriteShadow(const QString& shape, const Attributes& attributes) {
    const QStringList words = attributes.value("shadow").toString().simplified().split(' ');
    if (words.size() != 5) throw Fault("shadow should be: right down softness opacity colour");
    const double right = words[0].toDouble(), down = words[1].toDouble(), softness = words[2].toDouble();

    // For "0 1 2 0.5 #ff0000" in a drawing of 10 x 10 the margin is 3, the picture has 16 x 16
    // pixels, and it is placed at -3, -2: the margin to the left and above, then 1 down.
    const int margin = int(std::ceil(softness * 1.5));
    const QRectF inner({0, 0}, drawing_.size_), whole = inner.adjusted(-margin, -margin, margin, margin);
    QImage black(whole.size().toSize(), QImage::Format_ARGB32_Premultiplied);
    black.fill(Qt::transparent);
    QPainter painter(&black);
    // Moved by the margin, because the picture begins that far left of and above the drawing.
    RenderSvg(Alone(shape, attributes, drawing_.size_), painter, inner.translated(margin, margin));
    // The painter must let go of the image before it is read.
    painter.end();
    WriteImage(Shadow(black, softness, QColor(words[4])), whole.translated(right, down), words[3]);
  }

  // Embedded as a picture of twice the size, which stays sharp when it is rotated.
  void WriteInner(const Attributes& attributes) {
    const QString file = folder_ + attributes.value("file").toString(),
                  palette = attributes.value("palette").toString();
    // State and values pass on to the inner drawing. A palette made here lives only until the
    // constructor returns, which is enough, as a Drawing keeps no reference to it.
    const Drawing inner(file, palette.isEmpty() ? palette_ : Palette(folder_ + palette), values_, state_);
    const QRectF place(Place(attributes), draw::Size(attributes));
    QStringList view = attributes.value("view").toString().split(' ');
    // Without three numbers the whole width is shown, from the top left corner.
    if (view.size() != 3) view = QStringList{"0", "0", QString::number(inner.Size().width())};
    // With width 84 and view "0 100 540" the scale is 168 / 540, about 0.31. The inner drawing
    // then starts about 31 pixels above the picture, which cuts off its first 100 units. The
    // height of the view follows from that of the place.
    const double scale = 2 * place.width() / view[2].toDouble();

    QImage picture((place.size() * 2).toSize(), QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::transparent);
    QPainter painter(&picture);
    painter.setRenderHint(QPainter::Antialiasing);
    inner.Paint(painter, {QPointF(view[0].toDouble(), view[1].toDouble()) * -scale, inner.Size() * scale});
    painter.end();
    // Doubled, since the picture has twice the size of its place.
    WriteImage(RoundCorners(picture, 2 * Number(attributes, "radius")), place, "1");
    reader_.skipCurrentElement();
  }

  void WriteImage(const QImage& image, const QRectF& place, const QString& opacity) {
    QBuffer png;
    image.save(&png, "PNG");
    const QString links = "http://www.w3.org/1999/xlink";
    out_.writeEmptyElement("image");
    // Declared before href is written, so that the writer uses this prefix and does not make up
    // its own.
    out_.writeNamespace(links, "xlink");
    out_.writeAttribute("x", QString::number(place.x()));
    out_.writeAttribute("y", QString::number(place.y()));
    out_.writeAttribute("width", QString::number(place.width()));
    out_.writeAttribute("height", QString::number(place.height()));
    out_.writeAttribute("opacity", opacity);
    out_.writeAttribute(links, "href", "data:image/png;base64," + png.data().toBase64());
  }

  Drawing& drawing_;
  const QString folder_;
  const Palette& palette_;
  const Values& values_;
  const int state_;
  QXmlStreamReader reader_;
  // Writes straight into the drawing's svg_. It is initialised through drawing_, so it must stay
  // declared after it.
  QXmlStreamWriter out_{&drawing_.svg_};
};

// The handler covers the whole constructor and may use only the parameters, as the members are
// already destroyed there. A fault in an inner drawing passes through it once for each level, so
// its text names the outer file first, then the inner one.
Drawing::Drawing(const QString& file, const Palette& palette, const Values& values, int state) try {
  QFile in(file);
  if (!in.open(QIODevice::ReadOnly)) throw Fault("cannot be read");
  Translator(*this, file, palette, values, state).Translate(QString::fromUtf8(in.readAll()));
} catch (const Fault& fault) {
  throw Fault(file + ": " + fault.what());
}

void Drawing::Paint(QPainter& painter, const QRectF& place) const {
  RenderSvg(svg_, painter, place);
  painter.save();
  painter.translate(place.topLeft());
  // Places and sizes of texts are in units of the width and height of <svg>: in a drawing 100
  // wide, painted 200 wide, a text at x = 25 starts at 50. A viewBox has no influence on them.
  painter.scale(place.width() / size_.width(), place.height() / size_.height());
  for (const Text& text : texts_) {
    QFont font("Noto Sans CJK SC");
    font.setPixelSize(text.size);
    // Set before measuring, so that the width fits what is drawn.
    font.setKerning(false);
    const double width = QFontMetricsF(font).horizontalAdvance(text.words);
    const double shift = text.anchor == "middle" ? width / 2 : text.anchor == "end" ? width : 0;
    painter.setFont(font);
    painter.setPen(text.colour);
    // Rounded after the shift: a centred text of width 31 at x = 25 would start at 9.5 and starts
    // at 10. The baseline is not rounded.
    painter.drawText(QPointF(std::round(text.place.x() - shift), text.place.y()), text.words);
  }
  painter.restore();
}

QImage Drawing::Render(QSize size) const {
  // An empty size, the default, stands for the drawing's own, rounded to whole pixels.
  if (size.isEmpty()) size = size_.toSize();
  QImage canvas = Canvas(size);
  QPainter painter(&canvas);
  painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
  Paint(painter, QRectF({0, 0}, size));
  painter.end();
  return ToEightBits(canvas);
}

}  // namespace draw
