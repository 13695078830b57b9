#include "skins/draw/drawing.h"

#include <QBuffer>
#include <QFile>
#include <QFileInfo>
#include <QFont>
#include <QFontMetricsF>
#include <QRegularExpression>
#include <QSvgRenderer>
#include <QXmlStreamReader>
#include <QXmlStreamWriter>

#include "skins/draw/fault.h"
#include "skins/draw/picture.h"

namespace draw {
namespace {

// "height" and "height-1", when the caller gave a height.
QString Calculate(const QString& word, const Values& values) {
  static const QRegularExpression sum("^(.+)([-+*/])([0-9.]+)$");
  const auto found = sum.match(word);
  if (values.contains(word) || !found.hasMatch() || !values.contains(found.captured(1)))
    return values.value(word, word);
  const double a = values[found.captured(1)].toDouble(), b = found.captured(3).toDouble();
  const QChar sign = found.captured(2)[0];
  return QString::number(sign == '-' ? a - b : sign == '+' ? a + b : sign == '*' ? a * b : a / b);
}

// What one word between braces stands for.
QString Resolve(const QString& word, const Palette& palette, const Values& values) {
  static const QRegularExpression itself("^(none|#[0-9a-fA-F]{6}|-?[0-9.]+)$");
  const QString value = Calculate(word, values);
  if (palette.Has(value)) return palette[value].name();
  if (value != word || values.contains(word) || itself.match(word).hasMatch()) return value;
  return palette[word].name();  // says that the name is unknown
}

// Puts values and colours in the place of every {…}.
QString Fill(QString text, const Palette& palette, const Values& values, int state) {
  static const QRegularExpression braces("\\{([^{}]*)\\}");
  for (auto found = braces.match(text); found.hasMatch(); found = braces.match(text, found.capturedStart())) {
    const QStringList words = found.captured(1).split(' ', Qt::SkipEmptyParts);
    if (words.isEmpty()) throw Fault("nothing stands between { and }");
    const QString value = Resolve(words[std::min<int>(state, words.size() - 1)], palette, values);
    text.replace(found.capturedStart(), found.capturedLength(), value.toHtmlEscaped());
  }
  return text;
}

QString PathData(const QPainterPath& path) {
  QString data;
  const auto point = [](const QPainterPath::Element& e) {
    return QString("%1 %2 ").arg(e.x, 0, 'f', 3).arg(e.y, 0, 'f', 3);
  };
  for (int i = 0; i < path.elementCount(); ++i) {
    const auto element = path.elementAt(i);
    if (element.isMoveTo()) data += "M";
    if (element.isLineTo()) data += "L";
    if (element.isCurveTo()) data += "C";
    data += point(element);
  }
  return data;
}

void RenderSvg(const QByteArray& svg, QPainter& painter, const QRectF& place) {
  QSvgRenderer renderer(svg);
  if (!renderer.isValid()) throw Fault("this is no drawing");
  renderer.render(&painter, place);
}

void WriteImage(QXmlStreamWriter& out, const QImage& image, const QRectF& place, const QString& opacity) {
  QBuffer png;
  image.save(&png, "PNG");
  const QString links = "http://www.w3.org/1999/xlink";
  out.writeEmptyElement("image");
  out.writeNamespace(links, "xlink");
  out.writeAttribute("x", QString::number(place.x()));
  out.writeAttribute("y", QString::number(place.y()));
  out.writeAttribute("width", QString::number(place.width()));
  out.writeAttribute("height", QString::number(place.height()));
  if (!opacity.isEmpty()) out.writeAttribute("opacity", opacity);
  out.writeAttribute(links, "href", "data:image/png;base64," + png.data().toBase64());
}

// The shadow of one shape, as an <image> that lies under it.
void WriteShadow(QXmlStreamWriter& out, const QString& shape, QXmlStreamAttributes attributes, QSize size) {
  const QStringList words = attributes.value("shadow").toString().simplified().split(' ');
  if (words.size() != 5)
    throw Fault("shadow=\"" + words.join(' ') + "\" should be: right down softness opacity colour");
  const double right = words[0].toDouble(), down = words[1].toDouble(), softness = words[2].toDouble();

  QByteArray svg;
  QXmlStreamWriter alone(&svg);
  alone.writeStartElement("svg");
  alone.writeDefaultNamespace("http://www.w3.org/2000/svg");
  alone.writeAttribute("viewBox", QString("0 0 %1 %2").arg(size.width()).arg(size.height()));
  alone.writeStartElement(shape);
  for (const auto& attribute : attributes)
    if (attribute.name() != u"fill" && attribute.name() != u"shadow") alone.writeAttribute(attribute);
  alone.writeEndElement();
  alone.writeEndElement();

  const int margin = int(std::ceil(softness * 1.5));  // the drawing may be turned, and its edges be seen
  const QRect whole = QRect({0, 0}, size).adjusted(-margin, -margin, margin, margin);
  QImage black(whole.size(), QImage::Format_ARGB32_Premultiplied);
  black.fill(Qt::transparent);
  QPainter painter(&black);
  RenderSvg(svg, painter, QRectF({double(margin), double(margin)}, QSizeF(size)));
  painter.end();
  WriteImage(out, Shadow(black, softness, QColor(words[4])), QRectF(whole).translated(right, down), words[3]);
}

void WriteIcon(QXmlStreamWriter& out, const QXmlStreamAttributes& attributes) {
  const QPainterPath sign = Icon(attributes.value("name").toString(), attributes.value("size").toDouble());
  out.writeStartElement("path");
  out.writeAttribute("d",
                     PathData(sign.translated(attributes.value("x").toDouble(), attributes.value("y").toDouble())));
  for (const auto& attribute : attributes)
    if (!QStringList{"name", "size", "x", "y"}.contains(attribute.name())) out.writeAttribute(attribute);
}

QRectF Box(const QXmlStreamAttributes& attributes) {
  return {attributes.value("x").toDouble(), attributes.value("y").toDouble(), attributes.value("width").toDouble(),
          attributes.value("height").toDouble()};
}

// Another drawing, as a picture of twice its size, so that it may be turned.
void WriteInner(QXmlStreamWriter& out, const Drawing& inner, const QXmlStreamAttributes& attributes) {
  const QRectF place = Box(attributes);
  const QStringList view = attributes.value("view").toString().split(' ', Qt::SkipEmptyParts);
  const QPointF corner = view.size() == 3 ? QPointF(view[0].toDouble(), view[1].toDouble()) : QPointF();
  const double part = view.size() == 3 ? view[2].toDouble() : inner.Size().width();
  const double scale = 2 * place.width() / part, radius = 2 * attributes.value("radius").toDouble();

  QImage whole((place.size() * 2).toSize(), QImage::Format_ARGB32_Premultiplied);
  whole.fill(Qt::transparent);
  QPainter painter(&whole);
  painter.setRenderHint(QPainter::Antialiasing);
  inner.Paint(painter, {-corner * scale, inner.Size() * scale});
  painter.end();

  QImage rounded(whole.size(), whole.format());
  rounded.fill(Qt::transparent);
  painter.begin(&rounded);
  painter.setRenderHint(QPainter::Antialiasing);
  painter.setPen(Qt::NoPen);
  painter.setBrush(QBrush(whole));
  painter.drawRoundedRect(whole.rect(), radius, radius);
  painter.end();
  WriteImage(out, rounded, place, attributes.value("opacity").toString());
}

}  // namespace

Drawing::Drawing(const QString& file, const Palette& palette, const Values& values, int state) try {
  QFile in(file);
  if (!in.open(QIODevice::ReadOnly)) throw Fault("cannot be read");
  QXmlStreamReader reader(Fill(QString::fromUtf8(in.readAll()), palette, values, state));
  QXmlStreamWriter out(&svg_);
  while (!reader.atEnd()) {
    reader.readNext();
    if (reader.isStartElement()) {
      const QString name = reader.name().toString();
      const QXmlStreamAttributes attributes = reader.attributes();
      if (name == "svg") size_ = {attributes.value("width").toDouble(), attributes.value("height").toDouble()};
      if (name == "text") {
        texts_.push_back({{},
                          {attributes.value("x").toDouble(), attributes.value("y").toDouble()},
                          attributes.value("size").toInt(),
                          QColor(attributes.value("fill").toString()),
                          attributes.value("anchor").toString()});
        texts_.back().words = reader.readElementText();
        continue;
      }
      if (name == "icon") {
        WriteIcon(out, attributes);
        continue;
      }
      if (name == "drawing") {
        const QString folder = QFileInfo(file).path() + "/", inner = folder + attributes.value("file").toString();
        if (attributes.hasAttribute("palette")) {
          const Palette own(folder + attributes.value("palette").toString());
          WriteInner(out, Drawing(inner, own, values, state), attributes);
        } else {
          WriteInner(out, Drawing(inner, palette, values, state), attributes);
        }
        reader.skipCurrentElement();
        continue;
      }
      if (attributes.hasAttribute("shadow")) WriteShadow(out, name, attributes, size_.toSize());
    }
    if (!reader.hasError()) out.writeCurrentToken(reader);
  }
  if (reader.hasError()) throw Fault(QString("line %1: %2").arg(reader.lineNumber()).arg(reader.errorString()));
  if (size_.isEmpty()) throw Fault("<svg> needs a width and a height");
} catch (const Fault& fault) {
  throw Fault(file + ": " + fault.what());
}

void Drawing::Paint(QPainter& painter, const QRectF& place) const {
  RenderSvg(svg_, painter, place);
  painter.save();
  painter.translate(place.topLeft());
  painter.scale(place.width() / size_.width(), place.height() / size_.height());
  for (const Text& text : texts_) {
    QFont font("Noto Sans CJK SC");
    font.setPixelSize(text.size);
    font.setKerning(false);
    const double width = QFontMetricsF(font).horizontalAdvance(text.words);
    const double shift = text.anchor == "middle" ? width / 2 : text.anchor == "end" ? width : 0;
    painter.setFont(font);
    painter.setPen(text.colour);
    painter.drawText(QPointF(std::round(text.place.x() - shift), text.place.y()), text.words);
  }
  painter.restore();
}

QImage Drawing::Render(QSize size) const {
  if (size.isEmpty()) size = size_.toSize();
  QImage canvas = Canvas(size);
  QPainter painter(&canvas);
  painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
  Paint(painter, QRectF({0, 0}, size));
  painter.end();
  return ToEightBits(canvas);
}

}  // namespace draw
