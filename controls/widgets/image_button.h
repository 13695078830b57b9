// Push buttons drawn from pictures.
#pragma once

#include "controls/base/gdi_helper.h"
#include "controls/base/hover.h"
#include "platform/classes/controls.h"

namespace controls {

// Has a picture for each state: normal, under the mouse, pressed. Transparent pixels show the colour of SetBackground;
// without one, or while the button is disabled, the parent.
class CImageButton : public CButton {
  DECLARE_DYNCREATE(CImageButton)

 public:
  // `module`: the module with the picture, or a bool: true for the control library, false for the skin. SetImage also
  // resizes the window, if it exists already.
  template <class Module>
  CImageButton& SetImage(const wchar_t* type, UINT id, Module module) {
    normal_ = PictureId(type, id, module);
    ResizeTo(normal_);
    return *this;
  }
  template <class Module>
  CImageButton& SetHilitImage(const wchar_t* type, UINT id, Module module) {
    hover_ = PictureId(type, id, module);
    return *this;
  }
  template <class Module>
  CImageButton& SetSelectedImage(const wchar_t* type, UINT id, Module module) {
    pressed_ = PictureId(type, id, module);
    return *this;
  }
  void SetImages(PictureId normal, PictureId hover, PictureId pressed);
  int GetImageWidth() const { return normal_.Get().GetWidth(); }
  int GetImageHeight() const { return normal_.Get().GetHeight(); }

  void SetBackground(COLORREF colour);  // CLR_INVALID: none
  void SetShadowFlag(bool shadow);      // true: disables the button, which is then drawn faintly

  void DrawItem(DRAWITEMSTRUCT* item) override;

  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnMouseHover(UINT flags, CPoint point);
  afx_msg void OnMouseLeave();

 protected:
  enum class State { kNormal, kHover, kPressed };

  // Derived classes draw their captions and other pictures here.
  virtual void DrawState(CDC* dc, const CRect& client, State state);

  PictureId PictureFor(State state) const;
  bool IsHovered() const { return tracker_.IsOver(); }

  afx_msg void OnPaint();
  afx_msg void OnDestroy();
  DECLARE_MESSAGE_MAP()

 private:
  void ResizeTo(const PictureId& picture);

  PictureId normal_, hover_, pressed_;
  CBrush background_;
  HoverTracker tracker_;
};

// A picture button with a caption. Notifies its parent with WM_BTN_HOVER_STATE when the mouse enters or leaves it.
class CZoltButton : public CImageButton {
  DECLARE_DYNCREATE(CZoltButton)

 public:
  CZoltButton();

  void InitButton(UINT normal, UINT hover, UINT pressed, const CString& caption, const CString& face, COLORREF text,
                  COLORREF textHover, UINT fontHeight);
  // Replaces a button of the dialog template, with its text, place and id. The pictures are stretched to its size.
  int CreateFromButton(UINT id, CWnd* dialog, UINT normal, UINT hover, UINT pressed, COLORREF text, UINT fontHeight);

  void Stretch(const CRect& place);  // moves the button, and stretches its pictures

  void SetButtonText(const CString& caption);
  void SetFontColor(COLORREF text, COLORREF textHover) { text_ = text, textHover_ = textHover; }
  // Nonzero: uses `textHover` also while hovering, not only while pressed.
  void SetHoverStyle(UINT coloured) { colouredHover_ = coloured != 0; }
  void SetTextShadow(int shadow) { textShadow_ = shadow != 0; }
  void SetHilit(int on) { forceHover_ = on != 0; }
  void SetSelectOutside(int on) { forcePressed_ = on != 0; }
  bool IsHoverState() const { return IsHovered(); }

  afx_msg void OnMouseHover(UINT flags, CPoint point);
  afx_msg void OnMouseLeave();

 protected:
  void DrawState(CDC* dc, const CRect& client, State state) override;
  DECLARE_MESSAGE_MAP()

 private:
  CString caption_;
  COLORREF text_ = RGB(118, 118, 118), textHover_ = RGB(80, 131, 0);
  int fontHeight_ = 23;
  CSize stretched_;  // the size of stretched pictures
  bool colouredHover_ = false, textShadow_ = false, forceHover_ = false, forcePressed_ = false;
};

}  // namespace controls
