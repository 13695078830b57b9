/*
 * Shows web pictures by category, size and format as a page of the picker, which gets it from the
 * function registered at start-up. A changed field stores its choice and calls RequestPictures,
 * which starts again at page 1. The grid reports selection, use and page counts through the
 * listener methods, and the links ask the grid for another page. The chosen file goes to the
 * parent as a message.
 */
#include "controls/online/sucai_dlg.h"

#include <utility>

#include "companions/skarda/skarda.h"
#include "controls/base/library.h"
#include "controls/base/messages.h"
#include "controls/base/skin.h"
#include "controls/dialogs/picker.h"
#include "controls/util/settings.h"

namespace controls {
namespace {

constexpr UINT kTemplate = 32776, kStart = WM_USER + 0x101;
const CSize kSize(567, 649);
const CRect kGrid(5, 60, 562, 529), kLinks(5, 529, 562, 589);

// The order of the ids becomes the order of the combo entries, and the first text is the initial
// choice.
std::vector<CString> LoadTexts(std::initializer_list<UINT> ids) {
  std::vector<CString> texts;
  for (const UINT id : ids) texts.push_back(LoadDllString(id));
  return texts;
}

CString Describe(CSize size) {
  CString text;
  text.Format(L"%d*%d", size.cx, size.cy);
  return text;
}

// Returns null if the settings have no address of a server.
std::unique_ptr<CWnd> CreateWebPicDlg(CWnd* picker, CSize requiredSize) {
  CString address;
  if (!CFileOperate::ReadIniFileInfo(L"url", L"RequestPicUrl", address)) return nullptr;
  auto page = std::make_unique<CSucaiDlg>(requiredSize);
  if (!page->CreateIn(picker)) return nullptr;
  return page;
}
// The comma expression registers the function while the program's static objects are initialized,
// and gives the constant its value.
[[maybe_unused]] const bool isOffered = (CContainerDlgNew::SetMaterialPage(CreateWebPicDlg), true);

}  // namespace

BEGIN_MESSAGE_MAP(CSucaiDlg, CDialog)
  ON_WM_SHOWWINDOW()
  ON_MESSAGE(kStart, &CSucaiDlg::OnStart)
  ON_MESSAGE(WM_DIRECTUI_NOTIFY, &CSucaiDlg::OnDirectUiNotify)
END_MESSAGE_MAP()

CSucaiDlg::CSucaiDlg(CSize requiredSize)
    : size_(Describe(requiredSize)),
      tags_(LoadTexts({64042, 64044, 64045, 64046, 64047, 64048, 64049, 64050, 64051, 64052, 64053})),
      formats_(LoadTexts({64043, 64054, 64055, 64056, 64057})),
      tag_(tags_[0]),
      dimension_(size_),
      ext_(formats_[0]) {}

BOOL CSucaiDlg::CreateIn(CWnd* picker) {
  DialogTemplate empty;
  return ReadLibraryDialog(MAKEINTRESOURCE(kTemplate), empty) && CreateIndirect(empty, picker);
}

BOOL CSucaiDlg::OnInitDialog() {
  CDialog::OnInitDialog();
  WindowManager_Attach(CLoadSkarda::m_pWinManager, m_hWnd, L"sucai_dialog");
  // Sets only the size; the flags keep position, stacking order and activation.
  SetWindowPos(nullptr, 0, 0, kSize.cx, kSize.cy, SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
  FillCombo(L"combobox_img_type", tags_);
  FillCombo(L"combobox_img_format", formats_);
  grid_.Create(WS_CHILD | WS_VISIBLE, kGrid, this);
  links_.Create(WS_CHILD | WS_VISIBLE, kLinks, this);
  return TRUE;
}

// Loads only when it is first shown: until then it needs neither the server nor the web engine.
void CSucaiDlg::OnShowWindow(BOOL show, UINT why) {
  CDialog::OnShowWindow(show, why);
  // exchange runs only if show is true, so hiding the window does not use up the first load. The
  // message is posted, so loading waits until this handler has returned.
  if (show && !std::exchange(isStarted_, true)) PostMessage(kStart);
}

LRESULT CSucaiDlg::OnStart(WPARAM, LPARAM) {
  links_.Load();
  return RequestPictures(), 0;
}

void CSucaiDlg::RequestPictures() {
  links_.ShowPageStrip(1, 0);  // the old links would open pages of the new choice
  grid_.RequestPictures(tag_, dimension_, ext_, 1);
}

// The entries are added in the order of `texts`, because the change handlers use the entry's index
// for the same vector.
void CSucaiDlg::FillCombo(const wchar_t* name, const std::vector<CString>& texts) {
  duPlugin* const combo = GetPluginByName(m_hWnd, name);
  for (const CString& text : texts) AppendComboEntry(combo, text);
  SelectComboEntry(combo, 0);
}

BOOL CSucaiDlg::PreTranslateMessage(MSG* message) {
  if (message->message != WM_KEYDOWN) return CDialog::PreTranslateMessage(message);
  // Both keys are handled before CDialog gets them, and TRUE ends their processing.
  if (message->wParam == VK_RETURN) return OnUse(), TRUE;
  if (message->wParam == VK_ESCAPE) return GetParent()->PostMessage(WM_MATERIAL_CANCEL), TRUE;
  return CDialog::PreTranslateMessage(message);
}

// --- Events of the grid

void CSucaiDlg::OnSelectionChanged(bool hasSelection) {
  for (const wchar_t* name : {L"preview_button", L"confirm_button"})
    EnablePlugin(GetPluginByName(m_hWnd, name), hasSelection);
}

void CSucaiDlg::OnUse() {
  const CString file = grid_.UsePicture();
  // Sent, not posted: the pointer is into the local `file`, which must live until the parent has
  // handled the message. Nothing is sent if the grid gives no file.
  if (!file.IsEmpty()) GetParent()->SendMessage(WM_MATERIAL_OK, reinterpret_cast<WPARAM>(file.GetString()));
}

// --- Events of the buttons and fields

LRESULT CSucaiDlg::OnDirectUiNotify(WPARAM element, LPARAM event) {
  static constexpr duAnswer<CSucaiDlg> answers[] = {
      {L"preview_button", DU_CLICK, &CSucaiDlg::OnPreviewBtnClick},
      {L"confirm_button", DU_CLICK, &CSucaiDlg::OnConfirmBtnClick},
      {L"cancel_button", DU_CLICK, &CSucaiDlg::OnCancelBtnClick},
      {L"cur_size_radio", DU_RADIO_CHOSEN, &CSucaiDlg::OnCurSizeRadio},
      {L"other_size_radio", DU_RADIO_CHOSEN, &CSucaiDlg::OnOtherSizeRadio},
      {L"combobox_img_type", DU_COMBO_CHOSEN, &CSucaiDlg::OnImgTypeChange},
      {L"combobox_img_format", DU_COMBO_CHOSEN, &CSucaiDlg::OnImgFormatChange},
  };
  return AnswerNotification(*this, answers, std::size(answers), element, event);
}

LRESULT CSucaiDlg::OnCancelBtnClick(duPlugin*, uintptr_t, uintptr_t) {
  return GetParent()->PostMessage(WM_MATERIAL_CANCEL), 0;
}
LRESULT CSucaiDlg::OnCurSizeRadio(duPlugin*, uintptr_t, uintptr_t) {
  dimension_ = size_;
  return RequestPictures(), 0;
}
LRESULT CSucaiDlg::OnOtherSizeRadio(duPlugin*, uintptr_t, uintptr_t) {
  // For a required size of 228 x 60 this asks for "非228*60".
  dimension_ = L"非" + size_;
  return RequestPictures(), 0;
}
LRESULT CSucaiDlg::OnImgTypeChange(duPlugin*, uintptr_t index, uintptr_t) {
  // at throws if the index is outside the list.
  tag_ = tags_.at(index);
  return RequestPictures(), 0;
}
LRESULT CSucaiDlg::OnImgFormatChange(duPlugin*, uintptr_t index, uintptr_t) {
  ext_ = formats_.at(index);
  return RequestPictures(), 0;
}

}  // namespace controls
