// Changes pictures and colours of the theme, and notifies the editor's cells.
#pragma once

#include <vector>

#include "platform/base/text.h"

namespace morvane {

class CObserver {
 public:
  // Gets the new picture path or colour of an item. True if this observer shows the item; later ones are not notified
  // then.
  virtual bool Update(const CString& key, const CString& value) = 0;

 protected:
  ~CObserver() = default;
};

// Observers are notified in the order of `Attach`. One that is destroyed before this object must be detached first.
class CThemeData {
 public:
  void Attach(CObserver* observer) { m_observers.push_back(observer); }
  void Detach(CObserver* observer);  // removes one of its registrations

  CString GetImagePath(const CString& imageId) const;  // empty if it is unknown
  void SetImage(const CString& imageId, const CString& path);

  COLORREF GetColor(const CString& name) const;
  bool SetColor(const CString& name, const CString& value);  // false for an unknown colour
  bool ReloadColor(const CString& name);                     // restores the colour that it had before all edits

 private:
  void Notify(const CString& key, const CString& value);

  std::vector<CObserver*> m_observers;
};

}  // namespace morvane
