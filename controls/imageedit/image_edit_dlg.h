// The picture editor: the user fits any picture into an item of the theme. The result is a PNG file of the required
// size.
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

// Draws the phone with a new result; called on the UI thread. `resultPath`: a PNG file to read, valid during the call.
// The function sends WM_IMAGE_EDIT_REDRAW_DONE to `editor` before it returns.
using RedrawScreen = void (*)(void* context, CString* resultPath, HWND editor);

// The settings that the user can change and undo.
struct EditState {
  int brightness = 0, contrast = 0, saturation = 0, definition = 100;
  int red = 0, green = 0, blue = 0;
  int background = 0;  // 1: there is a colour behind the picture
  COLORREF colour = RGB(255, 255, 255);
  int alpha = 255;  // of that colour
  float zoom = 1;
  int turns = 0;  // quarter turns, clockwise

  bool operator==(const EditState&) const = default;
};

// Returns IDOK only if a result was applied. Opens on a CImageEditTransparentBgDlg, which it closes at the end, or
// without it by DoModal.
class CImageEditDlg : public CDialog, public CanvasOwner {
  DECLARE_DYNAMIC(CImageEditDlg)

 public:
  // `openFilter`: the file types that can be opened; if it names .png, the result may be transparent. `maxFileSize`: in
  // bytes, only displayed.
  CImageEditDlg(CWnd* parent, const CString& sourcePath, const CString& openFilter, CSize requiredSize,
                CSize previewSize, int maxFileSize);
  ~CImageEditDlg() override;

  void SetRedrawScreemFunction(void* context, RedrawScreen redraw);
  BOOL CreateIn(CWnd* shade);

  // The path of the last result. An applied one stays in the folder temp; a draft is deleted with the next draft, or
  // with the editor.
  CString GetImagePath() const { return resultPath_; }
  long GetHeight() const { return required_.cx; }  // returns the width: callers rely on it
  long GetWidth() const { return required_.cy; }   // returns the height: callers rely on it

  // For items that must be nine-patches: EditPatchPng converts the result before it is applied.
  void SetNinePatchWorkModle(bool on) { ninePatchMode_ = on; }  // call before the window is created
  void SetNinePatchOrgmagePath(const CString& path) { ninePatchSource_ = path; }
  bool GetNinePatchAutoSaveFlag() const { return autoSave_; }

  void SetZoomSliderPos(float zoom);               // 1 is 100 %
  static void SetSliderHalfPos(duPlugin* slider);  // sets a slider to its middle
  void UpdateCurrentImageInfo() { ShowSizes(); }

  // CanvasOwner
  COLORREF GetBackGroundColor() const override { return state_.colour; }
  int GetAlphaValue() const override { return state_.alpha; }
  int GetBkColorCheckedStatus() const override { return state_.background; }
  void GetZoomRange(float* min, float* max) const override { zoom_.GetSliderRange(min, max); }

 protected:
  // Turns the picture at `path` into a nine-patch, and sets `path` to the new file. `automatic`: without opening the
  // nine-patch editor. False, and `path` unchanged, if there is none. Deletes the old file in both cases.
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
  bool Open(const CString& path);  // false for a damaged file; then the editor closes
  void ResetChanges();             // shows the picture as it was loaded
  void ShowSizes();
  CString CreateImageFile(Effort effort) const;  // empty if it cannot be written
  void SetDraft(const CString& path);            // also deletes the former one

  // --- Changes. Each one adds an undo step, and all but the zoom lead to one new result.
  void AddUndoStep() { undoSteps_.push_back(state_); }
  void ShowState();      // sets the controls to state_
  void AdjustPicture();  // applies state_ to the picture
  void ShowResult();
  void Rotate(bool left);
  void CommitAlphaEdit();
  bool EditShowsAlpha(int alpha);
  void CommitAlpha(int alpha);

  // --- Events of the skin's elements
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
  void End(int result);  // also closes the shade

  CString sourcePath_, draftPath_, resultPath_;
  const CString openFilter_;
  const CSize required_;
  const int maxFileSize_;
  const bool transparent_;  // whether the result may be transparent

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
