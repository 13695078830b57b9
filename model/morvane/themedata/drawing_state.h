// Data that all parts of the phone's screen read while they are drawn: the current phone, and what the designer points
// at. May be used on any thread.
#pragma once

#include <memory>

#include "model/morvane/themedata/phone_records.h"

namespace morvane {

// Never changes: for another size it is replaced by a new object. Keep the pointer as long as you read.
struct PhoneSetup {
  CSize lcdSize;
  std::vector<CPhoneModelFontInfo> fonts;
  CXMLConfigInfo config;

  CRect GetLcdRect() const { return {CPoint(), lcdSize}; }
};
std::shared_ptr<const PhoneSetup> GetPhoneSetup();  // an empty setup until the first phone is loaded
void SetPhoneSetup(PhoneSetup setup);

// What the designer points at: the phone's screen frames it in red. Each drawing uses one copy from start to end.
// Pictures for files are drawn with an empty selection.
struct Selection {
  CString itemName;     // the key of the theme item under the pointer; empty if there is none
  int imageIndex = -1;  // frame only texts of controls with this style; -1: all texts
  int controlType = 0;  // frame the controls of this type; 0: none

  bool Is(const CString& key) const { return !key.IsEmpty() && key == itemName; }
  bool IsInAnyCase(const CString& key) const { return !key.IsEmpty() && key.CompareNoCase(itemName) == 0; }
};
Selection GetSelection();
void SetSelectedItemName(const CString& key);
void SetSelectedImageIndex(int index);
void SetSelectedControlType(int type);

// The author and description that the theme's thumbnail shows. Only the thumbnail's page sets them.
struct ThumbnailTexts {
  CString author, description;
};
ThumbnailTexts GetThumbnailTexts();
void SetThumbnailTexts(const ThumbnailTexts& texts);

}  // namespace morvane
