#include "companions/skarda/style.h"

#include <algorithm>
#include <set>
#include <span>

#include "companions/quorle/log.h"
#include "platform/files/files.h"
#include "platform/xml/document.h"

namespace skin {
namespace {

const std::map<CString, Kind> kinds = {
    {L"group", Kind::Group},   {L"text", Kind::Text},   {L"picture", Kind::Picture}, {L"button", Kind::Button},
    {L"check", Kind::Check},   {L"radio", Kind::Radio}, {L"tab", Kind::Tab},         {L"slider", Kind::Slider},
    {L"scroll", Kind::Scroll}, {L"bar", Kind::Bar},     {L"place", Kind::Place},     {L"caption", Kind::Caption},
    {L"combo", Kind::Combo},
};

std::vector<CString> Words(const CString& text) {
  std::vector<CString> words;
  for (int at = 0;;) {
    CString word = text.Tokenize(L", ", at);
    if (at < 0) return words;
    words.push_back(word.Trim());
  }
}

std::vector<int> Numbers(const CString& text, size_t count) {
  std::vector<int> numbers;
  for (const CString& word : Words(text)) numbers.push_back(_wtoi(word));
  numbers.resize(count);
  return numbers;
}

bool Yes(const XmlNode& node, const wchar_t* attribute) {
  return node.GetAttribute(attribute) == L"yes";
}

// "center" means the middle horizontally, "middle" vertically. By default an element keeps to the left and top.
unsigned ReadHold(const CString& text) {
  unsigned hold = 0;
  bool across = false, down = false;
  for (const CString& word : Words(text)) {
    if (word == L"left") hold |= HoldLeft;
    if (word == L"right") hold |= HoldRight;
    if (word == L"top") hold |= HoldTop;
    if (word == L"bottom") hold |= HoldBottom;
    across |= word == L"left" || word == L"right" || word == L"center";
    down |= word == L"top" || word == L"bottom" || word == L"middle";
  }
  if (!across) hold |= HoldLeft;
  if (!down) hold |= HoldTop;
  return hold;
}

void ReadCommon(const XmlNode& node, ElementStyle& element);

ElementStyle ReadElement(const XmlNode& node) {
  ElementStyle element;
  element.kind = kinds.at(node.GetName());
  ReadCommon(node, element);
  element.picture = node.GetAttribute(L"picture");
  element.shows = node.GetAttribute(L"shows");
  const std::vector<int> at = Numbers(node.GetAttribute(L"at"), 4);
  element.at = CRect(CPoint(at[0], at[1]), CSize(at[2], at[3]));
  element.hold = ReadHold(node.GetAttribute(L"hold"));
  element.hidden = Yes(node, L"hidden");
  element.disabled = Yes(node, L"disabled");
  element.checked = Yes(node, L"checked");
  element.vertical = Yes(node, L"upright");
  if (node.HasAttribute(L"maximum")) element.maximum = _wtoi(node.GetAttribute(L"maximum"));
  element.value = _wtoi(node.GetAttribute(L"value"));
  element.from = _wtoi(node.GetAttribute(L"from"));
  return element;
}

WindowStyle ReadWindow(const XmlNode& node) {
  WindowStyle window;
  window.kind = Kind::Window;
  ReadCommon(node, window);
  window.sized = node.HasAttribute(L"size");
  const std::vector<int> size = Numbers(node.GetAttribute(window.sized ? L"size" : L"drawn"), 2);
  window.at = CRect(0, 0, size[0], size[1]);
  window.corner = _wtoi(node.GetAttribute(L"corner"));
  return window;
}

void ReadCommon(const XmlNode& node, ElementStyle& element) {
  element.name = node.GetAttribute(L"name");
  element.text = node.GetAttribute(L"text");
  element.text.Replace(L"\\n", L"\n");
  element.look = node.GetAttribute(L"look");
  for (const XmlNode& child : node.GetChildren())
    if (child.IsElement()) element.children.push_back(ReadElement(child));
}

LOGFONT ReadFont(const XmlNode& node) {
  LOGFONT font;
  font.lfHeight = _wtoi(node.GetAttribute(L"height"));
  font.lfWeight = Yes(node, L"bold") ? FW_BOLD : FW_NORMAL;
  node.GetAttribute(L"face").copy(font.lfFaceName, std::size(font.lfFaceName) - 1);
  return font;
}

const wchar_t* const lookKeys[] = {L"font", L"text",   L"align", L"pad",  L"picture",
                                   L"keep", L"ground", L"way",   L"thumb"};
const wchar_t* const lookStates[] = {L"",         L".hover",         L".pressed",         L".disabled",
                                     L".checked", L".checked.hover", L".checked.pressed", L".checked.disabled"};

Look ReadLook(const XmlNode& node, const std::map<CString, Look>& before) {
  const auto model = before.find(node.GetAttribute(L"like"));
  Look look = model == before.end() ? Look() : model->second;
  for (const wchar_t* key : lookKeys)
    for (const wchar_t* state : lookStates)
      if (CString value; node.GetAttribute(CString(key) + state, value)) look.Set(CString(key) + state, value);
  return look;
}

// The first element with an unknown name.
XmlNode FindUnknownElement(const XmlNode& root) {
  static const std::set<CString> parts = {L"font", L"look", L"picture", L"window"};
  for (const XmlNode& part : root.SelectNodes(L"*"))
    if (!parts.contains(part.GetName())) return part;
  for (const XmlNode& element : root.SelectNodes(L"window//*"))
    if (!kinds.contains(element.GetName())) return element;
  return {};
}

int LineOf(const XmlNode& node, const wchar_t* path) {
  std::string bytes;
  ReadWholeFile(path, bytes);
  const std::string_view before = std::string_view(bytes).substr(0, static_cast<size_t>(node.GetOffset()));
  return 1 + static_cast<int>(std::ranges::count(before, '\n'));
}

}  // namespace

Edges ReadEdges(const CString& text) {
  const std::vector<int> numbers = Numbers(text, 4);
  return {numbers[0], numbers[1], numbers[2], numbers[3]};
}

CString Look::Value(const wchar_t* key, State state) const {
  const wchar_t* mouse = state.disabled ? L".disabled" : state.pressed ? L".pressed" : state.hovered ? L".hover" : L"";
  const CString name = key;
  const CString forms[] = {name + L".checked" + mouse, name + L".checked", name + mouse, name};
  for (const CString& form : std::span(forms).subspan(state.checked ? 0 : 2))
    if (const auto found = values_.find(form); found != values_.end()) return found->second;
  return {};
}

std::optional<Style> ReadStyle(const wchar_t* path) {
  const auto refuse = [&](int line, const CString& reason) {
    LOG_Error(L"skin: %s, line %d: %s", path, line, reason);
    return std::nullopt;
  };
  XmlDocument document;
  XmlError error;
  if (!document.Load(path, &error)) return refuse(error.line, error.reason);
  const XmlNode root = document.GetRoot();
  if (const XmlNode stranger = FindUnknownElement(root))
    return refuse(LineOf(stranger, path), L"there is no <" + stranger.GetName() + L">");

  Style style;
  for (const XmlNode& node : root.GetChildren()) {
    const CString what = node.GetName(), name = node.GetAttribute(L"name");
    if (what == L"font") style.fonts[name] = ReadFont(node);
    if (what == L"look") style.looks[name] = ReadLook(node, style.looks);
    if (what == L"picture") style.pictures[name] = node.GetAttribute(L"number");
    if (what == L"window") style.windows[name] = ReadWindow(node);
  }
  return style;
}

}  // namespace skin
