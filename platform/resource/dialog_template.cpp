/*
 * Reads a dialog resource, in its older or its extended form, into a DialogTemplate. ReadDialog
 * detects the form, reads the header and then each item with the same helpers; the fields have no
 * names or offsets in the data, so the order of the reads is the format.
 */
#include "platform/resource/resource_file.h"

namespace {

// Resource files store the classes of the standard controls as numbers.
CString ClassName(const CString& name) {
  static const struct {
    const wchar_t *number, *name;
  } kClasses[] = {{L"#128", L"BUTTON"},  {L"#129", L"EDIT"},      {L"#130", L"STATIC"},
                  {L"#131", L"LISTBOX"}, {L"#132", L"SCROLLBAR"}, {L"#133", L"COMBOBOX"}};
  for (const auto& known : kClasses) {
    // Numbers and any spelling end as one name: both "#129" and "edit" become "EDIT".
    if (name == known.number || name.CompareNoCase(known.name) == 0) return known.name;
  }
  return name;
}

void ReadStyles(ResourceReader& reader, bool extended, DialogItem& item) {
  if (extended) reader.Read<DWORD>();  // its help id, unused
  item.style = reader.Read<DWORD>();
  item.exStyle = reader.Read<DWORD>();
  // The extended form stores the two styles in the opposite order.
  if (extended) std::swap(item.style, item.exStyle);
}

void ReadPlace(ResourceReader& reader, DialogItem& item) {
  // Read as signed 16-bit values, since positions may be negative.
  for (int* value : {&item.x, &item.y, &item.width, &item.height}) *value = reader.Read<int16_t>();
}

DialogItem ReadItem(ResourceReader& reader, bool extended) {
  DialogItem item;
  reader.Align();
  ReadStyles(reader, extended, item);
  ReadPlace(reader, item);
  item.id = extended ? reader.Read<int32_t>() : reader.Read<WORD>();
  item.className = ClassName(reader.ReadName());
  item.text = reader.ReadName();
  const WORD extra = reader.Read<WORD>();  // length of the creation data; in the older form it includes these two bytes
  // An older item with the value 6 has 4 bytes left to skip. Zero is treated apart, or it would
  // give -2.
  reader.Skip(extended || extra == 0 ? extra : extra - 2);
  return item;
}

}  // namespace

bool ReadDialog(ResourceBytes bytes, DialogTemplate& dialog) {
  dialog = {};
  ResourceReader reader(bytes);
  const bool extended = bytes.size() >= 4 && reader.Read<DWORD>() == 0xFFFF0001;
  // Without the mark, these four bytes were already the style, so reading starts again.
  if (!extended) reader = ResourceReader(bytes);

  ReadStyles(reader, extended, dialog);
  const WORD count = reader.Read<WORD>();
  ReadPlace(reader, dialog);
  reader.ReadName();  // menu
  dialog.className = reader.ReadName();
  dialog.text = reader.ReadText();
  constexpr DWORD kHasFont = 0x40;
  if (dialog.style & kHasFont) {
    dialog.fontSize = reader.Read<WORD>();
    if (extended) reader.Read<DWORD>();  // weight, slant, character set
    dialog.fontName = reader.ReadText();
  }
  // Stops when the data runs out, whatever the count says.
  for (WORD i = 0; i < count && reader.ok(); ++i) dialog.items.push_back(ReadItem(reader, extended));
  return reader.ok();
}
