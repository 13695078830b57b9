/*
 * Checks which texts the edit reports and when the box shows its hint, and adds three pictures of
 * the box to the gallery. The hint test compares later pictures with one taken at the start, so
 * that first picture must be taken while the box is empty and without focus.
 */
#include "controls/widgets/search_box.h"

#include <gtest/gtest.h>

#include "controls/base/messages.h"
#include "controls/testing/gallery.h"

using namespace controls;

namespace {

constexpr UINT_PTR kCaretTimer = 0xCA7E;

struct Listener : TestHost {
  std::vector<CString> texts;
  LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
    // The text is copied because the pointer is valid only during the call.
    if (message == WM_SEARCH_TEXT_CHANGED) texts.push_back(*reinterpret_cast<const CString*>(wParam));
    return TestHost::WindowProc(message, wParam, lParam);
  }
};

}  // namespace

TEST(SearchEdit, ReportsEachNewText) {
  Listener host;
  CSearchEdit edit;
  edit.Create(WS_CHILD | WS_VISIBLE, CRect(10, 10, 100, 30), &host, 1);
  edit.SetFocus();
  TypeText(L"ab");
  edit.SetWindowText(L"phone");
  edit.SetWindowText(L"phone");
  // An empty text counts as a new one after "phone", while the second "phone" before it is not
  // reported.
  edit.SetWindowText(L"");
  EXPECT_EQ(host.texts, (std::vector<CString>{L"a", L"ab", L"phone", L""}));
}

TEST(SearchBox, ShowsItsHintWhileItIsEmptyAndWithoutFocus) {
  const TestSkin skin;
  TestHost host;
  CSearchBox box;
  box.Create(WS_VISIBLE, CRect(10, 10, 198, 35), &host, 1);
  PumpMessages();
  const Surface hint = Look(box);
  Click(box, {10, 10});  // the magnifier belongs to the field
  TypeText(L"x");
  EXPECT_EQ(box.GetEditText(), L"x");
  // Takes the focus away, so that the text alone accounts for the difference from the hint.
  host.SetFocus();
  EXPECT_FALSE(Look(box) == hint);
  box.ClearEditText();
  EXPECT_TRUE(Look(box) == hint);
  box.GetEditWnd()->SetFocus();
  EXPECT_FALSE(Look(box) == hint);
  host.SetFocus();
  EXPECT_TRUE(Look(box) == hint);
}

namespace {

const GalleryEntry box(L"CSearchBox", [](Gallery& gallery) {
  CSearchBox box;
  box.Create(WS_VISIBLE, CRect(Gallery::kCard, CSize(188, 25)), &gallery.host(), 7);
  gallery.Show(L"hint", box);
  box.GetEditWnd()->SetFocus();
  box.GetEditWnd()->KillTimer(kCaretTimer);  // it would blink between two pictures
  gallery.Show(L"focus", box);
  gallery.host().SetFocus();
  box.GetEditWnd()->SetWindowText(L"青春版");
  gallery.Show(L"text", box);
});

}  // namespace
