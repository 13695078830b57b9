/*
 * Keeps the list of skins, and switches the resource library and the look together. Apply does
 * what can fail on a local parser and a new library handle, and replaces the shared state only
 * after that. The object look_ stays registered with CConfigParser from construction to
 * destruction, so a switch assigns into it and the registered pointer stays valid.
 */
#include "launcher/frame/skins.h"

#include <filesystem>

#include "companions/quorle/log.h"
#include "controls/base/skin.h"
#include "controls/util/settings.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "platform/files/path.h"

using namespace controls;

namespace tavrix {
namespace {

// A relative path begins in the program folder, as for the look file.
HINSTANCE LoadSkin(const CString& library) {
  const std::filesystem::path folder = ToMachinePath(GetProgramFolder());
  return AfxLoadLibrary(ToInnerPath((folder / ToMachinePath(library)).string()));
}

}  // namespace

Skins::Skins() {
  look_.SetCongfigPath({});
  look_.ParseConfigXml();
  CConfigParser::SetThemePtr(&look_);
}

Skins::~Skins() {
  CConfigParser::SetThemePtr(nullptr);
}

void Skins::LoadList() {
  list_.RemoveAll();
  if (list_.SetXmlPath(GetProgramFolder() + L"\\themeList.xml")) list_.ParseThemeListXml();
}

bool Skins::Apply(int index) {
  const POSITION at = list_.FindIndex(index);
  if (!at) return false;
  const themeNode& skin = list_.GetAt(at);
  CConfigParser look;
  look.SetCongfigPath(skin.strXmlPath);
  if (!look.ParseConfigXml()) return false;
  const HINSTANCE library = LoadSkin(skin.strResourceDll);
  if (!library) {
    LOG_Error(L"%s cannot be loaded", skin.strResourceDll);
    return false;
  }

  const HINSTANCE former = CResourceHandle::GetResourceHandler();
  CResourceHandle::SetResourceHandle(library);
  look_ = look;
  if (AfxGetResourceHandle() == former) AfxSetResourceHandle(library);
  // Comes after both handles have moved to the new library. Applying the current skin again works,
  // too: the second load adds a reference, and this takes one away.
  if (former) AfxFreeLibrary(former);
  current_ = index;
  isDefaultSkin_ = skin.strDescription.CompareNoCase(LoadAppString(kDefaultSkin)) == 0;
  return true;
}

void Skins::SaveChoice() const {
  CFileOperate::WriteIniFileInfo(L"Config", L"SkinToShow", isDefaultSkin_ ? L"0" : L"1");
}

}  // namespace tavrix
