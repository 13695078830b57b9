#include "model/morvane/shell/ask_for_picture.h"

#include <algorithm>
#include <memory>

#include "controls/base/messages.h"
#include "controls/dialogs/picker.h"
#include "controls/imageedit/image_edit_transparent_bg_dlg.h"
#include "model/morvane/import/item_pictures.h"
#include "model/morvane/shell/editor.h"
#include "model/morvane/themedata/drawing_state.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/picture/gdiplus.h"

namespace morvane {
namespace {

const CSize kPreviewSize(243, 432);  // size of the phone in the picture editor

std::unique_ptr<Gdiplus::Bitmap> phone;  // the phone as the open picture editor shows it

CString GetFilter(const wchar_t* pattern) {
  CString filter;
  filter.Format(L"Image files (%s)|%s||", pattern, pattern);
  return filter;
}

// Caches the decoded picture, since cell and phone show it next.
void KeepDecoded(const std::vector<CString>& paths, std::string_view bytes) {
  const SharedPixels picture = DecodePicture({reinterpret_cast<const BYTE*>(bytes.data()), bytes.size()});
  if (!picture) return;
  for (const CString& path : paths) CacheFilePicture(path, bytes.size(), picture);
}

}  // namespace

std::optional<PickedValue> PickPicture(const PickerRequest& request, CWnd* owner) {
  using Picker = controls::CContainerDlgNew;
  controls::CTransparentDlg shade;
  if (request.files) {
    shade.SetContainerDlg(request.colors ? Picker::kFileAndColour : Picker::kFile, TRUE, request.size, request.maxBytes,
                          TRUE, L"bmp", L"", OFN_HIDEREADONLY, GetFilter(request.pattern), owner, true);
  } else {
    shade.SetColorDialog(request.color, owner, 0, true);
  }
  if (shade.DoModal() != IDOK) return {};
  const Picker& picker = *shade.GetContainerDlgNew();
  if (!request.files || picker.GetButtonStyle() == 1) return PickedValue{{}, picker.GetColor()};
  return PickedValue{picker.GetFilePath(), {}};
}

CString EditPicture(const CString& path, const PictureNeeds& needs, const wchar_t* pattern, ShowDraft show) {
  const int maxBytes = static_cast<int>(std::min<size_t>(needs.maxBytes, INT_MAX));
  controls::CImageEditTransparentBgDlg shade(nullptr);
  shade.SetImageEditDlg(nullptr, path, GetFilter(pattern), needs.size, kPreviewSize, maxBytes);
  shade.GetImageEditDlg()->SetRedrawScreemFunction(&show, [](void* self, CString* draft, HWND editor) {
    if (!draft->IsEmpty()) (*static_cast<ShowDraft*>(self))(*draft, editor);
  });
  const bool isApplied = shade.DoModal() == IDOK;
  phone.reset();
  return isApplied ? shade.GetImageEditDlg()->GetImagePath() : CString();
}

void ShowPhoneInEditor(HWND editor, const std::function<void(HDC)>& drawPhone) {
  const CSize size = GetPhoneSetup()->lcdSize;
  if (!phone) phone = std::make_unique<Gdiplus::Bitmap>(size.cx, size.cy, Gdiplus::PixelFormat24bppRGB);
  Gdiplus::Graphics graphics(phone.get());
  const HDC dc = graphics.GetHDC();
  drawPhone(dc);
  graphics.ReleaseHDC(dc);
  SendMessage(editor, WM_IMAGE_EDIT_REDRAW_DONE, reinterpret_cast<WPARAM>(phone.get()));
}

std::vector<CString> StorePicture(const std::vector<CString>& ids, std::optional<std::string_view> bytes) {
  std::vector<ItemPicture> pictures;
  for (const CString& id : ids) pictures.push_back({id, bytes});
  const std::vector<CString> paths = ChangeItemPictures(pictures);
  if (bytes && !paths.empty()) KeepDecoded(paths, *bytes);
  for (size_t i = 0; i < paths.size(); ++i) CScreenManager::SetImagePath(ids[i], paths[i]);
  if (Editor* const editor = GetEditor(); editor && !paths.empty()) {
    bytes ? editor->OnThemeChanged(ids.front()) : editor->OnChangeUndone(ids.front());
    editor->RepaintPhone();
  }
  return paths;
}

}  // namespace morvane
