// The editor's main window: the phone on the left, the edit pane on the right. Has the open theme, and the commands for
// its file.
#pragma once

#include "companions/skarda/skarda.h"
#include "model/morvane/shell/editor.h"
#include "model/morvane/shell/necessary_items.h"
#include "model/morvane/shell/preview_screen_view.h"
#include "model/morvane/shell/theme_changes.h"
#include "model/morvane/shell/theme_edit_wnd.h"

namespace morvane {

CString PickThemeToOpen();  // empty if cancelled

// Deletes itself when its window is destroyed.
class CQuillonWnd : public CWnd, public Editor {
 public:
  explicit CQuillonWnd(duWindowManager* skins);
  ~CQuillonWnd() override;

  // --- Commands
  bool NewThemeFile(bool force = false);  // `force`: without a question. False: the theme stays
  void OpenThemeFile();
  // Asks nothing about unsaved work. Shows a message if the file cannot be opened.
  bool OpenThemeFile(const CString& path);
  void SaveThemeFile();
  void SaveThemeAs();
  void ShowThemePreview();
  bool CheckSaveTheme();  // asks about unsaved work. False: the user wants to stay

  bool IsThemeSaved() const { return m_changes.IsSaved(); }
  const CString& GetDisplayName() const { return m_displayName; }  // with a "*" while there are unsaved changes
  NecessaryItems& GetNecessaryItems() { return m_necessary; }
  void OnSkinChanged();

  // --- For panes and cells
  HWND GetWindow() const override { return m_hWnd; }
  const ThemeFileLoader& GetLoader() const override { return m_loader; }
  void OnThemeChanged(const CString& what) override;
  void OnChangeUndone(const CString& what) override;
  void RepaintPhone() override { m_phone.RepaintScreen(); }
  void DrawPhone(HDC dc) override { m_phone.DrawScreen(dc); }

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnSize(UINT type, int cx, int cy);
  afx_msg void OnPaint();
  afx_msg void OnDestroy();
  afx_msg LRESULT OnShowScreen(WPARAM screenId, LPARAM);
  afx_msg LRESULT OnNecessaryItemRegister(WPARAM names, LPARAM);
  afx_msg LRESULT OnNecessaryItemCount(WPARAM names, LPARAM change);
  void PostNcDestroy() override { delete this; }
  DECLARE_MESSAGE_MAP()

 private:
  bool ApplyTheme(const CLCDSize& size, const ThemeFileLoader* loader);
  void ClearTheme();  // its path, package name, working folders, pictures and colours
  void SwitchResolution(const CString& height, const CString& width);
  void Refresh();          // updates everything that shows the theme
  void UpdateThemeName();  // from the file's name
  void UpdateUnsavedMark();

  duWindowManager* const m_skins;
  ThemeFileLoader m_loader;
  NecessaryItems m_necessary;
  ThemeChanges m_changes;
  CString m_displayName;
  CPreviewScreenView m_phone;
  CThemeEditWnd m_editPane;
};

}  // namespace morvane
