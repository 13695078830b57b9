/*
 * Shows uploaded themes by review state in a web page, with links to turn pages and to delete. A
 * tab or click leads to ReloadThemeList: LoadThemeList fetches the reply, and WriteListPage turns
 * it into a local page. Once that has loaded, a script returns its counts and ShowPageList inserts
 * the links. OnPageClick recognizes them by class and text. The window on the shade holds the page
 * and chooses the tab.
 */
#include "controls/online/theme_list_dlg.h"

#include <algorithm>

#include "companions/skarda/skarda.h"
#include "controls/base/library.h"
#include "controls/base/skin.h"
#include "controls/dialogs/zolt_message_box.h"
#include "controls/online/exchange.h"
#include "controls/online/palette_style.h"
#include "controls/util/settings.h"
#include "platform/files/files.h"
#include "platform/files/replace.h"

namespace controls {
namespace {

constexpr UINT kFirstPage = 6023, kPageBefore = 6025, kPageAfter = 6027;
constexpr UINT kHint = 64034, kNothingToShow = 64059, kAskDelete = 64060, kDeleteCaption = 64061, kDeleteFailed = 64062;
constexpr int kThemesOnPage = 15, kLinks = 10;

CString ReadSetting(const wchar_t* section, const wchar_t* key) {
  CString value;
  CFileOperate::ReadIniFileInfo(section, key, value);
  return value;
}

// OnPageClick looks at the class and FindLinkedPage at the text; both must agree with what is
// written here.
CString MakeLink(const wchar_t* className, const wchar_t* id, const CString& text) {
  CString link;
  link.Format(L"<span class='%s' style='cursor:pointer;'  id='%s' name='page_no'>%s</span>", className, id, text);
  return link;
}

// First page of the block of ten that contains `page`: 10 gives 1, 11 gives 11, 23 gives 21.
int FirstLink(int page) {
  return (page - 1) / kLinks * kLinks + 1;
}

}  // namespace

// --- Links and pages

CString BuildPageList(int current, int total) {
  // For page 23 of 25, first is 21 and count is min(5, 10), so the links 21 to 25 are shown.
  const int first = FirstLink(current), count = std::min(total - first + 1, kLinks);
  if (current < 1 || count < 1) return {};
  CString list;
  if (current != 1) {
    list += MakeLink(L"page_point_normal", L"id_caption", LoadDllString(kFirstPage));
    list += MakeLink(L"page_point_normal", L"id_page_pre", LoadDllString(kPageBefore));
  }
  for (int page = first; page < first + count; ++page) {
    const wchar_t* look = page == current ? L"page_point_current" : L"page_point_normal";
    list += MakeLink(look, L"id_1", std::to_wstring(page));
  }
  if (current < total) list += MakeLink(L"page_point_normal", L"id_page_next", LoadDllString(kPageAfter));
  return list;
}

int FindLinkedPage(const CString& link, int current) {
  // The labels are compared before the text is read as a number. Other text gives 0, which becomes
  // page 1.
  const int page = link == LoadDllString(kFirstPage)    ? 1
                   : link == LoadDllString(kPageBefore) ? current - 1
                   : link == LoadDllString(kPageAfter)  ? current + 1
                                                        : _wtoi(link);
  return std::max(page, 1);
}

bool WriteListPage(ThemeReview tab, const CString& replyFile, const CString& pageFile) {
  constexpr size_t kLongestReply = 8 << 20;
  std::string reply;
  if (!ReadWholeFile(replyFile, reply) || reply.size() > kLongestReply) return false;
  // The entities of a document type could show files of the program folder, such as account.key.
  if (reply.find("<!DOCTYPE") != std::string::npos) return false;
  size_t start = reply.find('<');
  // Skips the reply's own XML declaration: a document may have only one, at its very start, and
  // `head` already brings it.
  if (start != std::string::npos && reply.compare(start, 5, "<?xml") == 0) start = reply.find('<', start + 1);
  if (start == std::string::npos) return false;
  const std::string style = tab == kReviewPassed ? "display_passed.xslt" : "display.xslt";
  const std::string head =
      "<?xml version=\"1.0\" encoding=\"utf-8\"?><?xml-stylesheet type=\"text/xsl\" href=\"" + style + "\" ?>";
  return ReplaceWholeFile(pageFile, head + reply.substr(start), false);
}

// --- The web page

CThemeListDlg::CThemeListDlg()
    : listAddress_(ReadSetting(L"url", L"ThemeListInfoUrl")), deleteAddress_(ReadSetting(L"url", L"DeleteThemeUrl")) {
  CString folder;
  CFileOperate::GetExeFolder(folder);
  listPage_ = folder + ReadSetting(L"path", L"ThemeListFilePath");
  offlinePage_ = folder + ReadSetting(L"path", L"ThemeListNoInternetHtmlPath");
  SetStyle(GetPaletteStyle());
}

BOOL CThemeListDlg::PreTranslateMessage(MSG* message) {
  // Enter is swallowed; other keys but Escape go to the web window.
  if (message->message == WM_KEYDOWN && message->wParam == VK_RETURN) return TRUE;
  if (message->message != WM_KEYDOWN || message->wParam != VK_ESCAPE) return CWebWindow::PreTranslateMessage(message);
  GetParent()->PostMessage(WM_CLOSE);
  return TRUE;
}

void CThemeListDlg::ShowTab(ThemeReview tab) {
  tab_ = tab;
  ReloadThemeList();
}

bool CThemeListDlg::LoadThemeList() {
  bool isThere = false;
  const bool isOver = RunExchange(GetParent(), [&](const TransferControl& control) {
    CString reply;
    // The page is written only after a successful request, still inside the exchange. The reply
    // file is deleted in both cases.
    isThere = requester_.RequestThemeStatusList(listAddress_, tab_, Page(), kThemesOnPage, reply, control) &&
              WriteListPage(tab_, reply, listPage_);
    if (!reply.IsEmpty()) DeleteFile(reply);
  });
  // A finished exchange is not enough: the request or the writing may have failed, and then
  // ReloadThemeList shows the offline page.
  return isOver && isThere;
}

void CThemeListDlg::ReloadThemeList() {
  // Zero makes OnPageClick ignore clicks until the new page has reported its counts.
  themes_ = 0;
  showsList_ = LoadThemeList();
  if (m_hWnd) ShowFile(showsList_ ? listPage_ : offlinePage_);
}

void CThemeListDlg::OnPageLoaded(bool succeeded, const CString&) {
  // The offline page gets neither script.
  if (!succeeded || !showsList_) return;
  if (tab_ == kReviewNotPassed) RunScript(L"note_head.textContent = " + ToScriptText(L"原因"));
  // The answer arrives later as one text, such as "15 25": the themes, then the number of pages.
  RunScript(L"themeList.getAttribute('dataNum') + ' ' + meta_id.getAttribute('allPage')",
            [this](const CString& counts) { ShowPageList(counts); });
}

// Shows no links if there are no pages or themes.
void CThemeListDlg::ShowPageList(const CString& counts) {
  int at = 0;
  themes_ = _wtoi(counts.Tokenize(L" ", at));
  // `at` is negative if no first number was found, and Tokenize must not be called with that.
  const int total = at < 0 ? 0 : _wtoi(counts.Tokenize(L" ", at));
  if (total == 0 || themes_ == 0) return;
  const CString list = BuildPageList(Page(), total);
  // The list is empty if the current page is beyond the last block, as page 31 of 25.
  if (list.IsEmpty()) return void(ZoltMessageBox(LoadDllString(kNothingToShow), LoadDllString(kHint), MB_OK, this));
  RunScript(L"pagelist_no.innerHTML = " + ToScriptText(list));
}

void CThemeListDlg::OnPageClick(const PageClick& click) {
  if (!showsList_ || themes_ == 0 || click.kind != PageClick::kSingle) return;
  // The second of two quick clicks: the first is still being handled.
  if (!::IsWindowEnabled(GetTopLevelWindow(m_hWnd))) return;
  if (click.className == L"delete") {
    const auto id = click.data.find(L"id"), name = click.data.find(L"name");
    // Without both attributes there is nothing to ask about or delete, and the click is dropped.
    if (id != click.data.end() && name != click.data.end()) ConfirmAndDeleteTheme(id->second, name->second);
  } else if (click.className == L"page_point_normal" || click.className == L"page_point_current") {
    // Page() gives a reference, so this sets the page that the reload requests.
    Page() = FindLinkedPage(click.text, Page());
    ReloadThemeList();
  }
}

// False if the theme was not deleted. Shows a message, unless the user has cancelled.
bool CThemeListDlg::DeleteTheme(const CString& id) {
  bool isDeleted = false;
  const bool isOver = RunExchange(GetParent(), [&](const TransferControl& control) {
    CString reply;
    isDeleted = requester_.RequestDeleteTheme(deleteAddress_, id, reply, control);
    if (!reply.IsEmpty()) DeleteFile(reply);
  });
  if (isOver && !isDeleted) ZoltMessageBox(LoadDllString(kDeleteFailed), LoadDllString(kDeleteCaption), MB_OK, this);
  return isDeleted;
}

void CThemeListDlg::ConfirmAndDeleteTheme(const CString& id, const CString& name) {
  CString question;
  question.Format(LoadDllString(kAskDelete), name);
  // The theme is deleted only after OK; without a deletion the shown list stays as it is.
  if (ZoltMessageBox(question, LoadDllString(kDeleteCaption), MB_OKCANCEL, this) != IDOK || !DeleteTheme(id)) return;
  // The deleted theme was the only one on this page, so the page before it is shown.
  if (themes_ == 1 && Page() > 1) --Page();
  ReloadThemeList();
}

// --- The window

class CThemeListContainerDlg::Window : public CDialog {
 public:
  explicit Window(CDialog& shade) : shade_(shade) {}

  // Gives false at the first step that fails; OnInitDialog then closes the shade.
  bool Open() {
    constexpr UINT kEmptyPopup = 32797;
    DialogTemplate empty;
    if (!ReadLibraryDialog(MAKEINTRESOURCE(kEmptyPopup), empty) || !CreateIndirect(empty, &shade_)) return false;
    if (!WindowManager_Attach(CLoadSkarda::m_pWinManager, m_hWnd, L"theme_list_dialog")) return false;
    duPlugin* place = GetPluginByName(m_hWnd, L"pending_wnd");
    list_.Create(WS_CHILD | WS_VISIBLE, GetPluginRect(place), this);
    HostWindow(place, list_);
    // Posted, so that the first load starts only after the window has been set up.
    PostMessage(kLoad);
    return true;
  }

 protected:
  void OnOK() override {}
  // Ends the shade's dialog, not just this window.
  void OnCancel() override { shade_.EndDialog(IDCANCEL); }

 private:
  static constexpr UINT kLoad = WM_USER + 0x101;

  afx_msg LRESULT OnLoad(WPARAM, LPARAM) {
    list_.SetFocus();
    return list_.ShowTab(tab_), 0;
  }
  afx_msg LRESULT OnDirectUiNotify(WPARAM element, LPARAM event) {
    static constexpr duAnswer<Window> answers[] = {
        {L"theme_list_dialog_close_button", DU_CLICK, &Window::OnCloseBtnClick},
        {L"tab_btn_pending", DU_TAB_CHOSEN, &Window::OnTab<kReviewPending>},
        {L"tab_btn_passed", DU_TAB_CHOSEN, &Window::OnTab<kReviewPassed>},
        {L"tab_btn_not_passed", DU_TAB_CHOSEN, &Window::OnTab<kReviewNotPassed>},
    };
    return AnswerNotification(*this, answers, std::size(answers), element, event);
  }
  LRESULT OnCloseBtnClick(duPlugin*, uintptr_t, uintptr_t) { return OnCancel(), 0; }
  // The tab is a template argument, so the table can hold one handler for each tab.
  template <ThemeReview tab>
  LRESULT OnTab(duPlugin*, uintptr_t, uintptr_t) {
    // Choosing the tab that is already shown does not load it again.
    if (tab == tab_) return 0;
    tab_ = tab;
    PostMessage(kLoad);
    return 0;
  }
  DECLARE_MESSAGE_MAP()

  CDialog& shade_;
  CThemeListDlg list_;
  ThemeReview tab_ = kReviewPending;
};

BEGIN_MESSAGE_MAP(CThemeListContainerDlg::Window, CDialog)
  ON_MESSAGE(kLoad, &CThemeListContainerDlg::Window::OnLoad)
  ON_MESSAGE(WM_DIRECTUI_NOTIFY, &CThemeListContainerDlg::Window::OnDirectUiNotify)
END_MESSAGE_MAP()

CThemeListContainerDlg::CThemeListContainerDlg(CWnd* parent)
    : CTransparentParentDlg(0u, parent), window_(std::make_unique<Window>(*this)) {}
// Defined here because unique_ptr needs the complete Window to delete it.
CThemeListContainerDlg::~CThemeListContainerDlg() = default;

CWnd* CThemeListContainerDlg::GetWindowOnShade() {
  return window_.get();
}

BOOL CThemeListContainerDlg::OnInitDialog() {
  CTransparentParentDlg::OnInitDialog();
  if (!window_->Open()) EndDialog(-1);
  // FALSE leaves the focus alone; OnLoad gives it to the list.
  return FALSE;
}

}  // namespace controls
