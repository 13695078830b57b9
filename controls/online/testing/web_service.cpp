/*
 * Plays the suite's web services for a test's local server. FillProgramFolder points a program
 * folder to that server; the call operator then picks an answer by path, from LogIn, ListThemes,
 * ListMaterial or a file. Lists are built from the numbers in the posted form. One lock covers
 * each request, because deletions and logins change members that later answers use.
 */
#include "controls/online/testing/web_service.h"

#include <algorithm>
#include <numeric>

#include "controls/online/request_form.h"
#include "platform/files/files.h"
#include "platform/resource/module.h"

namespace controls {
namespace {

using Reply = StandInServer::Reply;

// An id in a reply is the list's number times 1000 plus the theme's number in it, so the two can
// be taken apart again.
constexpr int kIdsOfList = 1000;

std::string ReadValue(const std::string& form, const std::string& key) {
  // With "&" in front, a key at the start of the form is found like the others, and "page" does
  // not match inside "curpage".
  const size_t at = ("&" + form).find("&" + key + "=");
  if (at == std::string::npos) return {};
  const size_t value = at + key.size() + 1;
  // Without another "&" the length is far too large, and substr stops at the end of the form.
  return form.substr(value, form.find('&', value) - value);
}
int ReadNumber(const std::string& form, const std::string& key) {
  return std::atoi(ReadValue(form, key).c_str());
}

size_t FirstOf(int page, size_t onPage) {
  // Pages count from 1: page 3 with 15 themes on each starts at index 30.
  return static_cast<size_t>(page - 1) * onPage;
}

// The page count is rounded up: 40 themes on pages of 15 give (40 + 14) / 15 = 3.
std::string BeginList(int page, size_t all, size_t onPage) {
  return "<?xml version=\"1.0\" encoding=\"utf-8\"?>\n<themeeditor><info><status>1</status><curPage>" +
         std::to_string(page) + "</curPage><allPage>" + std::to_string((all + onPage - 1) / onPage) +
         "</allPage><allData>" + std::to_string(all) + "</allData><apiName>list</apiName></info>";
}

std::optional<Reply> SendFile(const CString& path) {
  Reply reply;
  // An unreadable file gives an empty optional, as an unknown path does.
  if (!ReadWholeFile(path, reply.body)) return {};
  if (path.Right(4) == L".svg") reply.headers = "Content-Type: image/svg+xml\r\n";
  return reply;
}

}  // namespace

WebService::WebService(const CString& icons) : icons_(icons) {
  constexpr size_t kPending = 363, kPassed = 40;
  themes[0].resize(kPending);
  themes[1].resize(kPassed);
  // Each theme has its own number, so that a deletion leaves the other ids as they are.
  std::iota(themes[0].begin(), themes[0].end(), 0);
  std::iota(themes[1].begin(), themes[1].end(), 0);
}

std::string WebService::GetSettings(const StandInServer& server) {
  const std::string address = ToUtf8(server.GetAddress());
  std::string settings = "RequestCodeSuffix=abcdefghij\nThemeLibraryHost=" + address + "\n";
  const std::pair<const char*, const char*> paths[] = {
      {"LoginUrl", "/login"},        {"LogoutUrl", "/logout"},       {"ThemeListInfoUrl", "/themes"},
      {"DeleteThemeUrl", "/delete"}, {"RequestPicUrl", "/material"}, {"FeedbackPicUseUrl", "/used"},
  };
  for (const auto& [key, path] : paths) settings += std::string(key) + "=" + address + path + "\n";
  return settings;
}

void WebService::FillProgramFolder(const TestFolder& folder, const StandInServer& server) {
  const CString pages = FolderOf(GetModuleFileName(nullptr)) + L"\\..\\program\\data\\";
  CreateDirectory(folder / L"data");
  for (const FileInfo& page : ListFolder(pages)) CopyFile(pages + page.name, folder / (L"data\\" + page.name), TRUE);
  // The section's name is written here, since GetSettings returns only the lines below it.
  folder.Write(L"Ostrele.ini", "[url]\n" + GetSettings(server) +
                                   "[path]\nThemeListFilePath=\\data\\themelist.xml\n"
                                   "ThemeListNoInternetHtmlPath=\\data\\offline.htm\n"
                                   "[WebMaterial]\nWaitPic=waiting.svg\n");
}

std::optional<Reply> WebService::operator()(const StandInServer::Request& request) {
  const std::lock_guard guard(lock_);
  if (isSilent) return Reply{.manner = StandInServer::kSilent};
  const std::string path = request.path.substr(0, request.path.find('?'));
  if (path == "/login") return LogIn(request.body);
  if (path == "/logout" || path == "/used") return Reply{.body = "ok"};
  if (path == "/themes") return Reply{.body = ListThemes(request.body)};
  if (path == "/material") return Reply{.body = ListMaterial(request)};
  if (path == "/delete") {
    const int id = ReadNumber(request.body, "themeid");
    // Id 1007 removes the value 7 from themes[1]; a number that is not in the list changes
    // nothing.
    std::erase(themes[id / kIdsOfList], id % kIdsOfList);
    return Reply{.body = "<themeeditor><info><status>1</status></info></themeeditor>"};
  }
  if (path.starts_with("/icon_")) return SendFile(icons_ + FromUtf8(path));
  if (path.starts_with("/wall-")) return SendFile(ToInnerPath(THEME_LIBRARY + path));
  if (path == "/gone") return Reply{404, "<h1>404</h1>"};  // the address of the library's themes
  // Tests the full request path, since `path` has lost the query and is just "/" here.
  if (!request.path.starts_with("/?q=service/gettheme&")) return {};
  if (!hasLibrary) return Reply{.body = "<title>Guests</title><h1>Room number?</h1>"};
  return SendFile(ToInnerPath(THEME_LIBRARY "/library.htm"));
}

// Each login starts a new session, as on real servers.
Reply WebService::LogIn(const std::string& form) {
  // The body is compared as a whole, so the order of the fields and the encoding of the password
  // must match too.
  const std::string right =
      "login_user_acc=" + std::string(kUser) + "&login_user_pass=" + ToUtf8(EncodeFormValue(FromUtf8(kPassword)));
  return {.body = form == right ? R"({"loginstate":1})" : R"({"loginstate":0})",
          .headers = "Set-Cookie: SESS=" + std::to_string(++logins_) + "; path=/\r\n"};
}

std::string WebService::ListThemes(const std::string& form) const {
  constexpr size_t kOnPage = 15;
  static const char* const names[kOnPage] = {"湖边黄昏",   "北极光",   "Ann's \"夜\" &lt;b&gt;&amp;",
                                             "樱花开了",   "热气球",   "沙丘",
                                             "环行星",     "海浪",     "城市夜晚",
                                             "看月亮的猫", "金色夜晚", "秋天的信",
                                             "雨后",       "薄荷糖",   "小镇的冬天"};
  static const char* const notes[3] = {"等待审核", "可以下载", "预览图里有网站地址"};
  const int review = ReadNumber(form, "approved"), page = ReadNumber(form, "page");
  const std::vector<int>& ids = themes[review];
  std::string list = BeginList(page, ids.size(), kOnPage);
  // The end is the first index of the next page, cut to the list's size: page 3 of 40 themes
  // covers 30 to 39. Name and day follow the id, not the position, so a theme keeps them after
  // others are deleted.
  for (size_t i = FirstOf(page, kOnPage); i < std::min(FirstOf(page + 1, kOnPage), ids.size()); ++i)
    list += "<data><themeId>" + std::to_string(review * kIdsOfList + ids[i]) + "</themeId><themeName>" +
            names[ids[i] % kOnPage] + "</themeName><uploadTime>2026-12-" + std::to_string(28 - ids[i] % kOnPage) +
            " 10:28</uploadTime><note>" + notes[review] + "</note></data>";
  return list + "</themeeditor>";
}

std::string WebService::ListMaterial(const StandInServer::Request& request) const {
  constexpr size_t kAll = 24, kOnPage = 12;
  std::vector<FileInfo> icons = ListFolder(icons_);
  std::erase_if(icons, [](const FileInfo& file) { return file.name.Left(5) != L"icon_"; });
  // Other sizes than 144*144 get an empty list; otherwise at most 24 icons remain, which is two
  // pages.
  icons.resize(ReadValue(request.body, "deme") == "144*144" ? std::min(icons.size(), kAll) : 0);

  // The links are built from the Host header, whose name and separator take 6 characters, so that
  // they lead back to the address the client used.
  const size_t host = request.headers.find("Host: ") + 6;
  const std::string address = "http://" + request.headers.substr(host, request.headers.find('\r', host) - host) + "/";
  const int page = ReadNumber(request.body, "page");
  std::string list = BeginList(page, icons.size(), kOnPage);
  for (size_t i = FirstOf(page, kOnPage); i < std::min(FirstOf(page + 1, kOnPage), icons.size()); ++i)
    list += "<data><imageId>" + std::to_string(i) +
            "</imageId><themeId>1</themeId><imageTag>图标</imageTag><imageDemension>144*144</imageDemension>"
            "<imageFilesize>" +
            std::to_string(icons[i].size) + "</imageFilesize><imageExtname>PNG</imageExtname><imagePath>" + address +
            ToUtf8(icons[i].name) + "</imagePath></data>";
  return list + "</themeeditor>";
}

}  // namespace controls
