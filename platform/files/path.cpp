#include "platform/files/path.h"

std::string ToMachinePath(const wchar_t* text) {
  std::wstring_view path = text;
  if (path.size() >= 2 && path[1] == L':') path.remove_prefix(2);
  std::string machine;
  for (const char letter : ToUtf8(path)) {
    const char own = letter == '\\' ? '/' : letter;
    if (own != '/' || machine.empty() || machine.back() != '/') machine += own;
  }
  return machine;
}

CString ToInnerPath(std::string_view path) {
  if (path.find('\\') != std::string_view::npos) return {};
  CString inner = FromUtf8(path);
  inner.Replace(L'/', L'\\');
  return path.starts_with('/') ? L"C:" + inner : inner;
}
