// Changes the pictures of theme items.
#pragma once

#include <optional>
#include <vector>

#include "platform/base/text.h"

namespace morvane {

// A new picture for an item. Without bytes the item gets its original picture back: the opened theme's, or else the
// phone's own.
struct ItemPicture {
  CString id;
  std::optional<std::string_view> bytes;
};

// Changes all pictures or none. Returns their new paths; empty if one could not be changed.
std::vector<CString> ChangeItemPictures(const std::vector<ItemPicture>& pictures);

}  // namespace morvane
