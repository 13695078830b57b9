// Status pictures from the skin's folder: busy, success, failure. They are stretched over the whole control.
#pragma once

#include "controls/base/animation_player.h"
#include "platform/classes/controls.h"

namespace controls {

// The base of the next two: shows a picture file on a coloured background, and plays animations.
class PictureFileStatic : public CStatic {
 protected:
  explicit PictureFileStatic(COLORREF background) : background_(background) {}
  void ShowFile(const CString& path);  // only the background if the path is empty or the file cannot be read
  void SetBackground(COLORREF colour);

  afx_msg void OnPaint();
  afx_msg void OnTimer(UINT_PTR id);
  DECLARE_MESSAGE_MAP()

 private:
  COLORREF background_;
  VqtImage picture_;
  AnimationPlayer player_;
};

// Shows "busy.gif" between StartAnimation and StopAnimation.
class CGifCtrl : public PictureFileStatic {
 public:
  CGifCtrl();
  void StartAnimation() { ShowFile(path_); }
  void StopAnimation() { ShowFile({}); }

 private:
  const CString path_;
};

enum VerificationThreeStatus { kStatusNone = -1, kStatusBusy, kStatusSuccess, kStatusFailure };

// Shows nothing at first, then "busy.gif", and at the end "ok.png" or "failure.png".
class CThreeStatusCtrl : public PictureFileStatic {
 public:
  // `userThread`: a suspended thread, started when the window is created, which then shows "busy".
  explicit CThreeStatusCtrl(HANDLE userThread = nullptr);
  void AttachUserThread(HANDLE userThread);  // starts a suspended thread at once, and shows "busy"

  void SwitchStatus(VerificationThreeStatus status);
  VerificationThreeStatus GetCurrentStatus() const { return status_; }

  void SetStatusImage(const CString& success, const CString& failure, const CString& busy);  // paths
  void SetBkgColor(COLORREF colour) { SetBackground(colour); }

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  DECLARE_MESSAGE_MAP()

 private:
  HANDLE userThread_;
  VerificationThreeStatus status_ = kStatusNone;
  CString paths_[3];
};

}  // namespace controls
