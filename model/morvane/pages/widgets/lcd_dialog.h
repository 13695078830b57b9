// Lets the user choose a phone: a row of pictures for each screen size, or several rows.
#pragma once

#include <memory>

#include "controls/widgets/scroll_wnd.h"
#include "model/morvane/pages/widgets/hover_button.h"
#include "model/morvane/themedata/phone_records.h"
#include "platform/classes/titled_dialog.h"

namespace morvane {

class CLcdDialog : public CTitledDialog {
 public:
  static constexpr INT_PTR kChosen = 3;  // what DoModal returns

  // The sizes are those of the phone's configuration, in the order of their texts: "1080x1920" comes before "540x960".
  explicit CLcdDialog(CWnd* parent = nullptr);

  void SelectLcdSize(const CLCDSize& size);  // an unknown size changes nothing
  CLCDSize GetCurrentLcdSize() const;        // with the chosen phone as its model

 protected:
  BOOL OnInitDialog() override;
  BOOL OnCommand(WPARAM wParam, LPARAM lParam) override;

 private:
  // Forwards clicks on its buttons to the dialog.
  class Page : public controls::CZoltScrollWnd {
    BOOL OnCommand(WPARAM wParam, LPARAM lParam) override {
      return static_cast<BOOL>(GetParent()->SendMessage(WM_COMMAND, wParam, lParam));
    }
  };
  struct Choice {
    size_t size, model;  // their positions in the lists
    CXPButton button;
    CStatic label;
  };
  void AddChoice(size_t size, size_t model, CPoint corner);

  std::vector<CLCDSize> m_sizes;
  size_t m_current = 0;
  Page m_page;
  std::vector<std::unique_ptr<Choice>> m_choices;
};

}  // namespace morvane
