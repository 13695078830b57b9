// The phone as its documents describe it: sizes, settings, screens, and the pictures of the open theme. All functions
// except `GetResolutionList` take the ScreenReadLock themselves.
#pragma once

#include <optional>

#include "model/morvane/themedata/phone_records.h"

namespace morvane {

class CScreenManager {
 public:
  // Reads the phone's configuration, unless it has been read already. False if it cannot be read.
  static bool LoadPhoneConfig();
  static std::vector<CLCDSize> LoadLCDSizes();
  static CScreenResolutionList& GetResolutionList();

  // The phone has one document for each size; one is current. `SetCurrentModel` reads all of them again, without the
  // open theme's pictures and tones. If one cannot be read it returns false and changes nothing.
  static bool SetCurrentModel(const CString& width, const CString& height, const CString& model);
  // Selects size and model; `SelectModelXml` selects the document.
  static void SetCurrentScreen(const CString& width, const CString& height, const CString& model);
  static void SelectModelXml(const CString& resolutionKey);
  static void ReleaseModelXmls();
  static CLCDSize GetCurrentLCDSize();

  // From the current document. Without one the program ends with a message.
  static CXMLConfigInfo LoadConfigInfo();
  static std::vector<CString> LoadScreenList();
  static std::optional<CControl> LoadControl(const CString& screenId, const CString& controlName);
  static CSize GetImageSize(const CString& imageId);       // 0 x 0 if it is unknown
  static int GetImageMaxSize(const CString& imageId);      // in bytes; -1: no limit
  static CString GetImagePath(const CString& imageId);     // empty if it is unknown
  static std::vector<CPhoneModelFontInfo> LoadFontInfo();  // empty without a document

  // The paths of all documents' pictures that lie in this folder or below it.
  static std::vector<CString> GetImagePathsBelow(const CString& folder);
  // Changes these paths to the same places in the folder `to`; moves no files.
  static void MoveImagePaths(const CString& from, const CString& to);

  // From the current document, ignoring case; empty if there is no such screen, or no document.
  static CScreen LoadScreenDetails(const CString& screenId);
  static bool HasScreen(const CString& screenId);
  // From the document of this size, without the background and without colour regions of the control sets.
  static std::optional<CScreen> LoadControlSets(const CString& screenId, const CString& resolutionKey);

  // These replace the paths of pictures and tones in the loaded documents; nothing is written to disk.
  static void SetImagePath(const CString& imageId, const CString& path);
  static void SetControlImagePath(const CString& screenId, const CString& imageId, const CString& controlName,
                                  const CString& path);
  // Calls `SetImagePath` if `allScreens` is true, else `SetControlImagePath`.
  static void SetResourcePath(const CString& screenId, const CString& imageId, const CString& path,
                              const CString& controlName, bool allScreens);
  static void SetTonePath(const CString& screenId, const CString& toneId, const CString& path);
  static bool SetColorValue(const CString& key, const CString& color);  // false: there is no such colour
  static void ApplyThemePaths(const std::vector<CScreenXmlDiff>& items);
};

}  // namespace morvane
