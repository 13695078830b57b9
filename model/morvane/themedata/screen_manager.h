// The phone as its documents describe it: sizes, settings, screens, and the pictures of the open theme. Every call
// takes the ScreenReadLock for itself.
#pragma once

#include <optional>

#include "model/morvane/themedata/phone_records.h"

namespace morvane {

class CScreenManager {
 public:
  // The phone's configuration: read once, for as long as the module lives.
  static bool LoadPhoneConfig();
  static std::vector<CLCDSize> LoadLCDSizes();
  static CScreenResolutionList& GetResolutionList();

  // One document describes the phone at each size; one of them is current. A theme's picture paths go when they are
  // loaded anew. False when one of them cannot be read; then all stays as it was.
  static bool SetCurrentModel(const CString& width, const CString& height, const CString& model);   // loads them
  static void SetCurrentScreen(const CString& width, const CString& height, const CString& model);  // only names it
  static void SelectModelXml(const CString& resolutionKey);
  static void ReleaseModelXmls();
  static CLCDSize GetCurrentLCDSize();

  // Of the current document. Without one the program ends with a message.
  static CXMLConfigInfo LoadConfigInfo();
  static std::vector<CString> LoadScreenList();
  static std::optional<CControl> LoadControl(const CString& screenId, const CString& controlName);
  static CSize GetImageSize(const CString& imageId);    // 0 x 0 when it is unknown
  static int GetImageMaxSize(const CString& imageId);   // in bytes; -1: no limit
  static CString GetImagePath(const CString& imageId);  // empty when it is unknown
  static std::vector<CPhoneModelFontInfo> LoadFontInfo();

  // The pictures of all documents that lie in that folder, or deeper.
  static std::vector<CString> GetImagePathsBelow(const CString& folder);

  // Of the current document, in any letter case; empty when there is no such screen, or no document any more.
  static CScreen LoadScreenDetails(const CString& screenId);
  static bool HasScreen(const CString& screenId);
  // Of the document of that size: without background and without colour regions of the control sets.
  static std::optional<CScreen> LoadControlSets(const CString& screenId, const CString& resolutionKey);

  // Other files for pictures and tones, in the documents in memory only.
  static void SetImagePath(const CString& imageId, const CString& path);
  static void SetControlImagePath(const CString& screenId, const CString& imageId, const CString& controlName,
                                  const CString& path);
  // With one call or the other.
  static void SetResourcePath(const CString& screenId, const CString& imageId, const CString& path,
                              const CString& controlName, bool allScreens);
  static void SetTonePath(const CString& screenId, const CString& toneId, const CString& path);
  static bool SetColorValue(const CString& key, const CString& color);  // of the theme; false: there is no such colour
  static void ApplyThemePaths(const std::vector<CScreenXmlDiff>& items);
};

}  // namespace morvane
