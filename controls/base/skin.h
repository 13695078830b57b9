// The launcher sets these before it creates a window: the skin library with the pictures, and the manager of the
// skinned windows.
#pragma once

#include "platform/resource/resource.h"

class duWindowManager;

namespace controls {

// While an object of this class exists, texts, dialogs and pictures come from the skin library first.
class CResourceHandle {
 public:
  CResourceHandle();
  CResourceHandle(const CResourceHandle&) = delete;
  CResourceHandle& operator=(const CResourceHandle&) = delete;
  ~CResourceHandle();

  // The skinned windows change at once. Existing objects of this class keep the former library.
  static void SetResourceHandle(HINSTANCE skin);
  static HINSTANCE GetResourceHandler();

 private:
  HINSTANCE former_ = nullptr;
};

class CLoadSkarda {
 public:
  static void SetWinManager(duWindowManager* manager) { m_pWinManager = manager; }
  static duWindowManager* m_pWinManager;
};

}  // namespace controls
