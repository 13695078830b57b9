// A coloured button with a picture in the middle, and a caption over it.
#pragma once

#include "controls/widgets/image_button.h"

namespace controls {

class CPhotoButton : public CImageButton {
  DECLARE_DYNAMIC(CPhotoButton)

 public:
  int CreateFromStatic(UINT id, CWnd* dialog);  // replaces a control of the dialog template; 0 if there is none

  // Loads a file, or a resource of the control library. 0, and no picture, if it cannot be loaded.
  int SetImage(const wchar_t* path);
  int SetImage(const wchar_t* type, UINT id);
  void SetText(const CString& caption, COLORREF = 0, UINT = 0);
  void SetNormalBackColor(COLORREF colour) { SetFace(face_, colour); }
  void SetHilitBackColor(COLORREF colour) { SetFace(faceHover_, colour); }

 protected:
  void DrawState(CDC* dc, const CRect& client, State state) override;

 private:
  int ShowPicture(bool loaded);
  void SetFace(COLORREF& face, COLORREF colour);

  CImage picture_;
  CString caption_;
  COLORREF face_ = RGB(235, 235, 235), faceHover_ = RGB(250, 200, 110);
};

}  // namespace controls
