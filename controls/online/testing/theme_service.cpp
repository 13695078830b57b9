/*
 * Answers a test's requests for theme lists from three counters instead of stored themes. The call
 * operator looks at the path under the lock; List makes each entry from its index, and a deletion
 * lowers the counter of its list. Other paths get an empty optional.
 */
#include "controls/online/testing/theme_service.h"

#include <algorithm>

namespace controls {
namespace {

int ReadNumber(const std::string& form, const std::string& key) {
  // The added "&" makes only whole keys match, also at the start. It shifts positions by one, so
  // in "page=2" `at` is 0 and the number starts at 0 + 4 + 1 = 5.
  const size_t at = ("&" + form).find("&" + key + "=");
  return at == std::string::npos ? 0 : std::atoi(form.c_str() + at + key.size() + 1);
}

}  // namespace

std::optional<StandInServer::Reply> ThemeService::operator()(const StandInServer::Request& request) {
  const std::lock_guard guard(lock_);
  if (request.path == "/list")
    return StandInServer::Reply{.body = List(ReadNumber(request.body, "approved"), ReadNumber(request.body, "page"))};
  if (request.path != "/delete") return {};
  // Ids are the list's number times 1000 plus the index, so theme 1039 belongs to list 1.
  --themes[ReadNumber(request.body, "themeid") / 1000];
  return StandInServer::Reply{.body = "<themeeditor><info><status>1</status></info></themeeditor>"};
}

std::string ThemeService::List(int review, int page) const {
  constexpr int kOnPage = 15;
  static const char* const names[kOnPage] = {"湖边黄昏",   "北极光",   "Ann's \"夜\" &lt;b&gt;&amp;",
                                             "樱花开了",   "热气球",   "沙丘",
                                             "环行星",     "海浪",     "城市夜晚",
                                             "看月亮的猫", "金色夜晚", "秋天的信",
                                             "雨后",       "薄荷糖",   "小镇的冬天"};
  static const char* const notes[3] = {"等待审核", "可以下载", "预览图里有网站地址"};
  // Page 25 of 363 themes starts at 360, and the loop ends at 363, so it has three entries.
  const int all = themes[review], first = (page - 1) * kOnPage;
  std::string list = "<?xml version=\"1.0\" encoding=\"utf-8\"?>\n<themeeditor><info><status>1</status><curPage>" +
                     std::to_string(page) + "</curPage><allPage>" + std::to_string((all + kOnPage - 1) / kOnPage) +
                     "</allPage><allData>" + std::to_string(all) + "</allData><apiName>themes</apiName></info>";
  for (int i = first; i < std::min(first + kOnPage, all); ++i)
    list += "<data><themeId>" + std::to_string(review * 1000 + i) + "</themeId><themeName>" + names[i % kOnPage] +
            "</themeName><uploadTime>2026-12-" + std::to_string(28 - i % kOnPage) + " 10:28</uploadTime><note>" +
            notes[review] + "</note></data>";
  return list + "</themeeditor>";
}

}  // namespace controls
