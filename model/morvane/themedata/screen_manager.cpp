#include "model/morvane/themedata/screen_manager.h"

#include <algorithm>

#include "controls/dialogs/zolt_message_box.h"
#include "model/morvane/themedata/attributes.h"
#include "model/morvane/themedata/color_tables.h"
#include "model/morvane/themedata/control_map.h"
#include "model/morvane/themedata/editor_services.h"
#include "model/morvane/themedata/editor_state.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/phone_document.h"
#include "model/morvane/themedata/screen_read_lock.h"
#include "model/morvane/themedata/string_helper.h"
#include "model/morvane/themedata/xml_manager.h"

namespace morvane {
namespace {

struct ModelDocument {
  CString key;  // "1920x1080"
  PhoneDocument document;
};

// The phone's configuration.
CString loadedConfig;  // its file
std::vector<CLCDSize> lcdSizes;
CScreenResolutionList resolutionList;

// The phone at each size.
std::vector<ModelDocument> modelDocuments;
ModelDocument* currentDocument = nullptr;
CString currentWidth, currentHeight, currentModel;

const AttributeOf<_screenResolution> kResolution[] = {
    {L"width", Text<&_screenResolution::width>},
    {L"height", Text<&_screenResolution::height>},
    {L"drawable_directory", Text<&_screenResolution::drawable_directory>},
    {L"drawable_land_directory", Text<&_screenResolution::drawable_land_directory>},
};
const AttributeOf<CLCDSize> kLcdSize[] = {
    {L"width", Text<&CLCDSize::width>},
    {L"height", Text<&CLCDSize::height>},
};
const AttributeOf<CXMLPhoneModel> kPhoneModel[] = {
    {L"model", Text<&CXMLPhoneModel::model>},
    {L"imgpath", Text<&CXMLPhoneModel::imgpath>},
    {L"filepath", Text<&CXMLPhoneModel::filepath>},
    {L"ctrMapFilePath", Text<&CXMLPhoneModel::ctrMapFilePath>},
    {L"main_menu_style", Text<&CXMLPhoneModel::main_menu_style>},
    {L"LOAD_ALWAYS", Text<&CXMLPhoneModel::LOAD_ALWAYS>},
    {L"LOAD_ON_DEMAND", Text<&CXMLPhoneModel::LOAD_ON_DEMAND>},
};
const AttributeOf<MainMenuStyle> kStyle[] = {
    {L"style", Text<&MainMenuStyle::style>},
    {L"description", Text<&MainMenuStyle::description>},
};

std::vector<CLCDSize> ReadLcdSizes(const CXMLManager& file) {
  std::vector<CLCDSize> sizes;
  for (const XmlNode& element : file.SelectNodes(L"/PHONE/LCDSIZE")) {
    CLCDSize& size = sizes.emplace_back();
    ReadAttributes(element, kLcdSize, size);
    size.phoneModels = ReadChildren(element, L"PHONEMODEL", kPhoneModel);
    if (!size.phoneModels.empty()) size.model = size.phoneModels[0].model;
  }
  return sizes;
}

// The path of a document that the phone's configuration names. Ends the program if it names none.
CString GetDocumentPath(const CString& width, const CString& height, const CString& model,
                        CString CXMLPhoneModel::*document) {
  for (const CLCDSize& size : lcdSizes) {
    if (size.width != width || size.height != height) continue;
    for (const CXMLPhoneModel& entry : size.phoneModels) {
      if (entry.model != model || entry.main_menu_style != GetMainMenuStyle()) continue;
      if (!(entry.*document).IsEmpty()) return GetModulePaths().data + entry.*document;
    }
  }
  StopProgram(L"ERROR: The special model node not found.", L"ERROR");
}

std::optional<std::vector<ModelDocument>> ReadModelDocuments() {
  std::vector<ModelDocument> documents;
  for (const _screenResolution& resolution : resolutionList.GetResolutions()) {
    const CString path = GetDocumentPath(resolution.width, resolution.height, L"morvane", &CXMLPhoneModel::filepath);
    std::optional<PhoneDocument> document = ReadPhoneDocument(path);
    if (!document) return {};
    documents.push_back({resolution.GetKey(), std::move(*document)});
  }
  return documents;
}

// Null if the current document has no such phone.
PhoneModel* FindCurrentModel() {
  if (!currentDocument) return nullptr;
  PhoneDocument& document = currentDocument->document;
  if (document.width != currentWidth || document.height != currentHeight) return nullptr;
  for (PhoneModel& model : document.models) {
    if (model.model == currentModel) return &model;
  }
  return nullptr;
}

PhoneModel& GetCurrentModel() {
  PhoneModel* model = FindCurrentModel();
  if (!model) StopProgram(LoadResString(10078), controls::GetMessageCaption());
  return *model;
}

// Ignores case; null if the phone has no such screen.
CScreen* FindScreen(PhoneModel& model, const CString& screenId) {
  for (CScreen& screen : model.screens) {
    if (screen.scrid.CompareNoCase(screenId) == 0) return &screen;
  }
  return nullptr;
}

// Case-sensitive, among all models of the document.
CScreen* FindScreen(PhoneDocument& document, const CString& screenId) {
  for (PhoneModel& model : document.models) {
    for (CScreen& screen : model.screens) {
      if (screen.scrid == screenId) return &screen;
    }
  }
  return nullptr;
}

void ResolveColors(std::vector<CString_List>& strings, std::vector<CColorRgn>& regions) {
  for (CString_List& string : strings) {
    if (!string.colorName.IsEmpty()) string.color = ResolveColor(string.colorName);
  }
  for (CColorRgn& region : regions) {
    if (!region.colorName.IsEmpty()) region.color = ResolveColor(region.colorName);
  }
}

CScreen WithColors(CScreen screen) {
  for (CControlSet& set : screen.controlSets) {
    ResolveColors(set.strings, set.colorRegions);
    for (CControl& control : set.controlList) ResolveColors(control.strings, control.colorRegions);
  }
  return screen;
}

// Visits first the images of the control sets, then those of their controls.
template <class Visit>
void ForEachImage(CScreen& screen, const Visit& visit) {
  for (CControlSet& set : screen.controlSets) {
    for (VqCompImage& image : set.images) visit(image);
  }
  for (CControlSet& set : screen.controlSets) {
    for (CControl& control : set.controlList) {
      for (VqCompImage& image : control.images) visit(image);
    }
  }
}

// Visits the paths of all documents' pictures.
template <class Visit>
void ForEachImagePath(const Visit& visit) {
  for (ModelDocument& entry : modelDocuments) {
    for (PhoneModel& model : entry.document.models) {
      for (CScreen& screen : model.screens) {
        visit(screen.imagepath);
        ForEachImage(screen, [&](VqCompImage& image) { visit(image.path); });
      }
    }
  }
}

// The first image with this id in a control set of any screen, else the first in a control.
const VqCompImage* FindImage(const PhoneModel& model, const CString& id) {
  const VqCompImage* inControl = nullptr;
  if (id.IsEmpty()) return nullptr;
  for (const CScreen& screen : model.screens) {
    for (const CControlSet& set : screen.controlSets) {
      for (const VqCompImage& image : set.images) {
        if (image.imageid == id) return &image;
      }
      for (const CControl& control : set.controlList) {
        for (const VqCompImage& image : control.images) {
          if (!inControl && image.imageid == id) inControl = &image;
        }
      }
    }
  }
  return inControl;
}

void ApplyPictures(const std::vector<CScreenXmlDiff>& items, const CString& screenId) {
  bool reachedByAll = true;  // a picture for all sizes is set until a document lacks the screen
  for (ModelDocument& entry : modelDocuments) {
    CScreen* screen = FindScreen(entry.document, screenId);
    if (!screen) reachedByAll = false;
    if (!screen) continue;
    ForEachImage(*screen, [&](VqCompImage& image) {
      for (const CScreenXmlDiff& item : items) {
        const auto* picture = std::get_if<VqCompImage>(&item);
        if (!picture || picture->imageid != image.imageid) continue;
        const bool forAll = picture->resolution.CompareNoCase(L"ALL") == 0;
        if (forAll ? reachedByAll : picture->resolution.CompareNoCase(entry.key) == 0)
          image.path = MakeAbsolutePath(picture->path);
      }
    });
  }
}

}  // namespace

bool CScreenManager::LoadPhoneConfig() {
  const ScreenReadLock lock;
  const CString path = GetModulePaths().phoneConfig;
  if (loadedConfig == path) return true;

  CXMLManager file;
  if (!file.Load(path)) return false;
  auto resolutions = ReadChildren(file.SelectSingleNode(L"/PHONE/SCREENRESOLUTION"), L"RESOLUTION", kResolution);
  const XmlNode styles = file.SelectSingleNode(L"/PHONE/LCDSIZE/MENUSTYLE");
  if (resolutions.empty() || !styles) return false;

  resolutionList.m_resolutions = std::move(resolutions);
  resolutionList.m_current = 0;
  lcdSizes = ReadLcdSizes(file);
  GetMainMenuStyleList() = ReadChildren(styles, L"STYLE", kStyle);
  SetMainMenuStyle(GetMainMenuStyleList().empty() ? CString() : GetMainMenuStyleList()[0].style);
  loadedConfig = path;
  return true;
}

std::vector<CLCDSize> CScreenManager::LoadLCDSizes() {
  const ScreenReadLock lock;
  return lcdSizes;
}

CScreenResolutionList& CScreenManager::GetResolutionList() {
  return resolutionList;
}

bool CScreenManager::SetCurrentModel(const CString& width, const CString& height, const CString& model) {
  if (width.IsEmpty() || height.IsEmpty() || model.IsEmpty()) return false;
  const ScreenReadLock lock;
  std::optional<std::vector<ModelDocument>> documents = ReadModelDocuments();
  if (!documents) return false;
  SetControlMapPath(GetDocumentPath(width, height, model, &CXMLPhoneModel::ctrMapFilePath));
  currentDocument = nullptr;  // it is one of those that go now
  modelDocuments = std::move(*documents);
  SetCurrentScreen(width, height, model);
  SelectModelXml(resolutionList.GetCurrent().GetKey());
  return true;
}

void CScreenManager::SetCurrentScreen(const CString& width, const CString& height, const CString& model) {
  const ScreenReadLock lock;
  currentWidth = width, currentHeight = height, currentModel = model;
  resolutionList.SelectCurrent(width, height);
}

void CScreenManager::SelectModelXml(const CString& resolutionKey) {
  const ScreenReadLock lock;
  for (ModelDocument& entry : modelDocuments) {
    if (entry.key.CompareNoCase(resolutionKey) != 0) continue;
    currentDocument = &entry;
    return;
  }
}

void CScreenManager::ReleaseModelXmls() {
  const ScreenReadLock lock;
  modelDocuments.clear();
  currentDocument = nullptr;
}

CLCDSize CScreenManager::GetCurrentLCDSize() {
  const ScreenReadLock lock;
  return {currentHeight, currentWidth, currentModel, {{currentModel}}};
}

CXMLConfigInfo CScreenManager::LoadConfigInfo() {
  const ScreenReadLock lock;
  static CString smallButtonHeight;  // the last value read, for a phone whose document lacks it
  const PhoneModel* model = FindCurrentModel();
  if (!model) StopProgram(L"Error : parent node not found.", L"ERROR");
  CXMLConfigInfo config = model->config;
  CString& small = config.scrollBarConfig.BUTTON_HEIGHT_SMALL;
  if (small.IsEmpty()) small = smallButtonHeight;
  smallButtonHeight = small;
  return config;
}

std::vector<CPhoneModelFontInfo> CScreenManager::LoadFontInfo() {
  const ScreenReadLock lock;
  return currentDocument ? currentDocument->document.fonts : std::vector<CPhoneModelFontInfo>();
}

std::vector<CString> CScreenManager::LoadScreenList() {
  const ScreenReadLock lock;
  std::vector<CString> ids;
  for (const CScreen& screen : GetCurrentModel().screens) {
    if (!screen.scrid.IsEmpty()) ids.push_back(screen.scrid);
  }
  return ids;
}

bool CScreenManager::HasScreen(const CString& screenId) {
  const ScreenReadLock lock;
  PhoneModel* const model = FindCurrentModel();
  return model && FindScreen(*model, screenId);
}

CScreen CScreenManager::LoadScreenDetails(const CString& screenId) {
  const ScreenReadLock lock;
  PhoneModel* const model = FindCurrentModel();
  const CScreen* const screen = model ? FindScreen(*model, screenId) : nullptr;
  return screen ? WithColors(*screen) : CScreen();
}

std::optional<CScreen> CScreenManager::LoadControlSets(const CString& screenId, const CString& resolutionKey) {
  const ScreenReadLock lock;
  const auto entry = std::find_if(modelDocuments.rbegin(), modelDocuments.rend(), [&](const ModelDocument& document) {
    return document.key.CompareNoCase(resolutionKey) == 0;
  });
  const CScreen* found = entry == modelDocuments.rend() ? nullptr : FindScreen(entry->document, screenId);
  if (!found) return {};
  CScreen screen;
  screen.controlSets = found->controlSets;
  for (CControlSet& set : screen.controlSets) set.colorRegions.clear();
  return WithColors(std::move(screen));
}

std::optional<CControl> CScreenManager::LoadControl(const CString& screenId, const CString& controlName) {
  const ScreenReadLock lock;
  for (const CScreen& screen : GetCurrentModel().screens) {
    if (screen.scrid != screenId) continue;
    for (const CControlSet& set : screen.controlSets) {
      for (const CControl& found : set.controlList) {
        if (found.name != controlName) continue;
        CControl control = found;
        ResolveColors(control.strings, control.colorRegions);
        return control;
      }
    }
  }
  return {};
}

CString CScreenManager::GetImagePath(const CString& imageId) {
  const ScreenReadLock lock;
  if (!currentDocument) return {};
  const VqCompImage* image = FindImage(GetCurrentModel(), imageId);
  return image ? image->path : CString();
}

std::vector<CString> CScreenManager::GetImagePathsBelow(const CString& folder) {
  const ScreenReadLock lock;
  std::vector<CString> paths;
  ForEachImagePath([&](const CString& path) {
    if (path.Left(folder.GetLength()) == folder) paths.push_back(path);
  });
  return paths;
}

void CScreenManager::MoveImagePaths(const CString& from, const CString& to) {
  const ScreenReadLock lock;
  ForEachImagePath([&](CString& path) {
    if (path.Left(from.GetLength()) == from) path = to + path.Mid(from.GetLength());
  });
}

CSize CScreenManager::GetImageSize(const CString& imageId) {
  if (imageId.IsEmpty()) return {};
  const ScreenReadLock lock;
  const VqCompImage* image = FindImage(GetCurrentModel(), imageId);
  return image ? CSize(_wtoi(image->width), _wtoi(image->height)) : CSize();
}

int CScreenManager::GetImageMaxSize(const CString& imageId) {
  if (imageId.IsEmpty()) return -1;
  const ScreenReadLock lock;
  const VqCompImage* image = FindImage(GetCurrentModel(), imageId);
  return image ? _wtoi(image->maxsize) : -1;
}

void CScreenManager::SetImagePath(const CString& imageId, const CString& path) {
  if (imageId.IsEmpty()) return;
  const ScreenReadLock lock;
  const CString file = MakeAbsolutePath(path);
  for (CScreen& screen : GetCurrentModel().screens) {
    if (screen.backgroundid == imageId) {
      screen.imagepath = file;
      continue;
    }
    ForEachImage(screen, [&](VqCompImage& image) {
      if (image.imageid == imageId) image.path = file;
    });
  }
}

void CScreenManager::SetControlImagePath(const CString& screenId, const CString& imageId, const CString& controlName,
                                         const CString& path) {
  const ScreenReadLock lock;
  const CString file = MakeAbsolutePath(path);
  CScreen* screen = FindScreen(GetCurrentModel(), screenId);
  if (!screen) return;
  if (screen->backgroundid == imageId) {
    screen->imagepath = file;
    return;
  }
  for (CControlSet& set : screen->controlSets) {
    for (CControl& control : set.controlList) {
      if (control.name != controlName) continue;
      for (VqCompImage& image : control.images) {
        if (image.imageid == imageId) image.path = file;
      }
      return;
    }
  }
}

void CScreenManager::SetResourcePath(const CString& screenId, const CString& imageId, const CString& path,
                                     const CString& controlName, bool allScreens) {
  if (allScreens) {
    SetImagePath(imageId, path);
  } else {
    SetControlImagePath(screenId, imageId, controlName, path);
  }
}

void CScreenManager::SetTonePath(const CString& screenId, const CString& toneId, const CString& path) {
  const ScreenReadLock lock;
  CScreen* screen = FindScreen(GetCurrentModel(), screenId);
  if (!screen) return;
  for (CControlSet& set : screen->controlSets) {
    for (CControl& control : set.controlList) {
      for (CXMLToneInfo& tone : control.tones) {
        if (tone.ToneId == toneId) tone.TonePath = MakeAbsolutePath(path);
      }
    }
  }
}

bool CScreenManager::SetColorValue(const CString& key, const CString& color) {
  return SetThemeColorValue(key, color);
}

void CScreenManager::ApplyThemePaths(const std::vector<CScreenXmlDiff>& items) {
  const ScreenReadLock lock;
  for (const CString& screenId : LoadScreenList()) {
    ApplyPictures(items, screenId);
    for (const CScreenXmlDiff& item : items) {
      if (const auto* tone = std::get_if<CXMLToneInfo>(&item)) SetTonePath(screenId, tone->ToneId, tone->TonePath);
    }
  }
}

}  // namespace morvane
