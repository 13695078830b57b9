// The document that describes a phone at one size, as records.
#pragma once

#include <optional>

#include "model/morvane/themedata/phone_records.h"

namespace morvane {

struct PhoneModel {
  CString model;
  std::vector<CScreen> screens;  // paths are absolute, colours still keys
  CXMLConfigInfo config;
};

struct PhoneDocument {
  CString width, height;
  std::vector<PhoneModel> models;
  std::vector<CPhoneModelFontInfo> fonts;
};

std::optional<PhoneDocument> ReadPhoneDocument(const CString& path);

// Paths in the documents are relative to the work tree.
CString MakeAbsolutePath(const CString& path);

}  // namespace morvane
