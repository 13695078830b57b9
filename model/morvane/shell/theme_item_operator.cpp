#include "model/morvane/shell/theme_item_operator.h"

#include "controls/dialogs/zolt_message_box.h"
#include "model/morvane/shell/ask_for_picture.h"
#include "model/morvane/shell/editor.h"
#include "model/morvane/themedata/string_helper.h"
#include "platform/classes/message_box.h"
#include "platform/files/files.h"
#include "platform/picture/orientation.h"

namespace morvane {
namespace {

constexpr wchar_t kPattern[] = L"*.jpg;*.png";

void ShowMessageBox(const CString& text, UINT icon) {
  if (!text.IsEmpty()) controls::ZoltMessageBox(text, controls::GetMessageCaption(), MB_OK | icon);
}

PictureNeeds GetNeeds(const CEditControlWndInfo& item, CSize size) {
  int at = 0;
  const CString format = item.imgFormat.Tokenize(L",", at);  // the first of "png,jpg"
  return {KindOfPictureName(L"." + format), format.CompareNoCase(L"9.png") == 0, size,
          static_cast<size_t>(item.imgMaxSize)};
}

}  // namespace

std::vector<CString> SplitIds(const CString& ids) {
  std::vector<CString> split = CStringHelper::Split(ids, L";");
  if (split.empty()) split.emplace_back();
  return split;
}

// --- Pictures

bool CThemeItemOperator::ImportImage(const CEditControlWndInfo& item, CSize size) {
  const PickerRequest request{.files = true,
                              .size = size,
                              .maxBytes = item.imgMaxSize,
                              .pattern = GetNeeds(item, size).isNinePatch ? L"*.9.png" : kPattern};
  const std::optional<PickedValue> picked = PickPicture(request);
  return picked && ImportImageFile(picked->path, item, size);
}

bool CThemeItemOperator::EditCurrentImage(const CEditControlWndInfo& item, CSize size) {
  return ImportImageFile(m_data.GetImagePath(SplitIds(item.id).front()), item, size, false);
}

bool CThemeItemOperator::ImportImageFile(const CString& path, const CEditControlWndInfo& item, CSize size,
                                         bool withoutEditor) {
  const SharedPixels chosen = GetUprightPicture(path);
  if (!chosen) return false;
  const PictureNeeds needs = GetNeeds(item, size);
  const CString id = SplitIds(item.id).front(), former = m_data.GetImagePath(id);
  const bool isReady = needs.isNinePatch || (withoutEditor && needs.Fits(*chosen));

  const CString source = isReady ? path : FitByHand(path, id, needs);
  const ImportedPicture picture = ImportPicture(source, needs);
  const bool isStored = !picture.bytes.empty() && Store(item, picture.bytes);
  if (!isStored) {
    picture.bytes.empty() ? ShowMessageBox(picture.message, picture.icon)
                          : ShowMessageBox(L"后台转换图像失败！", MB_ICONERROR);
    if (m_data.GetImagePath(id) != former) ShowImage(id, former);  // the picture editor has shown its drafts
  }
  if (!isReady) {
    DeleteFile(source);  // the picture editor's file
    UncacheFilePicture(source);
  }
  return isStored;
}

// Opens the picture editor; the phone shows each step. Empty if cancelled.
CString CThemeItemOperator::FitByHand(const CString& path, const CString& id, const PictureNeeds& needs) {
  const CString result = EditPicture(path, needs, kPattern, [&](const CString& draft, HWND editor) {
    ShowImage(id, draft);
    if (GetEditor()) ShowPhoneInEditor(editor, [](HDC dc) { GetEditor()->DrawPhone(dc); });
  });
  // The picture editor deletes its drafts, so the phone has to show the result.
  if (!result.IsEmpty()) ShowImage(id, result);
  return result;
}

void CThemeItemOperator::ShowImage(const CString& id, const CString& path) {
  m_data.SetImage(id, path);
  if (GetEditor()) GetEditor()->RepaintPhone();
}

bool CThemeItemOperator::ResetImage(const CEditControlWndInfo& item) {
  return Store(item, std::nullopt);
}

bool CThemeItemOperator::Store(const CEditControlWndInfo& item, std::optional<std::string_view> bytes) {
  const std::vector<CString> ids = SplitIds(item.id), paths = StorePicture(ids, bytes);
  if (!paths.empty()) m_data.SetImage(ids.front(), paths.front());  // notifies its cell
  return !paths.empty();
}

// --- Colours

bool CThemeItemOperator::ImportColour(const CEditControlWndInfo& item) {
  const std::vector<CString> ids = SplitIds(item.id);
  const std::optional<PickedValue> picked = PickPicture({.colors = true, .color = m_data.GetColor(ids.front())});
  if (!picked) return false;
  const COLORREF colour = *picked->color;
  CString text;
  text.Format(L"255,%u,%u,%u", GetRValue(colour), GetGValue(colour), GetBValue(colour));
  for (const CString& id : ids)
    if (!m_data.SetColor(id, CStringHelper::DecimalListToHex(text))) return false;
  if (Editor* const editor = GetEditor()) editor->OnThemeChanged(ids.front()), editor->RepaintPhone();
  return true;
}

bool CThemeItemOperator::ResetColour(const CEditControlWndInfo& item) {
  const std::vector<CString> ids = SplitIds(item.id);
  for (const CString& id : ids)
    if (!m_data.ReloadColor(id)) return false;
  if (Editor* const editor = GetEditor()) editor->OnChangeUndone(ids.front()), editor->RepaintPhone();
  return true;
}

}  // namespace morvane
