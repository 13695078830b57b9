/*
 * Keeps the drawing data in variables under one mutex. Readers get copies, or for the phone a
 * shared pointer to an object that is replaced, not changed. The parts of the selection are set
 * one by one, so a copy may hold a new item name with an old control type.
 */
#include "model/morvane/themedata/drawing_state.h"

#include <mutex>

namespace morvane {
namespace {

std::mutex mutex;  // guards the variables below
std::shared_ptr<const PhoneSetup> phoneSetup = std::make_shared<PhoneSetup>();
Selection selection;
ThumbnailTexts thumbnailTexts;

}  // namespace

std::shared_ptr<const PhoneSetup> GetPhoneSetup() {
  const std::lock_guard lock(mutex);
  return phoneSetup;
}

void SetPhoneSetup(PhoneSetup setup) {
  // Built before the lock is taken. After the swap `next` holds the old setup, and as it was
  // declared before the lock it is released after unlocking.
  std::shared_ptr<const PhoneSetup> next = std::make_shared<PhoneSetup>(std::move(setup));
  const std::lock_guard lock(mutex);
  phoneSetup.swap(next);
}

Selection GetSelection() {
  const std::lock_guard lock(mutex);
  return selection;
}

void SetSelectedItemName(const CString& key) {
  const std::lock_guard lock(mutex);
  selection.itemName = key;
}

void SetSelectedImageIndex(int index) {
  const std::lock_guard lock(mutex);
  selection.imageIndex = index;
}

void SetSelectedControlType(int type) {
  const std::lock_guard lock(mutex);
  selection.controlType = type;
}

ThumbnailTexts GetThumbnailTexts() {
  const std::lock_guard lock(mutex);
  return thumbnailTexts;
}

void SetThumbnailTexts(const ThumbnailTexts& texts) {
  const std::lock_guard lock(mutex);
  thumbnailTexts = texts;
}

}  // namespace morvane
