/*
 * Runs a file chooser for a CFileDialog, either as a dialog of its own or as a child window. Enter
 * changes the folder, ListFiles fills the list, and OnNameChanged turns the text of the name box
 * into `client_.path_`. A row of the list is an index into `files_`, so the two must be refilled
 * together. OnOK enters a folder or checks the path with the client, and End reports the result.
 */
#include "platform/classes/file_browser.h"

#include <fnmatch.h>

#include <algorithm>

#include "platform/classes/file_dialog.h"
#include "platform/controls/look.h"

namespace {

// Selections in the range kFolderList to kTypeList are handled as choices from a drop-down list,
// so kFiles has to stay outside it.
enum : UINT { kUp = 100, kFolders, kFolderList, kTypes, kTypeList, kFiles, kName };
// An entry of a drop-down list was chosen. After a click it is posted, so that the list has finished with the click.
constexpr UINT WM_CHOSEN = WM_APP + 1;

constexpr int kMargin = 20, kWidth = 640, kListHeight = 214, kHead = 28, kRow = 26, kField = 30, kGap = 8,
              kButton = 100;
// Measured from the left edge of the card. Rows begin one pixel further right, which is why
// DrawFile subtracts 1.
constexpr int kSizeColumn = 320, kTimeColumn = 420;

CString Join(const CString& folder, const CString& name) {
  return folder.Right(1) == L"\\" ? folder + name : folder + L"\\" + name;
}

CString SizeText(ULONGLONG bytes) {
  constexpr double kKilo = 1024, kMega = 1024 * kKilo;
  CString text;
  if (bytes < kMega) {
    // An empty file shows as "1 KB", as does any file below that size. From 1,048,576 bytes on the
    // text is in MB, so 1,572,864 bytes give "1.50 MB".
    text.Format(L"%.0f KB", std::max(1.0, static_cast<double>(bytes) / kKilo));
  } else {
    text.Format(L"%.2f MB", static_cast<double>(bytes) / kMega);
  }
  return text;
}

// Ignores case. "*.*" means everything.
bool MatchesPattern(const CString& name, const CString& pattern) {
  // As an ordinary pattern it would demand a dot and leave out a name such as README.
  if (pattern == L"*.*") return true;
  // Both are copied before MakeLower, which changes a string in place. FNM_NOESCAPE makes a
  // backslash an ordinary character.
  return fnmatch(ToUtf8(CString(pattern).MakeLower()).c_str(), ToUtf8(CString(name).MakeLower()).c_str(),
                 FNM_NOESCAPE) == 0;
}

bool IsPicture(const CString& name) {
  static const wchar_t* const kinds[] = {L"*.png", L"*.jpg", L"*.jpeg", L"*.gif", L"*.bmp", L"*.tif", L"*.tiff"};
  return std::any_of(std::begin(kinds), std::end(kinds),
                     [&](const wchar_t* kind) { return MatchesPattern(name, kind); });
}

}  // namespace

// --- The field with a list

void DropField::Create(CWnd* parent) {
  field.Create(L"", WS_VISIBLE | WS_TABSTOP | BS_OWNERDRAW, CRect(), parent, fieldId);
  // Made without WS_VISIBLE, so it stays hidden until Open places it. It is a sibling of the
  // field, not its child, and may therefore reach beyond it.
  list_.Create(WS_BORDER | WS_VSCROLL | LBS_NOTIFY, CRect(), parent, listId);
}

// `selected` must be a valid index unless `entries` is empty, in which case the field is cleared.
void DropField::SetEntries(const std::vector<CString>& entries, int selected) {
  list_.ResetContent();
  for (const CString& entry : entries) list_.AddString(entry);
  list_.SetCurSel(selected);
  field.SetWindowText(entries.empty() ? L"" : entries[static_cast<size_t>(selected)].c_str());
}

void DropField::Open() {
  // A second press on the field closes the list again.
  if (IsOpen()) return Close();
  constexpr int kMaxRows = 8;
  // Remembered so that Close can undo selections that were only tried with the arrow keys.
  former_ = Selected();
  CRect place, around;
  field.GetWindowRect(place);
  field.GetParent()->ScreenToClient(place);
  field.GetParent()->GetClientRect(around);
  // Beyond eight entries the list keeps its height and scrolls.
  const int height = std::min(list_.GetCount(), kMaxRows) * list_.GetItemHeight(0) + 8;
  // If the list would reach past the parent's lower edge, it opens above the field, with the same
  // gap of two pixels.
  const bool below = place.bottom + 2 + height <= around.bottom;
  place.top = below ? place.bottom + 2 : place.top - 2 - height;
  place.bottom = place.top + height;
  // Moved to the top of its siblings, since it covers other controls of the window.
  list_.SetWindowPos(&CWnd::wndTop, place.left, place.top, place.Width(), place.Height(), SWP_SHOWWINDOW);
  // With the focus here, a click elsewhere takes it away and the resulting LBN_KILLFOCUS closes
  // the list.
  list_.SetFocus();
}

void DropField::Press(HWND window) {
  if (window == list_.m_hWnd) list_.SetCurSel(-1);  // otherwise a click on the selected row would send no notification
}

void DropField::Close() {
  if (!IsOpen()) return;
  // This overwrites the current selection, so whoever wants the chosen row must read it before
  // calling Close.
  list_.SetCurSel(former_);
  // Asked before the list is hidden, because hiding takes the focus from it. If the user has
  // already moved on to another control, the focus stays there.
  const bool focused = CWnd::GetFocus() == &list_;
  list_.ShowWindow(SW_HIDE);
  if (focused) field.SetFocus();
}

// The list loses the focus. If the reason is a click on the field, that click closes the list.
void DropField::Leave() {
  // If the list closed here already, the click on the field would find it closed and open it
  // again.
  if (CWnd::GetFocus() != &field) Close();
}

void DropField::Draw(const DRAWITEMSTRUCT& item, bool folder) const {
  const bool focused = item.itemState & ODS_FOCUS;
  const CRect rect = item.rcItem;
  look::Draw(item.hDC, rect, {look::kPaper, focused ? look::kAccent : look::kEdge, 6, focused ? 2.0 : 1.0});
  CRect text(rect.left + 10, rect.top - 1, rect.right - 30, rect.bottom - 1);
  if (folder) {
    look::Draw(item.hDC, CRect(rect.left + 8, rect.top, rect.left + 28, rect.bottom), look::Icon::kFolder, look::kAmber,
               18);
    text.left = rect.left + 36;
  }
  CString content;
  // The entry to show is the button's own text, which SetEntries has set.
  field.GetWindowText(content);
  look::Draw(item.hDC, text, content, look::kText, DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX | DT_END_ELLIPSIS);
  look::Draw(item.hDC, CRect(rect.right - 28, rect.top, rect.right - 6, rect.bottom), look::Icon::kDown, look::kQuiet,
             14);
}

// --- The window

BEGIN_MESSAGE_MAP(FileBrowser, CTitledDialog)
  ON_WM_PAINT()
  ON_WM_DRAWITEM()
  ON_LBN_SELCHANGE(kFiles, &FileBrowser::OnFileSelected)
  ON_LBN_DBLCLK(kFiles, &FileBrowser::OnOK)
  ON_EN_CHANGE(kName, &FileBrowser::OnNameChanged)
  ON_BN_CLICKED(kUp, &FileBrowser::OnUp)
  ON_BN_CLICKED(kFolders, &FileBrowser::OnOpenFolders)
  ON_BN_CLICKED(kTypes, &FileBrowser::OnOpenTypes)
  ON_LBN_KILLFOCUS(kFolderList, &FileBrowser::OnLeaveFolders)
  ON_LBN_KILLFOCUS(kTypeList, &FileBrowser::OnLeaveTypes)
  ON_CONTROL_RANGE(LBN_SELCHANGE, kFolderList, kTypeList, &FileBrowser::OnListClicked)
  ON_MESSAGE(WM_CHOSEN, &FileBrowser::OnChosen)
END_MESSAGE_MAP()

FileBrowser::FileBrowser(CFileDialog& client)
    : CTitledDialog(0u, client.owner_), client_(client), folders_(kFolders, kFolderList), types_(kTypes, kTypeList) {
  ReadTypes(client.filter_);
}

// Makes the chooser part of another window. The template has no size, since OnInitDialog builds
// the controls and sizes the window during CreateIndirect; SWP_NOSIZE then keeps that size while
// the window is moved and shown. Returns null if it can't be created.
CWnd* FileBrowser::CreateChild(CWnd* parent, POINT at) {
  DialogTemplate empty;
  empty.style = WS_CHILD;
  if (!CreateIndirect(empty, parent)) return nullptr;
  SetWindowPos(nullptr, at.x, at.y, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_SHOWWINDOW);
  return this;
}

// L"Themes (*.theme)|*.theme|Pictures|*.png;*.jpg||"
void FileBrowser::ReadTypes(CString filter) {
  if (filter.IsEmpty()) filter = L"所有文件 (*.*)|*.*||";
  int at = 0;
  // Tokens are read in pairs, label and patterns. The example gives "Themes (*.theme)" with one
  // pattern and "Pictures" with two; after the closing bars Tokenize sets `at` to -1 and the loop
  // ends.
  for (CString label = filter.Tokenize(L"|", at); at >= 0; label = filter.Tokenize(L"|", at)) {
    const CString patterns = filter.Tokenize(L"|", at);
    FileType type = {label, {}};
    int next = 0;
    for (CString one = patterns.Tokenize(L"; ", next); next >= 0; one = patterns.Tokenize(L"; ", next)) {
      type.patterns.push_back(one);
    }
    fileTypes_.push_back(type);
    // The last label had no patterns. It is kept with an empty list, and nothing is left to read.
    if (at < 0) break;
  }
}

// Takes the extension from the first pattern only: "*.png;*.jpg" gives "png". "*.*" leaves "*",
// which is a wildcard and no extension, so the result is empty.
CString FileBrowser::FileType::Extension() const {
  if (patterns.empty()) return {};
  const CString& first = patterns.front();
  const CString extension = first.Mid(first.ReverseFind(L'.') + 1);
  return extension.FindOneOf(L"*?") < 0 ? extension : CString();
}

BOOL FileBrowser::OnInitDialog() {
  CreateControls();
  CTitledDialog::OnInitDialog();
  SetWindowText(client_.open_ ? L"打开" : L"另存为");
  if (!CreateTemplate()) {
    EndDialog(-1);
    return FALSE;
  }
  // Set before Enter, as is the selected type below: Enter lists the files by that type and works
  // out the client's path.
  client_.typeExtension_ = fileTypes_[0].Extension();
  std::vector<CString> labels;
  for (const FileType& type : fileTypes_) labels.push_back(type.label);
  types_.SetEntries(labels, 0);

  // Read before Enter, which ends in OnNameChanged and there replaces the client's path according
  // to the still empty name box.
  const CString name = client_.GetFileName();
  Enter(client_.folder_);
  name_.SetWindowText(name);
  name_.SetSel(0, -1);
  client_.OnInitDone();
  name_.SetFocus();
  // The focus is already in the name box; TRUE would move it to the first control in the order of
  // Tab.
  return FALSE;
}

// Lays out the window from top to bottom, with `y` as the upper edge of the next row. Without a
// heading the card runs from 56 to 270, the name row begins at 282, the type row at 320, and the
// window is 640 by 370. The order of creation is also the order of Tab.
void FileBrowser::CreateControls() {
  const int right = kWidth - kMargin, middle = right - kButton - 10, fields = kMargin + 58;
  int y = Heading() ? Heading() : 16;
  Add(L"BUTTON", L"", WS_TABSTOP | BS_OWNERDRAW, CRect(CPoint(kMargin, y), CSize(kField, kField)), kUp);
  folders_.Create(this);
  folders_.field.MoveWindow(CRect(kMargin + kField + kGap, y, right, y + kField));
  y += kField + 10;

  card_ = CRect(kMargin, y, right, y + kListHeight);
  // Leaves the card's border and its strip of column titles uncovered, as OnPaint draws both.
  const CRect rows(card_.left + 1, card_.top + kHead, card_.right - 1, card_.bottom - 5);
  list_.Create(WS_VISIBLE | WS_TABSTOP | WS_VSCROLL | LBS_NOTIFY | LBS_OWNERDRAWFIXED, rows, this, kFiles);
  list_.SetItemHeight(0, kRow);
  y = card_.bottom + 12;

  name_.Create(WS_VISIBLE | WS_TABSTOP | WS_BORDER | ES_AUTOHSCROLL, CRect(fields, y, middle, y + kField), this, kName);
  Add(L"BUTTON", client_.open_ ? L"打开" : L"保存", WS_TABSTOP | BS_DEFPUSHBUTTON,
      CRect(right - kButton, y, right, y + kField), IDOK);
  // AddControl does this for a default button in a template; this one is added by hand.
  SetDefID(IDOK);
  y += kField + kGap;
  types_.Create(this);
  types_.field.MoveWindow(CRect(fields, y, middle, y + kField));
  Add(L"BUTTON", L"取消", WS_TABSTOP | BS_PUSHBUTTON, CRect(right - kButton, y, right, y + kField), IDCANCEL);
  Resize({kWidth, y + kField + kMargin});
}

// Creates the caller's template below everything else, with the same width.
bool FileBrowser::CreateTemplate() {
  DialogTemplate part;
  if (!client_.GetTemplate(part)) return false;
  // The template may describe a pop-up with a caption, but here it must be a child within this
  // window.
  part.style = (part.style & ~(WS_POPUP | WS_CAPTION)) | WS_CHILD | WS_VISIBLE;
  // Lets Tab go on into the controls of the nested dialog.
  part.exStyle |= WS_EX_CONTROLPARENT;
  CRect client;
  GetClientRect(client);
  const CSize size = DialogToPixels(CRect(0, 0, part.width, part.height)).Size();
  // Only a template with some height makes the window taller. 60 units are 98 pixels, so the
  // window grows by 98 + 8 = 106.
  if (size.cy > 0) Resize({client.Width(), client.Height() + size.cy + kGap});
  if (!client_.CreateIndirect(part, this)) return false;
  // `client` still holds the old size, so the part begins 8 pixels above the former lower edge,
  // within the margin under the type row.
  client_.MoveWindow(kMargin, client.bottom - kGap, client.Width() - 2 * kMargin, size.cy);
  return true;
}

// --- Folders and files

void FileBrowser::Enter(const CString& folder) {
  folder_ = ToInnerPath(ToMachinePath(folder));  // without a "\\" at the end: it would count as one more folder
  places_ = {folder_};
  while (places_.back() != FolderOf(places_.back())) places_.push_back(FolderOf(places_.back()));
  std::vector<CString> shown;
  for (const CString& place : places_) shown.push_back(ToShownPath(place));
  folders_.SetEntries(shown, 0);
  // Comes before OnNameChanged, which compares the name with `files_`.
  ListFiles();
  OnNameChanged();
}

void FileBrowser::ListFiles() {
  const FileType& type = fileTypes_[static_cast<size_t>(std::max(types_.Selected(), 0))];
  files_ = ListFolder(folder_);
  std::erase_if(files_, [&](const FileInfo& file) {
    if (file.name.GetAt(0) == L'.') return true;
    // Folders stay whatever the type, or the user couldn't reach the files inside them.
    if (file.IsFolder()) return false;
    return std::none_of(type.patterns.begin(), type.patterns.end(),
                        [&](const CString& pattern) { return MatchesPattern(file.name, pattern); });
  });
  // Folders come first; within each group the order of ListFolder is kept.
  std::stable_partition(files_.begin(), files_.end(), [](const FileInfo& file) { return file.IsFolder(); });
  folderWanted_ = false;  // nothing is selected any more
  list_.SetRedraw(FALSE);
  list_.ResetContent();
  // The rows need no text, since DrawFile takes everything from `files_`.
  for (size_t i = 0; i < files_.size(); ++i) list_.AddString(nullptr);
  list_.SetRedraw(TRUE);
  list_.Invalidate();
}

void FileBrowser::OnUp() {
  Enter(FolderOf(folder_));
}

// Selecting a folder changes neither name nor preview.
void FileBrowser::OnFileSelected() {
  const FileInfo& file = files_[static_cast<size_t>(list_.GetCurSel())];
  if (!file.IsFolder()) name_.SetWindowText(file.name);
  // Remembered until the name changes or the list is refilled; OnOK then enters the folder instead
  // of using the name.
  folderWanted_ = file.IsFolder();
}

void FileBrowser::OnNameChanged() {
  folderWanted_ = false;
  CString typed;
  name_.GetWindowText(typed);
  const auto isNamed = [&](const FileInfo& file) { return file.name == typed; };
  // Deselects a row that the name box no longer names, so that the next click on it counts as new.
  const int selected = list_.GetCurSel();
  if (selected >= 0 && !isNamed(files_[static_cast<size_t>(selected)])) list_.SetCurSel(-1);
  if (std::any_of(files_.begin(), files_.end(), isNamed)) {
    client_.path_ = Join(folder_, typed);  // not trimmed: the name may begin with a blank
  } else {
    // Trim changes `typed` itself, so Resolve gets the trimmed name. Blanks alone give an empty
    // path, with which OnOK does nothing.
    client_.path_ = typed.Trim().IsEmpty() ? CString() : Resolve(typed);
  }
  FileInfo info;
  // The client hears only of files that exist, and only once its own window has been created.
  if (client_.m_hWnd && GetFileInfo(client_.GetFinalPath(), info) && !info.IsFolder()) client_.OnFileNameChange();
}

// The user may type a name, or a path in the machine's form.
CString FileBrowser::Resolve(CString typed) const {
  // Tested before the slashes are replaced, since the first one marks a path in the machine's
  // form.
  if (typed.GetAt(0) == L'/') return ToInnerPath(ToUtf8(typed));
  typed.Replace(L'/', L'\\');
  if (typed.Mid(1, 2) == L":\\") return typed;
  CString path = folder_;
  while (typed.Left(3) == L"..\\") path = FolderOf(path), typed = typed.Mid(3);
  return typed == L".." ? FolderOf(path) : Join(path, typed);
}

// Enter, the button and a double click all arrive here. A folder is entered, and the window stays
// open; a file must pass every check below before End is called. The client is asked before the
// final path is formed.
void FileBrowser::OnOK() {
  if (folderWanted_) return Enter(Join(folder_, files_[static_cast<size_t>(list_.GetCurSel())].name));
  if (client_.path_.IsEmpty()) return;
  FileInfo info;
  if (GetFileInfo(client_.path_, info) && info.IsFolder()) {
    // Copied, because clearing the name box runs OnNameChanged, which empties `client_.path_`.
    const CString folder = client_.path_;
    name_.SetWindowText(L"");
    return Enter(folder);
  }
  if (!client_.open_ && !PathFileExists(client_.GetFolderPath())) {
    CString text;
    text.Format(L"找不到文件夹“%s”。", ToShownPath(client_.GetFolderPath()));
    MessageBox(text, L"另存为", MB_OK | MB_ICONEXCLAMATION);
    return;
  }
  // A nonzero answer means that the client refuses the name, and the window stays open.
  if (client_.OnFileNameOK()) return;
  // Enter can lead here with the button disabled. The client has had its say by now, but nothing
  // may be chosen.
  if (!::IsWindowEnabled(::GetDlgItem(m_hWnd, IDOK))) return;

  const CString chosen = client_.GetFinalPath();
  const bool exists = GetFileInfo(chosen, info);
  // To open, the file must exist; to save, it may be new. A folder is refused in both cases.
  if (exists ? info.IsFolder() : client_.open_) return;
  client_.path_ = chosen;
  End(IDOK);
}

void FileBrowser::End(int result) {
  if (result == IDOK) client_.StoreFolder();
  // A child has no modal loop to end, so the client is told instead.
  if (GetStyle() & WS_CHILD) return client_.OnChildDone(result);
  EndDialog(result);
}

// --- The drop-down lists

// A click chooses at once; arrow keys only move the selection.
void FileBrowser::OnListClicked(UINT listId) {
  // The button is still down while a click selects a row. With the keyboard the choice is made by
  // Enter, which PreTranslateMessage turns into the same message.
  if (GetKeyState(VK_LBUTTON) < 0) PostMessage(WM_CHOSEN, listId);
}

LRESULT FileBrowser::OnChosen(WPARAM listId, LPARAM) {
  DropField& field = listId == kFolderList ? folders_ : types_;
  // Read before Close, which puts the former selection back.
  const int chosen = field.Selected();
  field.Close();
  // Press has cleared the selection, so a click that hits no row arrives here with -1 and only
  // closes the list.
  if (chosen < 0) return 0;
  if (listId == kFolderList) {
    Enter(places_[static_cast<size_t>(chosen)]);
  } else {
    std::vector<CString> labels;
    for (const FileType& type : fileTypes_) labels.push_back(type.label);
    types_.SetEntries(labels, chosen);
    client_.typeExtension_ = fileTypes_[static_cast<size_t>(chosen)].Extension();
    ListFiles();
    OnNameChanged();  // a name without extension means another file now
  }
  return 0;
}

// Takes keys before the dialog does. While a list is open, Enter and Escape concern that list
// alone; left to the dialog, they would press the default button or cancel the whole window.
BOOL FileBrowser::PreTranslateMessage(MSG* message) {
  for (DropField* field : {&folders_, &types_}) {
    if (!field->IsOpen()) continue;
    // Has to happen before the list itself handles the click.
    if (message->message == WM_LBUTTONDOWN) field->Press(message->hwnd);
    if (message->message != WM_KEYDOWN) continue;
    if (message->wParam == VK_RETURN) return SendMessage(WM_CHOSEN, field->listId), TRUE;
    if (message->wParam == VK_ESCAPE) return field->Close(), TRUE;
  }
  // Enter calls `OnOK` even if the button is disabled, so that the client can say why.
  const bool isHere = message->hwnd == name_.m_hWnd || message->hwnd == list_.m_hWnd;
  if (isHere && message->message == WM_KEYDOWN && message->wParam == VK_RETURN) return OnOK(), TRUE;
  return CTitledDialog::PreTranslateMessage(message);
}

// --- Painting

void FileBrowser::OnPaint() {
  CPaintDC dc(this);
  dc.SelectObject(CFont::FromHandle(look::DefaultFont()));
  look::Draw(dc, card_, {look::kCard, look::kLine, 8, 1});
  CRect head(card_.left + 1, card_.top + 1, card_.right - 1, card_.top + kHead);
  // Drawn twice to round only the upper corners: the second, square piece begins ten pixels lower
  // and covers the rounded lower ones.
  look::Draw(dc, head, {look::kSoft, CLR_INVALID, 7, 1});
  head.top += 10;
  look::Draw(dc, head, {look::kSoft, CLR_INVALID, 0, 1});

  constexpr UINT kLine = DT_SINGLELINE | DT_VCENTER;
  const CRect titles(card_.left, card_.top, card_.right, card_.top + kHead - 1);
  look::Draw(dc, titles + CPoint(44, 0), L"名称", look::kQuiet, kLine);
  look::Draw(dc, titles + CPoint(kSizeColumn, 0), L"大小", look::kQuiet, kLine);
  look::Draw(dc, titles + CPoint(kTimeColumn, 0), L"修改时间", look::kQuiet, kLine);

  // These labels are painted, not controls, so their place repeats the layout of CreateControls.
  // The rows are kField + kGap = 38 pixels apart.
  CRect label(kMargin, card_.bottom + 11, kMargin + 58, card_.bottom + 11 + kField);
  look::Draw(dc, label, L"文件名", look::kText, kLine);
  look::Draw(dc, label + CPoint(0, kField + kGap), L"类型", look::kText, kLine);
}

void FileBrowser::OnDrawItem(int id, DRAWITEMSTRUCT* item) {
  switch (id) {
    case kFiles:
      return DrawFile(*item);
    case kFolders:
      return folders_.Draw(*item, true);
    case kTypes:
      return types_.Draw(*item, false);
    case kUp:
      return DrawUp(*item);
    default:
      return CTitledDialog::OnDrawItem(id, item);
  }
}

void FileBrowser::DrawUp(const DRAWITEMSTRUCT& item) {
  const UINT state = item.itemState;
  const COLORREF background = state & ODS_SELECTED   ? look::kPressSoft
                              : state & ODS_HOTLIGHT ? look::kSoft
                                                     : look::kCard;
  const bool focused = state & ODS_FOCUS;
  look::Draw(item.hDC, item.rcItem,
             {background, focused ? look::kAccent : look::kEdge, kField / 2.0, focused ? 2.0 : 1.0});
  look::Draw(item.hDC, item.rcItem, look::Icon::kUpwards, look::kAccent, 16);
}

void FileBrowser::DrawFile(const DRAWITEMSTRUCT& item) const {
  // Also covers an empty list, for which the number of the item is -1 and, being unsigned, larger
  // than any index.
  if (item.itemID >= files_.size()) return;
  const FileInfo& file = files_[item.itemID];
  const CRect row = item.rcItem;
  CRect plate = row;
  plate.DeflateRect(4, 1);
  const bool selected = item.itemState & ODS_SELECTED;
  look::DrawRow(item.hDC, plate, selected, item.itemState & ODS_HOTLIGHT, item.itemState & ODS_FOCUS);

  const CRect icon(row.left + 14, row.top, row.left + 34, row.bottom);
  if (file.IsFolder()) {
    look::Draw(item.hDC, icon, look::Icon::kFolder, look::kAmber, 18);
  } else if (IsPicture(file.name)) {
    look::Draw(item.hDC, icon, look::Icon::kPicture, look::kAccent, 18);
  } else {
    look::Draw(item.hDC, icon, look::Icon::kFile, look::kIcon, 18);
  }
  // DT_NOPREFIX shows an "&" in a file name as it is, instead of underlining the next letter.
  constexpr UINT kLine = DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX | DT_END_ELLIPSIS;
  const auto column = [&](int left, int right) {
    return CRect(row.left + left, row.top - 1, row.left + right, row.bottom - 1);
  };
  look::Draw(item.hDC, column(43, kSizeColumn - 10), file.name, selected ? look::kInk : look::kText, kLine);
  // The size column stays blank for a folder.
  if (!file.IsFolder()) {
    look::Draw(item.hDC, column(kSizeColumn - 1, kTimeColumn - 10), SizeText(file.size), look::kQuiet, kLine);
  }
  look::Draw(item.hDC, column(kTimeColumn - 1, row.Width() - 14), file.written.Format(L"%Y-%m-%d %H:%M"), look::kQuiet,
             kLine);
}
