#include "platform/xml/stream.h"

#include <QStringDecoder>
#include <QXmlStreamReader>

namespace {

CString FromQt(QStringView text) {
  return text.toString().toStdWString();
}

// Measures from each "<" to the next one.
bool HasEndlessTag(const QString& text) {
  constexpr qsizetype kMaxLength = 64 * 1024;
  for (qsizetype tag = text.indexOf(u'<'); tag >= 0;) {
    const qsizetype next = text.indexOf(u'<', tag + 1);
    if ((next < 0 ? text.size() : next) - tag > kMaxLength) return true;
    tag = next;
  }
  return false;
}

}  // namespace

CString XmlAttributes::operator[](const char* name) const {
  return FromQt(attributes_.value(QLatin1String(name)));
}

bool ReadXmlStream(std::string_view document, const XmlEvents& events) {
  const QByteArrayView bytes(document.data(), static_cast<qsizetype>(document.size()));
  const auto encoding = QStringConverter::encodingForData(bytes, u'<').value_or(QStringConverter::Utf8);
  // Invalid bytes become null characters, which the reader reports as an error.
  QStringDecoder decode(encoding, QStringDecoder::Flag::ConvertInvalidToNull);
  const QString decoded = decode(bytes);
  if (HasEndlessTag(decoded)) return false;  // the reader would compare each of its attributes with all others
  QXmlStreamReader reader(decoded);
  reader.setNamespaceProcessing(false);
  QString text;
  while (!reader.atEnd()) {
    const auto kind = reader.readNext();
    if (kind == QXmlStreamReader::DTD && reader.text().contains(u"<!ENTITY")) return false;
    if (kind == QXmlStreamReader::Characters) text += reader.text();
    if (kind != QXmlStreamReader::StartElement && kind != QXmlStreamReader::EndElement) continue;

    // Text is reported at the next tag, when it is complete.
    if (events.text && !text.isEmpty()) events.text(FromQt(text));
    text.clear();
    const CString name = FromQt(reader.qualifiedName());
    if (kind == QXmlStreamReader::EndElement) {
      if (events.end) events.end(name);
    } else if (events.start) {
      events.start(name, XmlAttributes(reader.attributes()));
    }
  }
  return !reader.hasError();
}
