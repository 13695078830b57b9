#include <fcntl.h>
#include <unistd.h>

#include <random>

#include "model/morvane/package/save_theme.h"
#include "model/morvane/package/theme_file_loader.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/archive/archive.h"
#include "platform/files/path.h"
#include "platform/files/replace.h"
#include "platform/files/tree.h"
#include "platform/testing/bench.h"

using namespace morvane;

namespace {

// A theme with 60 MB of pictures that replace the phone's: some large ones and some hundred small ones.
class LargeTheme {
 public:
  LargeTheme() {
    const ModulePaths& paths = GetModulePaths();
    std::string map;
    for (int i = 0; i < 412; ++i) {
      const std::string module = "com.android.module" + std::to_string(i % 5), name = std::to_string(i) + ".png";
      const CString place = FromUtf8(module + "\\res\\large\\" + name);
      Write(paths.theme + place, "");
      Write(paths.packageTemp + place, MakePicture(i < 12 ? 4'000'000 : 30'000));
      map += "<control controlName='id" + std::to_string(i) + "' moduleName='" + module + "' name='" + name +
             "' screenType='Vertical'><Path>theme\\" + module + "\\</Path></control>";
    }
    m_phone.WriteData(L"ControlMap.xml", "<Root><image>" + map + "</image></Root>");
    m_phone.WriteData(L"colors.xml", "<resources/>");
    m_phone.WriteData(L"ThemeInfo.xml",
                      "<ZoltSmartPhoneThemeInfo><Author/><Summary/><LastModifyTime/><EditorVersion/><UUID/>"
                      "<resolutionInfo/><packageInfo/><VersionCode/><PackageName/></ZoltSmartPhoneThemeInfo>");
    ReloadControlMap();
    LoadColorTables();
    CScreenManager::GetResolutionList().GetCurrent().edited = true;
    Save();
  }

  void Save() const { SaveThemeFile(m_out / L"x.theme"); }
  void Open() const {
    ThemeFileLoader loader;
    if (!OpenThemeFile(m_out / L"x.theme", loader) || loader.GetScreenXmlDiffList().size() != 412) abort();
  }

  void CopyFlushed() const {
    const int copy = open((ToMachinePath(m_out.GetPath()) + "/copy").c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0666);
    ForEachFile([copy](const CString&, const std::string& bytes) {
      if (write(copy, bytes.data(), bytes.size()) < 0) abort();
    });
    fsync(copy);
    close(copy);
  }
  void Deflate() const {
    ArchiveWriter archive(m_out / L"deflated");
    ForEachFile([&](const CString& file, const std::string& bytes) { archive.AddBytes(file, "no sign" + bytes); });
    archive.Finish();
  }
  void ExtractAll() const {
    const CString outer = m_out / L"outer", inner = m_out / L"inner";
    for (const CString& folder : {outer, inner}) DeleteDirectoryTree(folder, true);
    bool extracted = CreateDirectory(inner) && ArchiveReader(m_out / L"x.theme").ExtractAll(outer);
    for (const FileInfo& file : ListFolder(outer)) {
      if (file.name.Right(4) == L".xml") continue;
      extracted &= ArchiveReader(outer + L"\\" + file.name).ExtractAll(inner + L"\\" + file.name);
    }
    if (!extracted) abort();
  }

 private:
  static std::string MakePicture(size_t size) {
    static std::mt19937 random(1);
    std::string bytes(size, 0);
    for (char& byte : bytes) byte = static_cast<char>(random());
    return "\x89PNG" + bytes;
  }
  static void Write(const CString& file, const std::string& bytes) {
    CreateDirectoryPath(FolderOf(file));
    ReplaceWholeFile(file, bytes, false);
  }
  template <class Take>
  static void ForEachFile(const Take& take) {
    const CString folder = GetModulePaths().packageTemp;
    std::string bytes;
    for (const CString& file : ListDirectoryTree(folder)) {
      ReadWholeFile(folder + file, bytes);
      take(file, bytes);
    }
  }

  const TestPhone m_phone{""};
  const TestFolder m_out;
};

const LargeTheme& GetTheme() {
  static const LargeTheme theme;
  return theme;
}

const Bench saving(
    "save a theme of 60 MB", [] { GetTheme().Save(); }, "a copy of its files, flushed once (aim: 3 times)",
    [] { GetTheme().CopyFlushed(); });
const Bench stored(
    "the same", [] { GetTheme().Save(); }, "its files deflated", [] { GetTheme().Deflate(); });
const Bench opening(
    "open it", [] { GetTheme().Open(); }, "extracting its archives (aim: 1.5 times)", [] { GetTheme().ExtractAll(); });

}  // namespace
