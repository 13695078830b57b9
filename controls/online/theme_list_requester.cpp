#include "controls/online/theme_list_requester.h"

#include "controls/online/cookies_operator.h"
#include "controls/online/request_form.h"
#include "controls/util/temp_image.h"
#include "controls/util/xml_manager.h"
#include "platform/files/replace.h"

namespace controls {
namespace {

constexpr std::chrono::seconds kLongestConnect(3);

bool PostAndSaveReply(const CString& address, const CString& form, CString& replyFile, const TransferControl& control) {
  if (replyFile.IsEmpty()) replyFile = CThemeListRequester::MakeReplyFilePath();
  if (replyFile.IsEmpty() || address.IsEmpty()) return false;
  HttpRequest request{.address = address, .form = ToUtf8(form), .limits = {.connect = kLongestConnect}};
  CCookiesOperator::SetCookies(request);
  const HttpReply reply = SendRequest(request, control);
  return reply.Succeeded() && ReplaceWholeFile(replyFile, reply.body, false);
}

bool HasSucceeded(const CString& replyFile) {
  const CString status = CThemeListRequester::ReadXmlNodeText(replyFile, L"/themeeditor/info/status");
  return !status.IsEmpty() && status != L"-1" && status != L"-2";
}

}  // namespace

bool CThemeListRequester::RequestThemeStatusList(const CString& address, ThemeReview approved, int page, int count,
                                                 CString& replyFile, const TransferControl& control) const {
  CString values, form;
  values.Format(L"%d%d%d", approved, page, count);
  form.Format(L"approved=%d&page=%d&num=%d&code=%s", approved, page, count, MakeRequestCode(values));
  return PostAndSaveReply(address, form, replyFile, control) && HasSucceeded(replyFile);
}

bool CThemeListRequester::RequestDeleteTheme(const CString& address, const CString& themeId, CString& replyFile,
                                             const TransferControl& control) const {
  if (themeId.IsEmpty()) return false;
  CString form;
  form.Format(L"themeid=%s&code=%s", EncodeFormValue(themeId), MakeRequestCode(themeId));
  return PostAndSaveReply(address, form, replyFile, control) && HasSucceeded(replyFile);
}

CString CThemeListRequester::MakeReplyFilePath() {
  return MakeTempPath(L".xml");
}

CString CThemeListRequester::ReadXmlNodeText(const CString& file, const CString& xpath) {
  CXmlCommonManager xml;
  XmlNode node;
  return xml.ReadXmlFile(file) && xml.SelectSingleNode({}, xpath, node) ? node.GetText() : CString();
}

}  // namespace controls
