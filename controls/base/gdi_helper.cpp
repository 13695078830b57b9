#include "controls/base/gdi_helper.h"

#include <algorithm>

#include "controls/base/library.h"
#include "controls/base/skin.h"

namespace controls {

PictureId::PictureId(const wchar_t* type, UINT id, bool ofControls)
    : type_(type), id_(id), module_(ofControls ? GetLibraryModule() : nullptr) {}

PictureId::PictureId(const wchar_t* type, UINT id, HINSTANCE module)
    : type_(type), id_(id), module_(module == CResourceHandle::GetResourceHandler() ? nullptr : module) {}

CImage PictureId::Get() const {
  CImage picture;
  if (id_ && picture.Load(module_ ? module_ : CResourceHandle::GetResourceHandler(), id_, type_)) picture.Premultiply();
  return picture;
}

bool GdiHelper::LoadImageFromResource(const wchar_t* type, UINT id, CImage& picture, bool ofControls) {
  const HINSTANCE module = ofControls ? GetLibraryModule() : CResourceHandle::GetResourceHandler();
  return LoadImageFromResource(type, id, picture, module);
}

bool GdiHelper::LoadImageFromResource(const wchar_t* type, UINT id, CImage& picture, HINSTANCE module) {
  return picture.Load(module, id, type);
}

bool GdiHelper::ProcessAlphaMix(CImage& picture) {
  if (picture.GetBPP() == 32) picture.Premultiply();
  return true;
}

void GdiHelper::TileDraw(CDC* dc, const CImage& picture, const RECT* rect) {
  const int width = picture.GetWidth(), height = picture.GetHeight();
  if (picture.IsNull()) return;
  for (int y = rect->top; y < rect->bottom; y += height)
    for (int x = rect->left; x < rect->right; x += width) {
      const int w = std::min<int>(width, rect->right - x), h = std::min<int>(height, rect->bottom - y);
      picture.Draw(*dc, x, y, w, h, 0, 0, w, h);
    }
}

}  // namespace controls
