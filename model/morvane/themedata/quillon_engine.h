// Starts the module: sets the folder of its files, and the phone with which the editor begins.
#pragma once

#include "model/morvane/themedata/phone_records.h"

namespace morvane {

inline const wchar_t kModuleTitle[] = L"ririv(Quenlo)";

class CQuillonEngine {
 public:
  CQuillonEngine(const CString& moduleFolder, const CString& width, const CString& height, const CString& modelId);
  const CLCDSize& GetScreenSize() const { return m_screenSize; }

 private:
  const CLCDSize m_screenSize;
};

// Only one exists: creating a second does nothing. The module's paths stay set after it is deleted.
void CreateQuillonEngine(const CString& moduleFolder, const CString& width, const CString& height,
                         const CString& modelId);
void DeleteQuillonEngine();
const CQuillonEngine* GetQuillonEngine();

}  // namespace morvane
