/*
 * Replaces the braces in a text one after the other: the state chooses a word, the caller's values
 * and a calculation may change it, and the palette turns a name into a colour.
 */
#include "skins/draw/fill.h"

#include <QRegularExpression>

#include "skins/draw/fault.h"

namespace draw {
namespace {

// The value of "height" or "height-1", if `values` has a height; any other word unchanged.
QString Calculate(const QString& word, const Values& values) {
  // Asked first, so a value whose own name looks like a calculation is found as it is.
  if (values.contains(word)) return values[word];
  // One operation only: with height = 40, "height-2" gives 38, but "height-2-1" looks for a value
  // "height-2".
  static const QRegularExpression sum("^(.+)([-+*/])([0-9.]+)$");
  const auto found = sum.match(word);
  if (!found.hasMatch() || !values.contains(found.captured(1))) return word;
  const double a = values[found.captured(1)].toDouble(), b = found.captured(3).toDouble();
  const QChar operation = found.captured(2)[0];
  return QString::number(operation == '-' ? a - b : operation == '+' ? a + b : operation == '*' ? a * b : a / b);
}

// The text for a word between braces.
QString Resolve(const QString& word, const Palette& palette, const Values& values) {
  static const QRegularExpression itself("^(none|#[0-9a-fA-F]{6}|-?[0-9.]+)$");
  const QString value = Calculate(word, values);
  // Looks up the result, not the word, so a value may name a colour.
  if (palette.Has(value)) return palette[value].name();
  if (value != word || values.contains(word) || itself.match(word).hasMatch()) return value;
  return palette[word].name();  // throws a Fault for an unknown name
}

}  // namespace

QString Fill(QString text, const Palette& palette, const Values& values, int state) {
  static const QRegularExpression braces("\\{([^{}]*)\\}");
  // The search resumes where the replacement begins, so braces within a value are replaced too.
  for (auto found = braces.match(text); found.hasMatch(); found = braces.match(text, found.capturedStart())) {
    const QStringList words = found.captured(1).split(' ', Qt::SkipEmptyParts);
    if (words.isEmpty()) throw Fault("nothing stands between { and }");
    // With three words, state 5 takes index 2. The state must not be negative.
    const QString value = Resolve(words[std::min<int>(state, words.size() - 1)], palette, values);
    // Escaped, as the text is parsed as XML afterwards.
    text.replace(found.capturedStart(), found.capturedLength(), value.toHtmlEscaped());
  }
  return text;
}

}  // namespace draw
