#include "platform/xml/stream.h"

#include <QStringDecoder>
#include <QXmlStreamReader>

namespace {

CString FromQt(QStringView text) {
  return text.toString().toStdWString();
}

}  // namespace

CString XmlAttributes::operator[](const char* name) const {
  return FromQt(attributes_.value(QLatin1String(name)));
}

bool ReadXmlStream(std::string_view utf8, const XmlEvents& events) {
  // Invalid bytes become null characters, which the reader reports as an error.
  QStringDecoder decode(QStringDecoder::Utf8, QStringDecoder::Flag::ConvertInvalidToNull);
  QXmlStreamReader reader(decode(QByteArrayView(utf8.data(), static_cast<qsizetype>(utf8.size()))));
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
