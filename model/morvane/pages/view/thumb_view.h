// A horizontal strip with a small picture of each screen of the phone. A click, or the left and right key, chooses one.
#pragma once

#include <functional>

#include "controls/base/hover.h"
#include "controls/widgets/thumb_wnd.h"
#include "model/morvane/emulator/phone_picture.h"

namespace morvane {

enum : UINT { WM_THUMB_SELECTED = 1025 };  // to the owner; wParam: const CString*, the screen's id

class CThumbView : public controls::CThumbWnd {
 public:
  void SetOwner(CWnd* owner) { m_owner = owner; }  // must outlive the strip; gets its notices

  void SetScreens(const std::vector<CString>& screens);  // in this order; the first one is the current one
  int IndexOfScreen(const CString& screenId) const;      // 0 if the strip lacks the screen
  CString ScreenIdAt(int index) const;                   // empty beyond the last one
  CString GetCurrentScreen() const { return ScreenIdAt(m_current); }
  void SelectScreen(const CString& screenId);  // makes it the current one, and scrolls to it

  // The current row, text or picture of a screen.
  int GetScreenData(const CString& screenId) const;
  void SetScreenData(const CString& screenId, int selectedIndex);

  // Call it after a change of the theme that shows on the current screen, or on all. Visible pictures are drawn when
  // the program is idle.
  void Redraw(bool allScreens);
  bool IsUpToDate() const;

  bool SaveScreen(int index, const CString& path);  // as JPEG, in the phone's own size
  bool SaveAllScreens(const CString& folder);       // 1.jpg, 2.jpg and so on

  // Left and right choose a screen also while the scroll bar has the focus; the wheel scrolls also above the pictures.
  BOOL PreTranslateMessage(MSG* message) override;

 protected:
  void DrawThumbs(HDC window, HDC buffer, const RECT* thumbs) override;
  void OnScrollPosChanged(int, int position) override;

  afx_msg void OnSize(UINT type, int cx, int cy);
  afx_msg void OnTimer(UINT_PTR id);
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnMouseLeave();
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg void OnRButtonUp(UINT flags, CPoint point);
  afx_msg void OnKeyDown(UINT key, UINT repeat, UINT flags);
  afx_msg LRESULT OnScroll(WPARAM, LPARAM);
  afx_msg void OnSaveScreen();
  afx_msg void OnSaveAllScreens();
  DECLARE_MESSAGE_MAP()

 private:
  struct Thumb {
    CString screenId;
    int selectedIndex = 0;
    CImage picture;
    bool isStale = true;
  };
  CSize GetThumbSize() const;
  int GetStep() const;
  CRect GetPlace(int index) const;
  bool IsInView(int index) const;
  int HitTest(CPoint point) const;  // −1 if there is no picture
  void UpdateBar();
  void ShowCurrent();
  void SetHovered(int index);
  void Pick(int index);
  void DrawThumb(Thumb& thumb);
  void ShowSaveResult(bool isSaved);

  CWnd* m_owner = nullptr;
  std::vector<Thumb> m_thumbs;
  int m_current = 0, m_hovered = -1, m_position = 0;
  controls::HoverTracker m_tracker;
  CCategoryScreenCreator m_creator;
  CImage m_canvas;
};

}  // namespace morvane
