// The grid of the online material: a page with up to twelve pictures, of which the user can choose one.
#pragma once

#include <memory>

#include "controls/online/internet_operate.h"
#include "controls/online/material_reply.h"
#include "controls/online/picture_fetcher.h"
#include "controls/widgets/menu.h"
#include "platform/web/web_window.h"

namespace controls {

class CHtmlControl : public CWebWindow {
 public:
  struct Listener {
    virtual ~Listener() = default;
    virtual void OnSelectionChanged(bool hasSelection) = 0;  // `hasSelection`: whether a picture is chosen
    virtual void OnUse() = 0;                                // the user wants to use the chosen picture
    virtual void OnPages(int current, int total) = 0;
  };
  explicit CHtmlControl(Listener& listener);

  void RequestPictures(const CString& tag, const CString& dimension, const CString& ext, int page);
  void RequestPage(int page) { RequestPictures(tag_, dimension_, ext_, page); }
  void PreviewPicture();
  // Returns the chosen file, which is then not deleted, and reports its use to the server. Empty if none is chosen.
  CString UsePicture();

 private:
  void OnPageLoaded(bool succeeded, const CString& title) override;
  void OnPageClick(const PageClick& click) override;
  afx_msg void OnDestroy();
  afx_msg LRESULT OnInternetOperComplete(WPARAM request, LPARAM hasReply);
  afx_msg LRESULT OnPictureFetched(WPARAM index, LPARAM fetcher);
  afx_msg void OnUse() { listener_.OnUse(); }
  afx_msg void OnPreview() { PreviewPicture(); }
  afx_msg void OnSave();
  DECLARE_MESSAGE_MAP()

  CString GetSelectedFile() const;  // empty if none is chosen
  void FillPictureGrid();
  void ShowPicture(size_t index);
  void Choose(int index);
  void ShowMenu();

  Listener& listener_;
  const CString folder_;  // for the web pages and replies
  CString tag_, dimension_, ext_;
  int page_ = 1, chosen_ = -1;
  bool isGridLoaded_ = false, hasReply_ = false, showsGrid_ = false;
  CInternetOperate internet_;
  MaterialReply reply_;
  std::unique_ptr<PictureFetcher> fetcher_;
  TMenu menu_;
};

// The links below the grid to its other pages.
class CHtmlPageListControl : public CWebWindow {
 public:
  explicit CHtmlPageListControl(std::function<void(int page)> open) : open_(std::move(open)) {}
  void Load();
  void ShowPageStrip(int current, int total);

 private:
  void OnPageLoaded(bool, const CString&) override { ShowPageStrip(current_, total_); }
  void OnPageClick(const PageClick& click) override;

  const std::function<void(int page)> open_;
  int current_ = 1, total_ = 0;
};

}  // namespace controls
