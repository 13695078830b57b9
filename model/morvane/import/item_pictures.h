// The pictures that a designer has changed, as files of the theme.
#pragma once

#include <optional>
#include <vector>

#include "platform/base/text.h"

namespace morvane {

// A new picture for an item. Without bytes: back to what the opened theme brought, else to the phone's own.
struct ItemPicture {
  CString id;
  std::optional<std::string_view> bytes;
};

// All of them change, or none when one of them cannot. Tells where each lies from now on; nothing: it failed.
std::vector<CString> ChangeItemPictures(const std::vector<ItemPicture>& pictures);

}  // namespace morvane
