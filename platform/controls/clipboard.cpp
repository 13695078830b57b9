#include "platform/controls/clipboard.h"

#include <QClipboard>
#include <QGuiApplication>

CString GetClipboardText() {
  return QGuiApplication::clipboard()->text().toStdWString();
}
void SetClipboardText(const CString& text) {
  QGuiApplication::clipboard()->setText(QString::fromStdWString(text));
}
