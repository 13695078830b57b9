// The picture editor: fits any picture into an item of the theme, and gives it back as a PNG file of the required size.
#pragma once

#include <vector>

#include "companions/skarda/skarda.h"
#include "controls/imageedit/images_static.h"
#include "controls/imageedit/zoom_wnd.h"
#include "controls/widgets/filler_static.h"
#include "controls/widgets/font_edit.h"
#include "platform/classes/dialog.h"
#include "platform/picture/codec.h"

namespace controls {

// Called on the UI thread after each new result. resultPath names a finished PNG; read only, valid during the call. The
// answer is WM_IMAGE_EDIT_REDRAW_DONE, sent to `editor` before this returns.
using RedrawScreen = void (*)(void* context, CString* resultPath, HWND editor);

// What a person has set. Undo goes back to the last of these.
struct EditState {
  int brightness = 0, contrast = 0, saturation = 0, definition = 100;
  int red = 0, green = 0, blue = 0;
  int background = 0;  // whether there is a colour behind the picture
  COLORREF colour = RGB(255, 255, 255);
  int alpha = 255;  // of that colour
  float zoom = 1;
  int turns = 0;  // quarters, clockwise

  bool operator==(const EditState&) const = default;
};

// Ends with IDOK only when a result was applied. Stands on a CImageEditTransparentBgDlg, which then ends with it, or
// runs by itself with DoModal.
class CImageEditDlg : public CDialog, public CanvasOwner {
  DECLARE_DYNAMIC(CImageEditDlg)

 public:
  // The filter for other pictures also says whether the result may be transparent: it must name .png. The largest size
  // of its file, in bytes, is only shown.
  CImageEditDlg(CWnd* parent, const CString& sourcePath, const CString& openFilter, CSize requiredSize,
                CSize previewSize, int maxFileSize);
  ~CImageEditDlg() override;

  void SetRedrawScreemFunction(void* context, RedrawScreen redraw);
  BOOL CreateIn(CWnd* shade);

  // Of the last result. What was applied stays in the folder temp; a draft goes with the next one, or with the editor.
  CString GetImagePath() const { return resultPath_; }
  long GetHeight() const { return required_.cx; }  // exchanged: this gives the width
  long GetWidth() const { return required_.cy; }   // exchanged: this gives the height

  // For items that must be nine-patches: the result goes through EditPatchPng before it is applied.
  void SetNinePatchWorkModle(bool on) { ninePatchMode_ = on; }  // before the window exists
  void SetNinePatchOrgmagePath(const CString& path) { ninePatchSource_ = path; }
  bool GetNinePatchAutoSaveFlag() const { return autoSave_; }

  void SetZoomSliderPos(float zoom);               // 1 is 100 %; tells nobody
  static void SetSliderHalfPos(duPlugin* slider);  // where a centred one is neutral
  void UpdateCurrentImageInfo() { ShowSizes(); }

  // CanvasOwner
  COLORREF GetBackGroundColor() const override { return state_.colour; }
  int GetAlphaValue() const override { return state_.alpha; }
  int GetBkColorCheckedStatus() const override { return state_.background; }
  void GetZoomRange(float* min, float* max) const override { zoom_.GetSliderRange(min, max); }

 protected:
  // Makes a nine-patch of the picture, alone or with the user's help, and puts its path in place of the picture's.
  // False, and the path stays, when there is none.
  virtual bool EditPatchPng(CString& path, bool automatic);

  BOOL OnInitDialog() override;
  BOOL PreTranslateMessage(MSG* message) override;
  void OnOK() override {}
  void OnCancel() override { End(IDCANCEL); }

  afx_msg LRESULT OnDirectUiNotify(WPARAM element, LPARAM event);
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg BOOL OnEraseBkgnd(CDC*) { return TRUE; }
  afx_msg LRESULT OnRedrawScreem(WPARAM, LPARAM);
  afx_msg LRESULT OnRedrawComplete(WPARAM screen, LPARAM);
  afx_msg LRESULT OnAlphaEditMessage(WPARAM, LPARAM) { return CommitAlphaEdit(), 0; }
  afx_msg LRESULT OnApplyMessage(WPARAM, LPARAM) { return Apply(), 0; }
  afx_msg LRESULT OnRotateLeftMessage(WPARAM, LPARAM) { return Rotate(true), 0; }
  afx_msg LRESULT OnRotateRightMessage(WPARAM, LPARAM) { return Rotate(false), 0; }
  afx_msg LRESULT OnZoomByMenu(WPARAM zoom, LPARAM);
  afx_msg LRESULT OnZoomSlider(WPARAM zoom, LPARAM released);
  afx_msg void OnBackGroundColor();
  afx_msg void OnApplyPlain();
  DECLARE_MESSAGE_MAP()

 private:
  bool GetTemplate(DialogTemplate& dialog) const override;
  duPlugin* Element(const wchar_t* name) const { return GetPluginByName(m_hWnd, name); }
  bool CreateControls();

  // --- The picture
  bool Open(const CString& path);  // false when it is damaged; then the editor has ended
  void ResetChanges();             // with the picture as it was loaded
  void ShowSizes();
  CString CreateImageFile(Effort effort) const;  // empty when it cannot be written
  void SetDraft(const CString& path);            // and deletes the former one

  // --- Changes. Each remembers the state before it, and leads to one new result.
  void AddUndoStep() { undoSteps_.push_back(state_); }
  void ShowState();      // on the controls
  void AdjustPicture();  // as the state says
  void ShowResult();
  void Rotate(bool left);
  void CommitAlphaEdit();
  bool EditShowsAlpha(int alpha);
  void CommitAlpha(int alpha);

  // --- What the skin's elements do
  LRESULT OnAdjust(duPlugin*, uintptr_t, uintptr_t);
  LRESULT OnAlphaMoves(duPlugin*, uintptr_t position, uintptr_t);
  LRESULT OnAlphaReleased(duPlugin*, uintptr_t position, uintptr_t);
  LRESULT OnBackground(duPlugin* box, uintptr_t, uintptr_t);
  LRESULT OnRotateLeft(duPlugin*, uintptr_t, uintptr_t) { return Rotate(true), 0; }
  LRESULT OnRotateRight(duPlugin*, uintptr_t, uintptr_t) { return Rotate(false), 0; }
  LRESULT OnUndo(duPlugin*, uintptr_t, uintptr_t);
  LRESULT OnOldSize(duPlugin*, uintptr_t, uintptr_t);
  LRESULT OnOldImage(duPlugin*, uintptr_t, uintptr_t);
  LRESULT OnOpenNewImage(duPlugin*, uintptr_t, uintptr_t);
  LRESULT OnSave(duPlugin*, uintptr_t, uintptr_t) { return SaveImage(), 0; }
  LRESULT OnNinePatch(duPlugin*, uintptr_t, uintptr_t);
  LRESULT OnApply(duPlugin*, uintptr_t, uintptr_t) { return Apply(), 0; }
  LRESULT OnQuit(duPlugin*, uintptr_t, uintptr_t) { return OnCancel(), 0; }
  LRESULT OnMinimize(duPlugin*, uintptr_t, uintptr_t);

  // --- The end
  void SaveImage();
  void Apply();
  void ApplyCurImage();
  void ApplyNinePatch();
  void End(int result);  // with the shade

  CString sourcePath_, draftPath_, resultPath_;
  const CString openFilter_;
  const CSize required_;
  const int maxFileSize_;
  const bool transparent_;  // whether the result may be

  void* redrawContext_ = nullptr;
  RedrawScreen redraw_ = nullptr;

  CString ninePatchSource_;
  bool ninePatchMode_ = false, ninePatchApplied_ = false, autoSave_ = false;

  EditState state_;
  std::vector<EditState> undoSteps_;

  CImagesStatic canvas_{*this};
  CImagesPreviewStatic preview_;
  CZoomWnd zoom_;
  CFillerStatic swatch_;
  CFontEdit alphaEdit_{15};
};

}  // namespace controls
