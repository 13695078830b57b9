// The module's start: says where its files lie, and with which phone the editor begins.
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

// One at a time; paths and title outlive it.
void CreateQuillonEngine(const CString& moduleFolder, const CString& width, const CString& height,
                         const CString& modelId);
void DeleteQuillonEngine();
const CQuillonEngine* GetQuillonEngine();

}  // namespace morvane
