#include "model/morvane/shell/theme_item_operator.h"

#include "controls/base/messages.h"
#include "controls/dialogs/picker.h"
#include "controls/dialogs/zolt_message_box.h"
#include "controls/imageedit/image_edit_transparent_bg_dlg.h"
#include "model/morvane/import/item_pictures.h"
#include "model/morvane/import/picture_import.h"
#include "model/morvane/shell/editor.h"
#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/string_helper.h"
#include "platform/picture/orientation.h"

using controls::CTransparentDlg;
using controls::ZoltMessageBox;

namespace morvane {
namespace {

const CSize kPreviewSize(243, 432);  // of the phone in the picture editor

void Tell(const CString& text, UINT icon) {
  if (!text.IsEmpty()) ZoltMessageBox(text, controls::GetMessageCaption(), MB_OK | icon);
}

CString GetFilter(const wchar_t* pattern) {
  CString filter;
  filter.Format(L"Image files (%s)|%s||", pattern, pattern);
  return filter;
}

PictureNeeds GetNeeds(const CEditControlWndInfo& item, CSize size) {
  int at = 0;
  const CString format = item.imgFormat.Tokenize(L",", at);  // the first of "png,jpg"
  return {KindOfPictureName(L"." + format), format.CompareNoCase(L"9.png") == 0, size,
          static_cast<size_t>(item.imgMaxSize)};
}

CString PickPicture(const CEditControlWndInfo& item, CSize size) {
  const CString filter = GetFilter(GetNeeds(item, size).isNinePatch ? L"*.9.png" : L"*.jpg;*.png");
  CTransparentDlg host;
  host.SetContainerDlg(controls::CContainerDlgNew::kFile, TRUE, size, item.imgMaxSize, TRUE, L"bmp", L"",
                       OFN_HIDEREADONLY, filter, nullptr, true);
  if (host.DoModal() != IDOK || host.GetContainerDlgNew()->GetButtonStyle() != 0) return {};
  return host.GetContainerDlgNew()->GetFilePath();
}

}  // namespace

std::vector<CString> SplitIds(const CString& ids) {
  return CStringHelper::Split(ids, L";");
}

// --- Pictures

bool CThemeItemOperator::ImportImage(const CEditControlWndInfo& item, CSize size) {
  const CString path = PickPicture(item, size);
  return !path.IsEmpty() && ImportImageFile(path, item, size);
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

  const CString source = isReady ? path : EditPicture(path, item, size);
  const ImportedPicture picture = ImportPicture(source, needs);
  if (picture.bytes.empty()) {
    Tell(picture.message, picture.icon);
  } else if (ChangeFiles(item, picture.bytes)) {
    if (!isReady) ForgetFilePicture(source);  // the theme has a file of its own now
    return true;
  } else {
    Tell(L"后台转换图像失败！", MB_ICONERROR);
  }
  if (m_data.GetImagePath(id) != former) ShowImage(id, former);  // the picture editor has shown its own
  return false;
}

// The picture that the user has made of it; empty when he gave up.
CString CThemeItemOperator::EditPicture(const CString& path, const CEditControlWndInfo& item, CSize size) {
  m_edited = SplitIds(item.id).front();
  controls::CImageEditTransparentBgDlg backdrop(nullptr);
  backdrop.SetImageEditDlg(nullptr, path, GetFilter(L"*.jpg;*.png"), size, kPreviewSize, item.imgMaxSize);
  backdrop.GetImageEditDlg()->SetRedrawScreemFunction(this, [](void* self, CString* result, HWND editor) {
    static_cast<CThemeItemOperator*>(self)->ShowInEditor(*result, editor);
  });
  const bool applied = backdrop.DoModal() == IDOK;
  m_screen.reset();
  if (!applied) return {};
  const CString result = backdrop.GetImageEditDlg()->GetImagePath();
  ShowImage(m_edited, result);  // the draft that the phone shows goes with the editor
  return result;
}

// Called by the picture editor after each step: the theme shows the new picture, and the editor shows the phone.
void CThemeItemOperator::ShowInEditor(const CString& path, HWND editor) {
  if (path.IsEmpty() || !GetEditor()) return;
  ShowImage(m_edited, path);
  const CSize size = GetEditor()->GetPhoneSize();
  if (!m_screen) m_screen = std::make_unique<Gdiplus::Bitmap>(size.cx, size.cy, Gdiplus::PixelFormat24bppRGB);
  Gdiplus::Graphics graphics(m_screen.get());
  const HDC dc = graphics.GetHDC();
  GetEditor()->DrawPhone(dc);
  graphics.ReleaseHDC(dc);
  SendMessage(editor, WM_IMAGE_EDIT_REDRAW_DONE, reinterpret_cast<WPARAM>(m_screen.get()));
}

void CThemeItemOperator::ShowImage(const CString& id, const CString& path) {
  m_data.SetImage(id, path);
  if (GetEditor()) GetEditor()->RepaintPhone();
}

bool CThemeItemOperator::ResetImage(const CEditControlWndInfo& item) {
  return ChangeFiles(item, std::nullopt);
}

bool CThemeItemOperator::ChangeFiles(const CEditControlWndInfo& item, std::optional<std::string_view> bytes) {
  const std::vector<CString> ids = SplitIds(item.id);
  std::vector<ItemPicture> pictures;
  for (const CString& id : ids) pictures.push_back({id, bytes});
  const std::vector<CString> paths = ChangeItemPictures(pictures);
  if (paths.empty()) return false;
  for (size_t i = 0; i < ids.size(); ++i) CScreenManager::SetImagePath(ids[i], paths[i]);
  ShowImage(ids.front(), paths.front());
  return true;
}

// --- Colours

bool CThemeItemOperator::ImportColour(const CEditControlWndInfo& item) {
  const std::vector<CString> ids = SplitIds(item.id);
  CTransparentDlg host;
  host.SetColorDialog(m_data.GetColor(ids.front()), nullptr, 0, true);
  if (host.DoModal() != IDOK) return false;
  const COLORREF colour = host.GetContainerDlgNew()->GetColor();
  CString text;
  text.Format(L"255,%u,%u,%u", GetRValue(colour), GetGValue(colour), GetBValue(colour));
  for (const CString& id : ids)
    if (!m_data.SetColor(id, CStringHelper::DecimalListToHex(text))) return false;
  if (GetEditor()) GetEditor()->RepaintPhone();
  return true;
}

bool CThemeItemOperator::ResetColour(const CEditControlWndInfo& item) {
  for (const CString& id : SplitIds(item.id))
    if (!m_data.ReloadColor(id)) return false;
  if (GetEditor()) GetEditor()->RepaintPhone();
  return true;
}

}  // namespace morvane
