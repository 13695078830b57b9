/*
 * Shows a page of online pictures in a web window, and in a second one the links to the other
 * pages. After RequestPictures the web page and the server's reply can come in either order, so
 * both call FillPictureGrid, which does nothing until the grid is loaded. The reply also starts a
 * PictureFetcher, whose messages bring in the pictures one by one. A click on a fetched picture
 * chooses it, and preview, save and use then work on its file.
 */
#include "controls/online/html_control.h"

#include <algorithm>
#include <utility>

#include "controls/base/library.h"
#include "controls/dialogs/zolt_message_box.h"
#include "controls/online/minify_preview_dlg.h"
#include "controls/online/palette_style.h"
#include "controls/online/picture_saver.h"
#include "controls/online/request_form.h"
#include "controls/online/theme_list_dlg.h"
#include "controls/util/settings.h"
#include "platform/files/path.h"

namespace controls {
namespace {

// Sent as callerValue, by which OnInternetOperComplete tells the request for a page from the
// report of a used picture.
enum : DWORD { kPageRequest = 1, kFeedback = 2 };
enum : UINT { kUse = 1003, kPreview = 1004, kSave = 1005 };
constexpr UINT kTextUse = 64000, kTextPreview = 6031, kTextSave = 6033;
constexpr UINT kTextSize = 6017, kTextBytes = 6019, kTextFormat = 6029;
// kOnPage is both the number of pictures asked of the server and the number of cells in the grid.
constexpr int kOnPage = 12, kBox = 80;

CString GetDataFolder() {
  CString folder;
  CFileOperate::GetExeFolder(folder);
  return folder + L"\\data\\";
}

CString ReadAddress(const wchar_t* key) {
  CString address;
  CFileOperate::ReadIniFileInfo(L"url", key, address);
  return address;
}

// Builds one entry of the list for the script's fill, with a comma behind it. ToScriptText makes
// the title a script text, since it has line breaks and words from the server.
CString DescribeCell(const MaterialImage& image) {
  const CSize size = FitPicture(ParseDimension(image.imageDemension), kBox);
  const CString title = LoadDllString(kTextSize) + image.imageDemension + L"\n" + LoadDllString(kTextBytes) +
                        FormatFileSize(image.imageFilesize) + L"\n" + LoadDllString(kTextFormat) + image.imageExtname;
  CString cell;
  cell.Format(L"{width:%d,height:%d,title:%s},", size.cx, size.cy, ToScriptText(title));
  return cell;
}

}  // namespace

BEGIN_MESSAGE_MAP(CHtmlControl, CWebWindow)
  ON_WM_DESTROY()
  ON_MESSAGE(WM_INTERNET_OPER_COMPLETE, &CHtmlControl::OnInternetOperComplete)
  ON_MESSAGE(WM_PICTURE_FETCHED, &CHtmlControl::OnPictureFetched)
  ON_COMMAND(kUse, &CHtmlControl::OnUse)
  ON_COMMAND(kPreview, &CHtmlControl::OnPreview)
  ON_COMMAND(kSave, &CHtmlControl::OnSave)
END_MESSAGE_MAP()

CHtmlControl::CHtmlControl(Listener& listener) : listener_(listener), folder_(GetDataFolder()) {
  SetStyle(GetPaletteStyle());
}

// Ends only this window's request: the report of a used picture has no requester, and goes on.
void CHtmlControl::OnDestroy() {
  const auto* const request = CInternetOperate::m_pResponseData;
  if (request && request->requester == m_hWnd) CInternetOperate::ClearData();
  CWebWindow::OnDestroy();
}

// --- A page of pictures

void CHtmlControl::RequestPictures(const CString& tag, const CString& dimension, const CString& ext, int page) {
  tag_ = tag, dimension_ = dimension, ext_ = ext;
  ext_.MakeUpper();
  page_ = page;
  // Messages of the old fetcher that are still under way then fail the comparison in
  // OnPictureFetched.
  fetcher_.reset();
  reply_ = {};
  hasReply_ = false;
  Choose(-1);

  CString numbers, body;
  // The code is made from the plain values, the page and the count without separators, while the
  // body has the encoded ones. Page 3 adds "312".
  numbers.Format(L"%d%d", page_, kOnPage);
  body.Format(L"tag=%s&deme=%s&ext=%s&page=%d&num=%d&code=%s", EncodeFormValue(tag_), EncodeFormValue(dimension_),
              EncodeFormValue(ext_), page_, kOnPage, MakeRequestCode(tag_ + dimension_ + ext_ + numbers));
  // A grid that is already shown is kept, and gets blank cells until the new reply comes.
  const bool showedGrid = showsGrid_;
  showsGrid_ =
      internet_.LoadUrlByPost(ReadAddress(L"RequestPicUrl"), folder_ + L"recevie.xml", body, kPageRequest, this);
  // A page that is opened again while it is still loading can stay empty.
  if (showedGrid && showsGrid_) return FillPictureGrid();
  // Holds back all scripts for the grid until OnPageLoaded reports the new page.
  isGridLoaded_ = false;
  ShowFile(folder_ + (showsGrid_ ? L"HtmlControl.htm" : L"offline.htm"));
}

LRESULT CHtmlControl::OnInternetOperComplete(WPARAM request, LPARAM hasReply) {
  const auto* const data = CInternetOperate::m_pResponseData;
  // The pointers are compared before callerValue is read: a message of a former request does not
  // match the current data, which may also be null.
  if (reinterpret_cast<WPARAM>(data) != request || data->callerValue != kPageRequest) return 0;
  // Without a reply, reply_ stays empty as RequestPictures left it, and the offline page is shown
  // below.
  if (hasReply) reply_ = ParseServerReply(data->replyFile);
  // Cuts off pictures for which the grid has no cell. Index 0 to 11 stands for the cells 1 to 12.
  reply_.images.resize(std::min<size_t>(reply_.images.size(), kOnPage));
  hasReply_ = true;
  listener_.OnPages(page_, reply_.allPage);
  if (reply_.images.empty()) {
    showsGrid_ = false;
    ShowFile(folder_ + (hasReply ? L"HtmlNodata.htm" : L"offline.htm"));
    return 0;
  }
  std::vector<CString> addresses;
  for (const MaterialImage& image : reply_.images) addresses.push_back(image.imagePath);
  // Has to exist before FillPictureGrid, as ShowPicture asks it for the file of each image.
  fetcher_ = std::make_unique<PictureFetcher>(m_hWnd, std::move(addresses));
  FillPictureGrid();
  return 0;
}

void CHtmlControl::OnPageLoaded(bool succeeded, const CString&) {
  // The pages for "offline" and "no data" are reported here too. showsGrid_ is false for them, so
  // they get no script for the grid.
  isGridLoaded_ = succeeded && showsGrid_;
  FillPictureGrid();
}

// Called when the web page is loaded, and again when the reply has come.
void CHtmlControl::FillPictureGrid() {
  if (!isGridLoaded_) return;
  CString cells, waiting;
  for (const MaterialImage& image : reply_.images) cells += DescribeCell(image);
  // Fills the grid with twelve blank cells before the reply, and adds none after it.
  for (int i = hasReply_ ? kOnPage : 0; i < kOnPage; ++i) cells += L"{width:80,height:80,title:''},";
  CFileOperate::ReadIniFileInfo(L"WebMaterial", L"WaitPic", waiting);
  RunScript(L"fill([" + cells + L"]," + ToScriptText(waiting) + L")");
  // Shows the pictures that were fetched before the web page was loaded. Those still missing
  // follow with WM_PICTURE_FETCHED.
  for (size_t i = 0; i < reply_.images.size(); ++i) ShowPicture(i);
}

LRESULT CHtmlControl::OnPictureFetched(WPARAM index, LPARAM fetcher) {
  // A message from a replaced fetcher has an index of the old page, and would show a picture in
  // the wrong place.
  if (reinterpret_cast<LPARAM>(fetcher_.get()) == fetcher) ShowPicture(index);
  return 0;
}

void CHtmlControl::ShowPicture(size_t index) {
  const CString file = fetcher_->GetFile(index);
  if (file.IsEmpty() || !isGridLoaded_) return;
  const CString source = L"../temp/" + NameOf(file);
  CString script;
  // The web page counts from 1: index 0 is shown by show(1,…), and clicked as "pic_1".
  script.Format(L"show(%d,%s)", static_cast<int>(index) + 1, ToScriptText(source));
  RunScript(script);
}

// --- The chosen picture

CString CHtmlControl::GetSelectedFile() const {
  return chosen_ < 0 || !fetcher_ ? CString() : fetcher_->GetFile(static_cast<size_t>(chosen_));
}

void CHtmlControl::Choose(int index) {
  chosen_ = index;
  listener_.OnSelectionChanged(index >= 0);
}

void CHtmlControl::OnPageClick(const PageClick& click) {
  if (!isGridLoaded_ || !fetcher_ || click.id.Left(4) != L"pic_") return;
  // _wtoi gives 0 for an id without a number, so the index becomes -1 and is refused below.
  const int index = _wtoi(click.id.Mid(4)) - 1;
  if (index < 0 || index >= static_cast<int>(reply_.images.size())) return;
  if (fetcher_->GetFile(static_cast<size_t>(index)).IsEmpty()) return;  // the picture has not been fetched yet
  Choose(index);
  RunScript(L"setStyle(" + ToScriptText(click.id) + L")");
  // Comes after Choose, so that the listener can call UsePicture at once and get this picture.
  if (click.kind == PageClick::kDouble) listener_.OnUse();
  if (click.kind == PageClick::kRight) ShowMenu();
}

void CHtmlControl::ShowMenu() {
  menu_ = {};
  CMenuWnd* const menu = menu_.CreateMenu(this, nullptr, 0);
  const std::pair<UINT, UINT> items[] = {{kTextUse, kUse}, {kTextPreview, kPreview}, {kTextSave, kSave}};
  int position = 0;
  for (const auto& [text, command] : items) menu->AddItem(position++, LoadDllString(text), command);
  CPoint at;
  GetCursorPos(&at);
  menu->ScanDownDisplay(CRect(at + CPoint(6, 6), CSize()), 0);
}

void CHtmlControl::PreviewPicture() {
  const CString file = GetSelectedFile();
  if (!file.IsEmpty()) CMinifyPreviewDlg(file, this).DoModal();
}

void CHtmlControl::OnSave() {
  const CString file = GetSelectedFile();
  if (!file.IsEmpty()) SaveImageExternal(file, this);
}

CString CHtmlControl::UsePicture() {
  const CString file = GetSelectedFile();
  if (file.IsEmpty()) return file;
  const auto index = static_cast<size_t>(chosen_);
  // Without this the file would not outlast the fetcher, which the next RequestPictures drops.
  fetcher_->Keep(index);
  const CString& id = reply_.images[index].imageId;
  // A picture can be chosen only after the reply for its page, so this report does not break off
  // that request. Without a requester, no window gets a message at its end.
  internet_.LoadUrlByPost(ReadAddress(L"FeedbackPicUseUrl"), folder_ + L"UpdateMaterial.xml",
                          L"imageid=" + EncodeFormValue(id) + L"&code=" + MakeRequestCode(id), kFeedback, nullptr);
  return file;
}

// --- The links

void CHtmlPageListControl::Load() {
  SetStyle(GetPaletteStyle());
  ShowFile(GetDataFolder() + L"HtmlPageListControl.htm");
}

void CHtmlPageListControl::ShowPageStrip(int current, int total) {
  // The numbers are kept for OnPageLoaded, which shows the strip again: a call before the page is
  // loaded is not lost.
  current_ = current, total_ = total;
  RunScript(L"pagelist.innerHTML = " + ToScriptText(BuildPageStrip(current, total)));
}

// Finds the page from the link's text and the current page, and limits it to the last one. A total
// of 0 counts as one page.
void CHtmlPageListControl::OnPageClick(const PageClick& click) {
  if (click.className != L"pageNormal" || click.kind != PageClick::kSingle) return;
  // The next click may come before the reply, which shows other links.
  current_ = std::min(FindLinkedPage(click.text, current_), std::max(1, total_));
  open_(current_);
}

}  // namespace controls
