/*
 * Sorts the items of a theme into a ThemeStyle and publishes it for readers on other threads.
 * ReplaceThemeStyle fills a local object section by section: items with an owner pass through
 * FindSlot, which accepts only keys of that component, while the others go to the screens that use
 * them. Only the finished object is swapped in under the mutex, so GetThemeStyle returns either
 * the old style or the new one, never a half-filled one.
 */
#include "model/morvane/emulator/components/theme_style.h"

#include <algorithm>
#include <mutex>
#include <unordered_map>

#include "model/morvane/emulator/components/item_vocabulary.h"
#include "model/morvane/emulator/components/style_slots.h"

namespace morvane {
namespace {

// An index of the slots by key, since thousands of names are looked up while the designer drags a colour.
std::unordered_multimap<std::wstring, const StyleSlotGroup*> MakeSlotIndex() {
  // Keeps pointers into kStyleSlots. It is a multimap because several groups may list the same
  // key, for example one for a filler and one for a picture.
  std::unordered_multimap<std::wstring, const StyleSlotGroup*> index;
  for (const StyleSlotGroup& group : kStyleSlots)
    for (const CString& key : SplitKeys(group.keys)) index.emplace(key, &group);
  return index;
}

// Returns the key as kStyleSlots spells it, or an empty string if this component does not use the
// item. MAINMENU_default_bg_filler misses the exact lookup and is then found as
// mainmenu_default_bg_filler.
CString FindSlot(StyleOwner owner, int type, const CString& name) {
  static const auto index = MakeSlotIndex();
  const auto isWanted = [=](const StyleSlotGroup& group) { return group.owner == owner && group.type == type; };
  for (auto [slot, end] = index.equal_range(name); slot != end; ++slot)
    if (isWanted(*slot->second)) return name;
  // The first fitting group decides, even if it lacks the name, so an owner and type should have
  // only one inAnyCase group.
  for (const StyleSlotGroup& group : kStyleSlots)
    if (group.inAnyCase && isWanted(group)) return FindKey(group.keys, name, true);
  return {};
}

bool IsLauncherIcon(const CString& name) {
  const CString before = L"ic_launcher_", after = L"_image";
  // Not positive if the prefix and suffix overlap: ic_launcher_image passes both comparisons, but
  // 17 - 12 - 6 is -1.
  const int length = name.GetLength() - before.GetLength() - after.GetLength();
  return length > 0 && name.Left(before.GetLength()) == before && name.Right(after.GetLength()) == after &&
         !FindKey(kLauncherIcons, name.Mid(before.GetLength(), length)).IsEmpty();
}

VqCompImage MakeLauncherIcon(const CString& name, VqCompImage image) {
  image.itemName = name;
  image.imageid = name;
  // Upper case must come first, or _IMAGE would not be found: ic_launcher_clock_image becomes
  // IC_LAUNCHER_CLOCK_IMG_ID.
  image.imageid.MakeUpper().Replace(L"_IMAGE", L"_IMG_ID");
  return image;
}

void Store(ThemeStyle& style, const CString& key, const CControlDetails& item) {
  if (const auto* filler = item.GetValue<CUIFilledArea>()) style.fillers.Set(key, *filler);
  if (const auto* color = item.GetValue<CColor>()) style.colors.Set(key, color->m_strValue);
  if (const auto* font = item.GetValue<CTextFont>()) style.fonts.Set(key, *font);
  if (const auto* image = item.GetValue<VqCompImage>()) style.pictures.Set(key, image->path);
  if (const auto* number = item.GetValue<CString_List>()) style.numbers.Set(key, number->value);
}

void StoreForScreen(ThemeStyle& style, const CString& screen, const CControlDetails& item) {
  const auto sameScreen = [&](const CScreenThemeInfo& each) { return each.name == screen; };
  const auto sameItem = [&](const CControlDetails& each) { return each.name == item.name; };
  auto info = std::find_if(style.screens.begin(), style.screens.end(), sameScreen);
  if (info == style.screens.end()) info = style.screens.insert(info, CScreenThemeInfo{screen, {}});
  const auto old = std::find_if(info->items.begin(), info->items.end(), sameItem);
  // A repeated item keeps its place and takes the later value.
  if (old == info->items.end()) {
    info->items.push_back(item);
  } else {
    old->value = item.value;
  }
}

void StoreForComponent(ThemeStyle& style, StyleOwner owner, const ThemeItems& section) {
  // Drops the icons of an earlier main menu section, but not its fillers or colours.
  if (owner == StyleOwner::kMainMenu) style.launcherIcons.clear();
  for (const CControlDetails& item : section) {
    const auto* const image = item.type == kImage ? item.GetValue<VqCompImage>() : nullptr;
    if (owner == StyleOwner::kMainMenu && image && IsLauncherIcon(item.name)) {
      style.launcherIcons.push_back(MakeLauncherIcon(item.name, *image));
      continue;
    }
    // Pictures of the lock screen are found by their own id.
    const CString& name = owner == StyleOwner::kLockScreen && image ? image->imageid : item.name;
    if (const CString key = FindSlot(owner, item.type, name); !key.IsEmpty()) Store(style, key, item);
  }
}

void StoreForScreens(ThemeStyle& style, const ThemeItems& section) {
  for (const CControlDetails& item : section) {
    for (const CString& screen : GetScreensOfItem(item.name)) StoreForScreen(style, screen, item);
  }
}

std::mutex mutex;  // guards the pointer
std::shared_ptr<const ThemeStyle> current = std::make_shared<ThemeStyle>();

void Replace(ThemeStyle style) {
  std::shared_ptr<const ThemeStyle> next = std::make_shared<ThemeStyle>(std::move(style));
  const std::lock_guard lock(mutex);
  // Afterwards next holds the old style. It was declared before the lock and is destroyed after
  // it, so a last reference is freed with the mutex already released.
  current.swap(next);
}

}  // namespace

const CScreenThemeInfo* ThemeStyle::FindScreen(const CString& id) const {
  const auto found = std::find_if(screens.begin(), screens.end(),
                                  [&id](const CScreenThemeInfo& each) { return each.name.CompareNoCase(id) == 0; });
  return found == screens.end() ? nullptr : &*found;
}

std::shared_ptr<const ThemeStyle> GetThemeStyle() {
  const std::lock_guard lock(mutex);
  return current;
}

void ReleaseThemeStyle() {
  Replace({});
}

void ReplaceThemeStyle(const std::vector<StyleSection>& sections) {
  ThemeStyle style;
  for (const StyleSection& section : sections) {
    if (section.owner) {
      StoreForComponent(style, *section.owner, section.items);
    } else {
      StoreForScreens(style, section.items);
    }
  }
  Replace(std::move(style));
}

}  // namespace morvane
