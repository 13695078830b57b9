#include "model/morvane/themedata/quillon_engine.h"

#include <optional>

#include "model/morvane/themedata/module_paths.h"

namespace morvane {
namespace {
std::optional<CQuillonEngine> engine;
}

CQuillonEngine::CQuillonEngine(const CString& moduleFolder, const CString& width, const CString& height,
                               const CString& modelId)
    : m_screenSize{height, width, modelId, {}} {
  SetModuleFolder(moduleFolder);
}

void CreateQuillonEngine(const CString& moduleFolder, const CString& width, const CString& height,
                         const CString& modelId) {
  if (!engine) engine.emplace(moduleFolder, width, height, modelId);
}

void DeleteQuillonEngine() {
  engine.reset();
}

const CQuillonEngine* GetQuillonEngine() {
  return engine ? &*engine : nullptr;
}

}  // namespace morvane
