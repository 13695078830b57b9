// Stands between the editor's cells and the theme: changes pictures and colours, and tells the cells.
#pragma once

#include <vector>

#include "platform/base/text.h"

namespace morvane {

class CObserver {
 public:
  // The new picture path or colour of an item. True when this observer shows it: then nobody else is asked.
  virtual bool Update(const CString& key, const CString& value) = 0;

 protected:
  ~CObserver() = default;
};

// Observers are told in the order in which they came. They must outlive it, or leave.
class CThemeData {
 public:
  void Attach(CObserver* observer) { m_observers.push_back(observer); }
  void Detach(CObserver* observer);  // once, if it came more often

  CString GetImagePath(const CString& imageId) const;  // empty when it is unknown
  void SetImage(const CString& imageId, const CString& path);

  COLORREF GetColor(const CString& name) const;
  bool SetColor(const CString& name, const CString& value);  // false for an unknown colour
  bool ReloadColor(const CString& name);                     // as it was before all edits

 private:
  void Notify(const CString& key, const CString& value);

  std::vector<CObserver*> m_observers;
};

}  // namespace morvane
