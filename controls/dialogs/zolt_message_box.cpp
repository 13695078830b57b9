/*
 * Shows a modal message box drawn with the skin, as a small dialog on top of a shade, and returns
 * the id of the chosen answer. Ask runs the shade modally; the shade opens the box from its
 * OnInitDialog, and the box ends both with the same result, which DoModal hands back. Clicks and
 * keys lead to End, with OnCancel deciding whether the box may close without an answer. A failed
 * opening gives -1, and Ask turns to the system's message box.
 */
#include "controls/dialogs/zolt_message_box.h"

#include <algorithm>
#include <vector>

#include "companions/skarda/skarda.h"
#include "controls/base/library.h"
#include "controls/base/skin.h"
#include "controls/dialogs/transparent_parent_dlg.h"
#include "platform/base/shorten.h"

namespace controls {

namespace {

UINT TextOf(int button) {
  switch (button) {
    case IDCANCEL:
      return 6043;
    case IDYES:
      return 6049;
    case IDNO:
      return 6051;
    case IDABORT:
      return 6037;
    case IDRETRY:
    case IDTRYAGAIN:
      return 6039;
    case IDIGNORE:
      return 6041;
    case IDCONTINUE:
      return 6045;
    default:
      return 6047;
  }
}

// The box itself. It closes its parent, the shade, when it ends.
class CZoltMessageBoxImpl : public CDialog {
 public:
  CZoltMessageBoxImpl(const CString& text, const CString& caption, UINT type, int escape)
      : text_(text), caption_(caption), answers_(GetMessageBoxButtons(type)), escape_(escape) {}
  bool Open(CDialog& shade);  // false if the skin has no window for it

 private:
  BOOL PreTranslateMessage(MSG* message) override;
  // Takes the leftmost button, so answers_ must not be empty.
  void OnOK() override { End(answers_.front()); }
  void OnCancel() override;  // for Escape, the close button and the system
  afx_msg LRESULT OnDirectUiNotify(WPARAM element, LPARAM event);
  LRESULT OnButton(duPlugin* button, uintptr_t, uintptr_t);
  LRESULT OnCloseButton(duPlugin*, uintptr_t, uintptr_t) { return OnCancel(), 0; }
  DECLARE_MESSAGE_MAP()

  duPlugin* Element(const wchar_t* name) const { return GetPluginByName(m_hWnd, name); }
  BOOL AnswerByKey(WPARAM key);
  bool MustChoose() const;
  void Arrange();
  void PlaceLines(const std::vector<CString>& lines, CRect place);
  void PlaceButtons(CPoint place);
  int ButtonRow() const;  // width of all buttons
  void End(int result);

  const CString text_, caption_;
  const std::vector<int> answers_;  // ids of the buttons, from left to right
  const int escape_;                // the answer that Escape gives where the user must choose; 0: none
  // Not owned. Open sets it before the window exists, since End uses it without a check.
  CDialog* shade_ = nullptr;
};

class CZoltTransMsgBox : public CTransparentParentDlg {
 public:
  CZoltTransMsgBox(const CString& text, const CString& caption, UINT type, int escape)
      : box_(text, caption, type, escape) {}

 private:
  CWnd* GetWindowOnShade() override { return &box_; }
  BOOL OnInitDialog() override {
    CTransparentParentDlg::OnInitDialog();
    // -1 is no button id, so Ask can tell a failed opening from an answer.
    if (!box_.Open(*this)) EndDialog(-1);
    return FALSE;
  }

  CZoltMessageBoxImpl box_;
};

BEGIN_MESSAGE_MAP(CZoltMessageBoxImpl, CDialog)
  ON_MESSAGE(WM_DIRECTUI_NOTIFY, &CZoltMessageBoxImpl::OnDirectUiNotify)
END_MESSAGE_MAP()

constexpr const wchar_t kWindow[] = L"zolt_message_box";
constexpr const wchar_t* kButtons[] = {L"box_btn_one", L"box_btn_two", L"box_btn_three"};
const CSize kButton(60, 25);
constexpr int kButtonGap = 20, kLineGap = 5;

// Drops empty lines.
std::vector<CString> SplitLines(const CString& text) {
  std::vector<CString> lines;
  int at = 0;
  for (CString line = text.Tokenize(L"\r\n", at); at >= 0; line = text.Tokenize(L"\r\n", at)) lines.push_back(line);
  // An empty text still gets one line, so that the layout has something to place.
  if (lines.empty()) lines.emplace_back();
  return lines;
}

bool CZoltMessageBoxImpl::Open(CDialog& shade) {
  shade_ = &shade;
  DialogTemplate empty;
  constexpr UINT kEmptyPopup = 32773;
  if (!ReadLibraryDialog(MAKEINTRESOURCE(kEmptyPopup), empty) || !CreateIndirect(empty, &shade)) return false;
  if (!WindowManager_Attach(CLoadSkarda::m_pWinManager, m_hWnd, kWindow)) return false;
  // Arrange and PlaceButtons use these elements without a check, so a skin that lacks one is
  // refused here.
  if (!std::all_of(std::begin(kButtons), std::end(kButtons), [&](const wchar_t* name) { return Element(name); })) {
    return false;
  }
  ReleaseCapture();  // a drag in another window ends here
  Arrange();
  return true;
}

// The box grows with its text, up to the size of the work area; its sides are always 7 to 5.
void CZoltMessageBoxImpl::Arrange() {
  constexpr int kEdges = 40, kAround = 95, kBesideCaption = 146, kMinWidth = 245, kMinHeight = 175;
  CRect workArea;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &workArea, 0);
  // The largest box of 7 to 5 that fits: a work area of 1920 x 1040 gives 1040 / 5 * 7 = 1456 and
  // 1456 / 7 * 5 = 1040. Dividing first drops remainders, so neither side exceeds the area.
  const int widest = std::min(workArea.Width(), workArea.Height() / 5 * 7), highest = widest / 7 * 5;
  duPlugin* measure = Element(L"box_btn_template");
  const auto extent = [&](const CString& text) {
    SetPluginText(measure, text);
    return GetPluginTextExtent(measure);
  };
  const auto shorten = [&](const CString& text, int room) {
    return Shorten(text, [&](const CString& shorter) { return extent(shorter).cx <= room; });
  };
  std::vector<CString> lines = SplitLines(text_);
  CSize line(0, std::max<int>(20, extent(L"…").cy));
  // With highest = 1040 and lines of 20 this is (1040 - 95) / 25 = 37; further lines are cut off.
  const auto maxLines = static_cast<size_t>((highest - kAround) / (line.cy + kLineGap));
  if (lines.size() > maxLines) lines.resize(maxLines);
  for (CString& text : lines) {
    text = shorten(text, widest - kEdges);
    line.cx = std::max(line.cx, extent(text).cx);
  }
  const CString caption = shorten(caption_, widest - kBesideCaption);
  const int text = static_cast<int>(lines.size()) * (line.cy + kLineGap), row = ButtonRow();
  int width = std::max({int{line.cx} + kEdges, row + kEdges, int{extent(caption).cx} + kBesideCaption, kMinWidth});
  int height = std::max(text + kAround, kMinHeight);
  // Enlarges the side that is too short. Ten lines of 20 need 10 * 25 + 95 = 345, more than 245 /
  // 7 * 5 = 175, so the width becomes 345 / 5 * 7 = 483.
  if (const int matching = width / 7 * 5; height > matching) {
    width = height / 5 * 7;
  } else {
    height = matching;
  }
  SetWindowPos(nullptr, 0, 0, width, height, SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);

  SetPluginText(Element(kWindow), caption);
  EnablePlugin(Element(L"box_sys_close_btn"), !MustChoose());
  // Centres the lines between 50 pixels at the top and 45 at the bottom, which make up kAround.
  // One line of 20 in a box of 175 starts at (175 - 25 - 95) / 2 + 50 = 77.
  PlaceLines(lines, CRect(CPoint((width - line.cx) / 2, (height - text - kAround) / 2 + 50), line));
  PlaceButtons(CPoint((width - row) / 2, height - 40));
}

// Each call adds copies of the model element and removes none, so the box must be laid out only
// once, as Open does.
void CZoltMessageBoxImpl::PlaceLines(const std::vector<CString>& lines, CRect place) {
  duPlugin* model = Element(L"box_one_line_of_message");
  for (size_t i = 0; i < lines.size(); ++i) {
    duPlugin* line = Plugin_Clone(model, Element(kWindow), nullptr, static_cast<int>(i));
    SetPluginText(line, lines[i]);
    SetPluginRect(line, place);
    place.OffsetRect(0, place.Height() + kLineGap);
  }
  ShowPlugin(model, false);
}

// Shows one element per answer and leaves the others as the skin has them. Three answers are the
// limit, as kButtons has no more.
void CZoltMessageBoxImpl::PlaceButtons(CPoint place) {
  for (size_t i = 0; i < answers_.size(); ++i) {
    duPlugin* button = Element(kButtons[i]);
    SetPluginText(button, LoadDllString(TextOf(answers_[i])));
    SetPluginRect(button, CRect(place, kButton));
    ShowPlugin(button, true);
    place.x += kButton.cx + kButtonGap;
  }
}

// No gap follows the last button: three buttons take 3 * 80 - 20 = 220.
int CZoltMessageBoxImpl::ButtonRow() const {
  return static_cast<int>(answers_.size()) * (kButton.cx + kButtonGap) - kButtonGap;
}

// True for several buttons without Cancel: the box cannot be closed without an answer.
bool CZoltMessageBoxImpl::MustChoose() const {
  return answers_.size() > 1 && std::count(answers_.begin(), answers_.end(), IDCANCEL) == 0;
}

LRESULT CZoltMessageBoxImpl::OnDirectUiNotify(WPARAM element, LPARAM event) {
  static constexpr duAnswer<CZoltMessageBoxImpl> answers[] = {
      {L"box_btn_*", DU_CLICK, &CZoltMessageBoxImpl::OnButton},
      {L"box_sys_close_btn", DU_CLICK, &CZoltMessageBoxImpl::OnCloseButton},
  };
  return AnswerNotification(*this, answers, std::size(answers), element, event);
}

// Element i belongs to answer i, as PlaceButtons has set them. The pattern box_btn_* also fits
// box_btn_template, whose name equals none here and so gives no answer.
LRESULT CZoltMessageBoxImpl::OnButton(duPlugin* button, uintptr_t, uintptr_t) {
  const CString name = GetPluginName(button);
  for (size_t i = 0; i < answers_.size(); ++i)
    if (name == kButtons[i]) End(answers_[i]);
  return 0;
}

BOOL CZoltMessageBoxImpl::PreTranslateMessage(MSG* message) {
  if (message->message != WM_KEYDOWN) return CDialog::PreTranslateMessage(message);
  switch (message->wParam) {
    case VK_RETURN:
    case VK_SPACE:
      OnOK();
      return TRUE;
    case VK_ESCAPE:
      OnCancel();
      return TRUE;
    default:
      return AnswerByKey(message->wParam) || CDialog::PreTranslateMessage(message);
  }
}

// Some buttons have their key in the text: "是(Y)".
BOOL CZoltMessageBoxImpl::AnswerByKey(WPARAM key) {
  // For letter keys the key code is the capital letter, so the N key is looked up as "(N)".
  const CString name = CString(L"(") + static_cast<wchar_t>(key) + L")";
  for (const int answer : answers_)
    if (LoadDllString(TextOf(answer)).Find(name) >= 0) return End(answer), TRUE;
  return FALSE;
}

// A box with a single button may be closed: MB_OK gives IDCANCEL here, although it has no such
// button. Where the user must choose, escape_ answers, and 0 leaves the box open.
void CZoltMessageBoxImpl::OnCancel() {
  if (const int answer = MustChoose() ? escape_ : IDCANCEL) End(answer);
}

// Ends the shade too, since Ask waits in the shade's modal loop and would not return otherwise.
void CZoltMessageBoxImpl::End(int result) {
  EndDialog(result);
  shade_->EndDialog(result);
}

CString LoadText(UINT id) {
  CString text;
  if (id) text.LoadString(id);
  return text;
}

// Returns a button id. The system's box gets the whole `type`, but `escape` has no counterpart
// there.
int Ask(const wchar_t* text, const wchar_t* caption, UINT type, int escape) {
  const INT_PTR result = CZoltTransMsgBox(text, caption, type, escape).DoModal();
  // Without a skin the box cannot open: show the system's message box.
  return result < 0 ? ::MessageBox(nullptr, text, caption, type) : static_cast<int>(result);
}

}  // namespace

int ZoltMessageBox(const wchar_t* text, const wchar_t* caption, UINT type, CWnd*) {
  return Ask(text, caption, type, 0);
}

int ZoltMessageBox(UINT textId, UINT captionId, UINT type, CWnd* parent) {
  return ZoltMessageBox(LoadText(textId), LoadText(captionId), type, parent);
}

bool AskToReplace(const CString& question, const CString& caption) {
  return Ask(question, caption, MB_YESNO | MB_ICONINFORMATION, IDNO) == IDYES;
}

CString GetMessageCaption() {
  return LoadDllString(8286);
}

}  // namespace controls
