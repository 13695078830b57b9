#include "model/morvane/shell/theme_item_operator.h"

#include "controls/base/messages.h"
#include "controls/base/vqt_image.h"
#include "controls/dialogs/picker.h"
#include "controls/dialogs/zolt_message_box.h"
#include "controls/imageedit/image_edit_transparent_bg_dlg.h"
#include "model/morvane/ninepatch/nine_patch_compiler.h"
#include "model/morvane/pictures/image_decoder.h"
#include "model/morvane/shell/editor.h"
#include "model/morvane/shell/file_group.h"
#include "model/morvane/themedata/control_map.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/package_state.h"
#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/string_helper.h"
#include "platform/files/files.h"
#include "platform/files/tree.h"

using controls::CTransparentDlg;
using controls::ZoltMessageBox;

namespace morvane {
namespace {

constexpr UINT kCaption = 8286;
const CSize kPreviewSize(243, 432);  // of the phone in the picture editor

void Tell(const CString& text, UINT icon = 0) {
  ZoltMessageBox(text, LoadResString(kCaption), MB_OK | icon);
}

CString GetFilter(const wchar_t* pattern) {
  CString filter;
  filter.Format(L"Image files (%s)|%s||", pattern, pattern);
  return filter;
}

bool IsNinePatch(const CString& format) {
  return format.CompareNoCase(L"9.png") == 0;
}

// "png" of "PNG,jpg"
CString GetFormat(const CEditControlWndInfo& item) {
  const int comma = item.imgFormat.Find(L',');
  return CString(comma < 0 ? item.imgFormat : item.imgFormat.Left(comma)).MakeLower();
}

CString GetExtension(const CString& path) {
  return path.Mid(path.ReverseFind(L'.') + 1).MakeLower();
}

CString MakeTempFileName(const CString& extension) {
  static int counter = 0;
  CString name;
  name.Format(L"%s%s%04d.%s", GetModulePaths().temp, MakeTimeDigits(), counter++, extension);
  return CreateDirectoryPath(GetModulePaths().temp) ? name : CString();
}

// The picture in the item's format and size, as a file of its own; empty, and a message, when it cannot be.
CString ConvertPicture(const controls::VqtImage& picture, const CString& format, CSize size) {
  const CString path = MakeTempFileName(format);
  if (path.IsEmpty()) {
    Tell(L"转换图像失败！", MB_ICONERROR);
  } else if (!picture.SaveDefault(path, &size)) {
    Tell(L"后台转换图像失败！", MB_ICONERROR);
  } else {
    return path;
  }
  return {};
}

bool IsSmallEnough(const std::string& bytes, int maxBytes) {
  if (bytes.size() <= static_cast<size_t>(maxBytes)) return true;
  CString text;
  text.Format(L"后台转换编辑后图片已大于%.2fKB。", maxBytes / 1024.0);
  Tell(text, MB_ICONINFORMATION);
  return false;
}

// What the theme's file will hold; empty, and a message, when the picture cannot be used.
std::string ReadPicture(const CString& path, const CEditControlWndInfo& item) {
  std::string bytes;
  if (!ReadWholeFile(path, bytes) || !IsSmallEnough(bytes, item.imgMaxSize)) return {};
  if (!IsNinePatch(GetFormat(item))) return bytes;
  bytes = CNinePatchCompiler::CompileToBuffer(path);
  if (bytes.empty()) Tell(L"导入的.9.png图片存在错误，请重新导入");
  return bytes;
}

CString PickPicture(const CEditControlWndInfo& item, CSize size) {
  const CString filter = GetFilter(IsNinePatch(GetFormat(item)) ? L"*.9.png" : L"*.jpg;*.png");
  CTransparentDlg host;
  host.SetContainerDlg(controls::CContainerDlgNew::kFile, TRUE, size, item.imgMaxSize, TRUE, L"bmp", L"",
                       OFN_HIDEREADONLY, filter, nullptr, true);
  if (host.DoModal() != IDOK || host.GetContainerDlgNew()->GetButtonStyle() != 0) return {};
  return host.GetContainerDlgNew()->GetFilePath();
}

}  // namespace

std::vector<CString> SplitIds(const CString& ids) {
  std::vector<CString> parts;
  for (int at = 0;;) {
    const CString part = ids.Tokenize(L";", at);
    if (at < 0) return parts;
    parts.push_back(part);
  }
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
  const CString id = SplitIds(item.id).front(), former = m_data.GetImagePath(id);
  const CString prepared = PreparePicture(path, item, size, withoutEditor);
  const std::string bytes = prepared.IsEmpty() ? std::string() : ReadPicture(prepared, item);
  if (!bytes.empty()) {
    if (Store(bytes, item)) return true;
    Tell(L"后台转换图像失败！", MB_ICONERROR);
  }
  if (m_data.GetImagePath(id) != former) ShowImage(id, former);  // the picture editor has shown its own
  return false;
}

// The file to be stored, or empty.
CString CThemeItemOperator::PreparePicture(const CString& path, const CEditControlWndInfo& item, CSize size,
                                           bool withoutEditor) {
  controls::VqtImage picture;
  if (path.IsEmpty() || !picture.Load(path)) return {};
  CSize actual;
  picture.GetImageSize(&actual);
  const CString format = GetFormat(item);
  const bool fits = CImageDecoder::HasRequiredSize(actual, size);
  if (IsNinePatch(format)) {
    if (fits) return path;
    CString text;
    text.Format(L"图片尺寸为%dx%d,大小不匹配，适合大小为%dx%d\n\n请按要求尺寸导入图片", actual.cx, actual.cy, size.cx,
                size.cy);
    Tell(text);
    return {};
  }
  if (!fits || !withoutEditor) return EditPicture(path, item, size);
  return GetExtension(path) == format ? path : ConvertPicture(picture, format, size);
}

CString CThemeItemOperator::EditPicture(const CString& path, const CEditControlWndInfo& item, CSize size) {
  m_edited = SplitIds(item.id).front();
  controls::CImageEditTransparentBgDlg backdrop(nullptr);
  backdrop.SetImageEditDlg(nullptr, path, GetFilter(L"*.jpg;*.png"), size, kPreviewSize, item.imgMaxSize);
  backdrop.GetImageEditDlg()->SetRedrawScreemFunction(this, [](void* self, CString* result, HWND editor) {
    static_cast<CThemeItemOperator*>(self)->ShowInEditor(*result, editor);
  });
  if (backdrop.DoModal() != IDOK) return {};
  const CString result = backdrop.GetImageEditDlg()->GetImagePath(), format = GetFormat(item);
  if (result.IsEmpty() || GetExtension(result) == format) return result;
  controls::VqtImage picture;
  return picture.Load(result) ? ConvertPicture(picture, format, size) : CString();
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

// Puts the picture into the theme's own files, for each id.
bool CThemeItemOperator::Store(std::string_view bytes, const CEditControlWndInfo& item) {
  const std::vector<CString> ids = SplitIds(item.id);
  FileGroup files;
  for (const CString& id : ids) {
    const CString target = GetItemPathInPackageTemp(id);
    if (target.IsEmpty() || !files.Write(target, bytes)) return false;
  }
  files.Commit();
  for (const CString& id : ids) CScreenManager::SetImagePath(id, GetItemPathInPackageTemp(id));
  ShowImage(ids.front(), GetItemPathInPackageTemp(ids.front()));
  return true;
}

void CThemeItemOperator::ShowImage(const CString& id, const CString& path) {
  m_data.SetImage(id, path);
  if (GetEditor()) GetEditor()->RepaintPhone();
}

// Back to what the opened theme brought, else to the phone's own.
bool CThemeItemOperator::ResetImage(const CEditControlWndInfo& item) {
  const std::vector<CString> ids = SplitIds(item.id);
  std::vector<CString> shown;
  FileGroup files;
  for (const CString& id : ids) {
    const CString own = GetItemPathInPackageTemp(id), opened = GetItemPathInOpenTemp(id);
    if (own.IsEmpty()) return false;
    std::string bytes;
    if (PathFileExists(opened)) {
      if (!ReadWholeFile(opened, bytes) || !files.Write(own, bytes)) return false;
      shown.push_back(own);
    } else {
      if (!PathFileExists(GetItemPathInWorkTree(id)) || !files.Remove(own)) return false;
      shown.push_back(GetItemPathInWorkTree(id));
    }
  }
  files.Commit();
  for (size_t i = 0; i < ids.size(); ++i) CScreenManager::SetImagePath(ids[i], shown[i]);
  ShowImage(ids.front(), shown.front());
  return true;
}

// --- Colours

bool CThemeItemOperator::ImportColour(const CEditControlWndInfo& item) {
  const std::vector<CString> ids = SplitIds(item.id);
  CTransparentDlg host;
  host.SetColorDialog(m_data.GetColor(ids.front()), nullptr, 0, false);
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
