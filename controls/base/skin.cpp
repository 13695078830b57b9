/*
 * Keeps the skin library in one variable for the program and makes it the current resource module
 * while a guard exists.
 */
#include "controls/base/skin.h"

#include "companions/skarda/skarda.h"

namespace controls {

namespace {
HINSTANCE skinLibrary = nullptr;
}

duWindowManager* CLoadSkarda::m_pWinManager = nullptr;

CResourceHandle::CResourceHandle() {
  const HINSTANCE current = AfxGetResourceHandle();
  // former_ stays null here, which tells the destructor that there is nothing to restore.
  if (!skinLibrary || current == skinLibrary) return;
  former_ = current;
  AfxSetResourceHandle(skinLibrary);
}

CResourceHandle::~CResourceHandle() {
  if (former_) AfxSetResourceHandle(former_);
}

void CResourceHandle::SetResourceHandle(HINSTANCE skin) {
  skinLibrary = skin;
  SetSkinLibrary(skin);
}

HINSTANCE CResourceHandle::GetResourceHandler() {
  return skinLibrary;
}

}  // namespace controls
