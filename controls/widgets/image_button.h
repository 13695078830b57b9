// Push buttons made of pictures.
#pragma once

#include "controls/base/gdi_helper.h"
#include "controls/base/hover.h"
#include "platform/classes/controls.h"

namespace controls {

// Shows a picture of its own for the mouse over it and for being pressed. Where the picture is clear one sees the
// ground's colour, or what lies below when none was set.
class CImageButton : public CButton {
  DECLARE_DYNCREATE(CImageButton)

 public:
  // The third argument is the module, or whether the picture is the control library's own and not the skin's. A window
  // that exists takes the size of the normal picture.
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
  void SetShadowFlag(bool shadow);      // disabled; like every disabled one it is drawn faintly

  void DrawItem(DRAWITEMSTRUCT* item) override;

  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnMouseHover(UINT flags, CPoint point);
  afx_msg void OnMouseLeave();

 protected:
  enum class State { kNormal, kHover, kPressed };

  // What a derived class draws differently, or above the picture.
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

// A picture button with a caption. Tells its parent with WM_BTN_HOVER_STATE when the mouse comes and goes.
class CZoltButton : public CImageButton {
  DECLARE_DYNCREATE(CZoltButton)

 public:
  CZoltButton();

  void InitButton(UINT normal, UINT hover, UINT pressed, const CString& caption, const CString& face, COLORREF text,
                  COLORREF textHover, UINT fontHeight);
  // Takes the place of a dialog's button: its text, rectangle and id. Its pictures are stretched to it.
  int CreateFromButton(UINT id, CWnd* dialog, UINT normal, UINT hover, UINT pressed, COLORREF text, UINT fontHeight);

  void Stretch(const CRect& place);  // the button and its pictures

  void SetButtonText(const CString& caption);
  void SetFontColor(COLORREF text, COLORREF textHover) { text_ = text, textHover_ = textHover; }
  void SetHoverStyle(UINT coloured) { colouredHover_ = coloured != 0; }  // the hover colour also while hovering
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
  CSize stretched_;  // to the place of a dialog's button
  bool colouredHover_ = false, textShadow_ = false, forceHover_ = false, forcePressed_ = false;
};

}  // namespace controls
