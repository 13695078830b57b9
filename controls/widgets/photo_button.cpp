/*
 * Draws an owner-drawn button from a face colour, a picture and a caption. The setters store their
 * value and ask for a repaint if the window exists, so they may be called before it is created.
 * DrawState then builds the button from back to front.
 */
#include "controls/widgets/photo_button.h"

#include "controls/base/caption.h"
#include "controls/base/dialog_place.h"
#include "controls/base/library.h"
#include "platform/controls/look.h"

namespace controls {

IMPLEMENT_DYNAMIC(CPhotoButton, CImageButton)

int CPhotoButton::CreateFromStatic(UINT id, CWnd* dialog) {
  const auto place = TakeDialogPlace(dialog, id);
  return place && Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, place->rect, dialog, id);
}

int CPhotoButton::SetImage(const wchar_t* path) {
  return ShowPicture(picture_.Load(path));
}

int CPhotoButton::SetImage(const wchar_t* type, UINT id) {
  return ShowPicture(picture_.Load(GetLibraryModule(), id, type));
}

int CPhotoButton::ShowPicture(bool loaded) {
  if (loaded) picture_.Premultiply();
  if (m_hWnd) Invalidate();
  return loaded;
}

// The colour and the number are ignored; DrawState uses a fixed ink and font.
void CPhotoButton::SetText(const CString& caption, COLORREF, UINT) {
  caption_ = caption;
  if (m_hWnd) Invalidate();
}

void CPhotoButton::SetFace(COLORREF& face, COLORREF colour) {
  face = colour;
  if (m_hWnd) Invalidate();
}

void CPhotoButton::DrawState(CDC* dc, const CRect& client, State state) {
  if (state == State::kNormal) {
    dc->FillSolidRect(client, face_);
  } else {
    // Filling the whole area first and then an area smaller by 1 pixel leaves a thin frame.
    CRect inside = client;
    inside.DeflateRect(1, 1);
    dc->FillSolidRect(client, RGB(40, 80, 155));
    dc->FillSolidRect(inside, faceHover_);
  }
  // A picture larger than the button gets a negative offset and is cut evenly: 60 pixels on 40
  // begin at -10.
  picture_.Draw(*dc, (client.Width() - picture_.GetWidth()) / 2, (client.Height() - picture_.GetHeight()) / 2);
  DrawCaption(dc, caption_, GetSharedFont(19), look::kInk, client, kCentred);
}

}  // namespace controls
