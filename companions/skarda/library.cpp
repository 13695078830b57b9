/*
 * Supplies pictures and colours from the resources of one module. `SetLibrary` reads the palette
 * at once and drops all pictures, which are then loaded when first asked for; references from
 * `GetPicture` are invalid after it.
 */
#include "companions/skarda/library.h"

#include <map>

#include "platform/controls/look.h"
#include "platform/resource/resource.h"

namespace skin {
namespace {

struct Library {
  HMODULE module = nullptr;
  std::map<CString, CImage> pictures;
  std::map<CString, COLORREF> colours;
};
Library library;

std::map<CString, COLORREF> ReadPalette(HMODULE module) {
  std::map<CString, COLORREF> colours;
  const ResourceBytes bytes = GetResource(module, MAKEINTRESOURCE(1), L"PALETTE");
  const CString text = FromUtf8({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
  for (int at = 0;;) {
    const CString name = text.Tokenize(L" ,\r\n", at);
    const CString red = text.Tokenize(L" ,\r\n", at), green = text.Tokenize(L" ,\r\n", at);
    const CString blue = text.Tokenize(L" ,\r\n", at);
    // Entries are groups of four, such as "edge 170,170,170". The end of the text, or an
    // incomplete last group, ends the loop.
    if (blue.IsEmpty()) return colours;
    colours[name] = RGB(_wtoi(red), _wtoi(green), _wtoi(blue));
  }
}

}  // namespace

void SetLibrary(HMODULE module) {
  library = {module, {}, module ? ReadPalette(module) : std::map<CString, COLORREF>()};
  look::SetPalette(library.colours);
}

const CImage& GetPicture(const CString& number) {
  // A picture that cannot be loaded stays in the map as null and is not tried again. Adding to a
  // `std::map` leaves earlier references valid.
  const auto [place, isNew] = library.pictures.try_emplace(number);
  CImage& picture = place->second;
  if (isNew && library.module && picture.Load(library.module, static_cast<UINT>(_wtoi(number)))) picture.Premultiply();
  return picture;
}

COLORREF GetColour(const CString& name, COLORREF otherwise) {
  if (name.GetLength() == 7 && name[0] == L'#') {
    const auto value = static_cast<DWORD>(std::wcstoul(name.c_str() + 1, nullptr, 16));
    // `RGB` keeps the low byte of each value: "#336699" gives 0x33, 0x66 and 0x99.
    return RGB(value >> 16, value >> 8, value);
  }
  const auto found = library.colours.find(name);
  return found == library.colours.end() ? otherwise : found->second;
}

}  // namespace skin
