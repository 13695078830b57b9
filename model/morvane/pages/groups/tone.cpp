/*
 * Lets the user play, replace and restore the first tone of a screen. OnCommand sends each control
 * to its handler; imports and resets store their path through ApplyTone, and RefreshTonePage ends
 * playback. When a tone has ended, OnMciNotify starts it again by way of a short timer. ShowState
 * derives buttons, caption and picture from m_tone, m_name, m_isPlaying and m_hasImported, so it
 * must run after a change to any of them while the window exists.
 */
#include "model/morvane/pages/groups/tone.h"

#include "model/morvane/pages/import/tone_import.h"
#include "model/morvane/pages/widgets/old_button.h"
#include "model/morvane/shell/module.h"
#include "model/morvane/themedata/editor_services.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/classes/message_box.h"
#include "platform/files/files.h"
#include "platform/files/replace.h"
#include "platform/sound/sound.h"

namespace morvane {

IMPLEMENT_DYNCREATE(CTabToneDlg, CItemPage)

BEGIN_MESSAGE_MAP(CTabToneDlg, CItemPage)
  ON_WM_DRAWITEM()
  ON_WM_SHOWWINDOW()
  ON_WM_DESTROY()
  ON_WM_TIMER()
  ON_MESSAGE(MM_MCINOTIFY, &CTabToneDlg::OnMciNotify)
END_MESSAGE_MAP()

namespace {

enum : int {
  kList = 1004,
  kPlay = 1024,
  kBrowse = 1025,
  kStop = 1026,
  kReset = 1027,
  kPicture = 1138,
  kCaption = 1142
};
enum : UINT { kStillPicture = 10126, kPlayingPicture };
// Names without a number count on from the one before: kNotHeardHere is 10086 and kNotFound 10087,
// so the order must stay.
enum : UINT { kCorrupted = 10085, kNotHeardHere, kNotFound, kMidiTooLarge = 10089, kNoMidiPlayer = 10102 };
constexpr UINT_PTR kAgain = 1;

constexpr struct {
  int id;
  UINT text;
} kButtons[] = {{kPlay, 1288}, {kStop, 1290}, {kBrowse, 1292}, {kReset, 1293}};

void ShowMessageBox(UINT text, UINT icon = MB_ICONINFORMATION) {
  GetPageServices().ask(LoadResString(text), MB_OK | icon);
}

// Looks at the last three characters only, so the ending must be three letters without the dot.
bool EndsWith(const CString& path, const wchar_t* ending) {
  return path.Right(3).CompareNoCase(ending) == 0;
}

// ImportTone gets this as its check. 102,400 bytes still pass, 102,401 do not; other types, and
// files whose size cannot be read, pass here too.
bool IsMidiSmallEnough(const CString& path) {
  constexpr int kMaxSize = 102'400;
  FileInfo file;
  if (!EndsWith(path, L"mid") || !GetFileInfo(path, file) || file.size <= kMaxSize) return true;
  ShowMessageBox(kMidiTooLarge, MB_ICONHAND);
  return false;
}

// The screen's first tone. Pages never show others.
CXMLToneInfo FindTone(const CString& screenId) {
  for (const CControlSet& set : CScreenManager::LoadScreenDetails(screenId).controlSets) {
    if (set.kind != ControlSetKind::BASIC_CONTROL_SET) continue;
    for (const CControl& control : set.controlList)
      if (control.type == ControlType::AUDIO_CONTROL && !control.tones.empty()) return control.tones.front();
  }
  return {};
}

}  // namespace

BOOL CTabToneDlg::OnInitDialog() {
  CItemPage::OnInitDialog();
  m_picture.SubclassDlgItem(kPicture, this);
  LoadTone();
  if (!m_tone.ToneId.IsEmpty()) {
    SendDlgItemMessage(kList, LB_ADDSTRING, 0, reinterpret_cast<LPARAM>(m_tone.ToneString.c_str()));
    SendDlgItemMessage(kList, LB_SETCURSEL, 0);
  }
  ShowState();
  return TRUE;
}

void CTabToneDlg::LoadTone() {
  m_tone = FindTone(m_csScreenId);
  m_openingPath = m_tone.TonePath;
  m_hasImported = false;
  // Cleared first, so that no bytes of an earlier tone stay behind if the file cannot be read.
  // OnReset takes empty bytes as nothing to write back.
  m_openingBytes.clear();
  ReadWholeFile(m_openingPath, m_openingBytes);
  m_name = EndsWith(m_openingPath, L"mp3") ? CString() : NameOf(m_openingPath);
}

// Updates the page if another theme was opened.
void CTabToneDlg::LoadSections() {
  // ApplyTone changes both paths together, so a difference means that the tone was changed
  // elsewhere.
  if (!m_hWnd || FindTone(m_csScreenId).TonePath == m_tone.TonePath) return;
  LoadTone();
  RefreshTonePage();
}

void CTabToneDlg::ShowState() {
  const bool canPlay = !m_name.IsEmpty() && !EndsWith(m_name, L"mp3");
  const auto enable = [this](int id, bool isEnabled) {
    GetDlgItem(id)->EnableWindow(isEnabled && !m_tone.ToneId.IsEmpty());
  };
  enable(kPlay, !m_isPlaying && canPlay);
  enable(kStop, m_isPlaying);
  enable(kBrowse, !m_isPlaying);
  // An imported mp3 or damaged file cannot be played but can still be reset, thanks to
  // m_hasImported.
  enable(kReset, !m_isPlaying && (canPlay || m_hasImported));
  SetDlgItemText(kCaption, m_isPlaying ? L"Playing - " + m_name : m_name);
  GetDlgItem(kCaption)->ShowWindow(m_name.IsEmpty() ? SW_HIDE : SW_SHOW);
  const UINT picture = m_isPlaying ? kPlayingPicture : kStillPicture;
  m_picture.LoadFromMemory(GetResource(GetModuleInstance(), MAKEINTRESOURCE(picture), L"PNG"));
}

void CTabToneDlg::OnDrawItem(int id, DRAWITEMSTRUCT* item) {
  for (const auto& button : kButtons)
    if (id == button.id) return DrawOldButton(*item, button.text);
  CItemPage::OnDrawItem(id, item);
}

// --- What the user does

BOOL CTabToneDlg::OnCommand(WPARAM wParam, LPARAM lParam) {
  const struct {
    int id, code;
    void (CTabToneDlg::*answer)();
  } commands[] = {{kPlay, BN_CLICKED, &CTabToneDlg::OnPlay},
                  {kBrowse, BN_CLICKED, &CTabToneDlg::OnBrowse},
                  {kStop, BN_CLICKED, &CTabToneDlg::RefreshTonePage},
                  {kReset, BN_CLICKED, &CTabToneDlg::OnReset},
                  {kList, LBN_SELCHANGE, &CTabToneDlg::OnToneSelChange}};
  for (const auto& command : commands) {
    if (LOWORD(wParam) != command.id || HIWORD(wParam) != command.code) continue;
    if (!m_tone.ToneId.IsEmpty()) (this->*command.answer)();
    // The handler may have disabled the clicked button, which would keep the focus but take no
    // keys, so the page takes it. The handle is null if the window was closed during a handler's
    // dialog.
    if (command.id != kList && m_hWnd) SetFocus();
    return TRUE;
  }
  return CItemPage::OnCommand(wParam, lParam);
}

void CTabToneDlg::OnPlay() {
  PathFileExists(m_tone.TonePath) ? void(PlayTone()) : ShowMessageBox(kNotFound);
}

void CTabToneDlg::OnBrowse() {
  const CString path = ImportTone(this, IsMidiSmallEnough);
  if (path.IsEmpty()) return;
  m_name = NameOf(path);
  m_hasImported = true;
  ApplyTone(path);
  if (!m_hWnd) return;  // the page was closed while the user chose
  if (EndsWith(path, L"mp3")) {
    ShowState();
    ShowMessageBox(kNotHeardHere);
  } else if (!PlayTone()) {
    // A damaged file must not stay in the theme, so its path is emptied. A missing synthesiser is
    // no damage: PlayTone returns true and the import stays.
    ApplyTone(L"");
  }
}

// Restores content as well as path. If the opening tone was itself an import, a later one of the
// same type has overwritten its file, so the bytes kept by LoadTone are written back first; an
// unchanged file is left alone.
void CTabToneDlg::OnReset() {
  m_name = EndsWith(m_openingPath, L"mp3") ? CString() : NameOf(m_openingPath);
  std::string bytes;
  ReadWholeFile(m_openingPath, bytes);
  if (!m_openingBytes.empty() && bytes != m_openingBytes)  // all imported tones have the same path
    ReplaceWholeFile(m_openingPath, m_openingBytes, false);
  ApplyTone(m_openingPath);
  m_hasImported = false;
  RefreshTonePage();
}

void CTabToneDlg::OnToneSelChange() {
  SendToPreview(WM_SHOW_PREVIEW_ITEM, SendDlgItemMessage(kList, LB_GETCURSEL));
}

void CTabToneDlg::ApplyTone(const CString& path) {
  m_tone.TonePath = path;
  CScreenManager::SetTonePath(m_csScreenId, m_tone.ToneId, path);
  MarkThemeUnsaved();
}

// --- Sound

bool CTabToneDlg::PlayTone() {
  const SoundResult result = CSound::Play(m_tone.TonePath, m_hWnd);
  const bool isGood = result == kSoundPlays || result == kSoundNoSynthesiser;
  m_isPlaying = result == kSoundPlays;
  // Without a name ShowState disables Play. It runs before the message box, so the page is already
  // up to date while the box is open.
  if (!isGood) m_name.Empty();
  ShowState();
  if (!m_isPlaying) ShowMessageBox(isGood ? kNoMidiPlayer : kCorrupted);
  return isGood;
}

void CTabToneDlg::RefreshTonePage() {
  // A repeat that is still pending would otherwise restart a tone that the user starts within the
  // next 20 ms.
  KillTimer(kAgain);
  if (m_isPlaying) CSound::Stop();
  m_isPlaying = false;
  ShowState();
}

// Repeats a MIDI tone until it is stopped. The notice of its end may arrive after that.
LRESULT CTabToneDlg::OnMciNotify(WPARAM how, LPARAM) {
  constexpr UINT kPause = 20;
  if (!m_isPlaying) return 0;
  // Only a tone that played to its end is repeated; an aborted or failed one puts the page back to
  // rest.
  how == MCI_NOTIFY_SUCCESSFUL ? void(SetTimer(kAgain, kPause)) : RefreshTonePage();
  return 0;
}

// Windows timers go on ticking, so this one is killed at once and set again by the next notice. If
// the file has gone meanwhile, the page returns to rest without a message.
void CTabToneDlg::OnTimer(UINT_PTR id) {
  KillTimer(id);
  if (m_isPlaying && CSound::Play(m_tone.TonePath, m_hWnd) != kSoundPlays) RefreshTonePage();
}

void CTabToneDlg::OnShowWindow(BOOL show, UINT why) {
  CItemPage::OnShowWindow(show, why);
  if (!show && m_isPlaying) RefreshTonePage();
}

void CTabToneDlg::OnDestroy() {
  if (m_isPlaying) CSound::Stop();
  // The same object can get a new window, and OnInitDialog does not clear this flag.
  m_isPlaying = false;
  CItemPage::OnDestroy();
}

}  // namespace morvane
