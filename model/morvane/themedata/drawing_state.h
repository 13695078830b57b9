// What every part of the phone's screen reads while it is drawn: the phone as it is now, and what the designer points
// at. Serves all threads.
#pragma once

#include <memory>

#include "model/morvane/themedata/phone_records.h"

namespace morvane {

// Never changes: a switch to another size puts a new one in its place. Hold the pointer for as long as you read.
struct PhoneSetup {
  CSize lcdSize;
  std::vector<CPhoneModelFontInfo> fonts;
  CXMLConfigInfo config;

  CRect GetLcdRect() const { return {CPoint(), lcdSize}; }
};
std::shared_ptr<const PhoneSetup> GetPhoneSetup();  // an empty one before the first phone is loaded
void SetPhoneSetup(PhoneSetup setup);

// A drawing takes one copy and keeps to it until its end. Pictures for files are drawn with an empty one.
struct Selection {
  CString itemName;     // the key of the theme item under the pointer; empty when there is none
  int imageIndex = -1;  // only texts of controls with this style; -1: all
  int controlType = 0;

  bool Is(const CString& key) const { return !key.IsEmpty() && key == itemName; }
  bool IsInAnyCase(const CString& key) const { return !key.IsEmpty() && key.CompareNoCase(itemName) == 0; }
};
Selection GetSelection();
void SetSelectedItemName(const CString& key);
void SetSelectedImageIndex(int index);
void SetSelectedControlType(int type);

// What the theme's small picture says of the theme. Empty until the page about it opens.
struct ThumbnailTexts {
  CString author, description;
};
ThumbnailTexts GetThumbnailTexts();
void SetThumbnailTexts(const ThumbnailTexts& texts);

}  // namespace morvane
