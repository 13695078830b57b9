// The check box beside a border that can be off. Pure blue stands for no border; the next tick brings back the colour
// that it had.
#pragma once

#include "model/morvane/pages/engine/found_value.h"
#include "model/morvane/pages/engine/item_field.h"
#include "model/morvane/pages/engine/page_table.h"
#include "model/morvane/pages/theme/theme_manager.h"
#include "model/morvane/pages/widgets/check.h"

namespace morvane {

class BorderTick {
 public:
  // `value` shows the colour. It is grey and deaf while there is no border.
  BorderTick(const PageRow& row, ItemField& value, CVQThemeManager* manager, CWnd* page);

  void Switch();    // after a click on the box
  void Remember();  // the colour was edited
  void Follow();    // another theme may be open
  void Reset();     // a filler's border is as it was when the page opened; other colours stay

 private:
  CString GetColor() const;
  void SetColor(const CString& color);
  void Show();

  const PageRow& m_row;
  ItemField& m_value;
  CVQThemeManager* const m_manager;
  CCheck m_tick;
  FoundValue m_found;
  CString m_color;  // for the next tick
};

}  // namespace morvane
