#include "platform/classes/wnd.h"

#include <gtest/gtest.h>

#include <functional>
#include <map>

#include "platform/classes/app.h"
#include "platform/classes/controls.h"
#include "platform/testing/driver.h"

namespace {

// Records its messages.
class Recorder : public CWnd {
 public:
  std::wstring log;
  std::function<LRESULT(UINT message)> extra;  // called before the default handling; a result other than 0 replaces it

  BOOL PreCreateWindow(CREATESTRUCT& create) override {
    log += L"prepare";
    return !refuses && CWnd::PreCreateWindow(create);
  }
  void PreSubclassWindow() override {
    log += IsWindow(m_hWnd) ? L" join" : L" join?";
    if (growsWhileJoining) MoveWindow(0, 0, 500, 500);
  }
  void PostNcDestroy() override { log += m_hWnd ? L" gone?" : L" gone"; }

  LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
    static const std::map<UINT, const wchar_t*> names = {
        {WM_CREATE, L" create"}, {WM_SIZE, L" size"},       {WM_SHOWWINDOW, L" show"},
        {WM_PAINT, L" paint"},   {WM_DESTROY, L" destroy"}, {WM_NCDESTROY, L" end"},
    };
    if (const auto known = names.find(message); known != names.end()) log += known->second;
    if (message == WM_SIZE) log += std::to_wstring(LOWORD(lParam)) + L"x" + std::to_wstring(HIWORD(lParam));
    const LRESULT answer = extra ? extra(message) : 0;
    return answer ? answer : CWnd::WindowProc(message, wParam, lParam);
  }

  bool refuses = false, growsWhileJoining = false;
};

class Windows : public testing::Test {
 protected:
  void SetUp() override {
    ASSERT_TRUE(frame_.CreateEx(0, nullptr, L"frame", WS_POPUP | WS_VISIBLE, CRect(0, 0, 300, 200), nullptr, 0));
  }
  CWnd frame_;
};

}  // namespace

TEST_F(Windows, OrderOfLife) {
  const CRect place(10, 10, 60, 50);
  const struct {
    const char* what;
    DWORD style;
    std::function<void(Recorder&)> prepare;
    const wchar_t* log;
  } cases[] = {
      {"child", WS_CHILD | WS_VISIBLE, [](Recorder&) {}, L"prepare join create size50x40 show paint destroy end gone"},
      {"hidden child", WS_CHILD, [](Recorder&) {}, L"prepare join create size50x40 destroy end gone"},
      {"pop-up", WS_POPUP | WS_VISIBLE, [](Recorder&) {}, L"prepare join create size50x40 show paint destroy end gone"},
      {"refused before", WS_CHILD, [](Recorder& r) { r.refuses = true; }, L"prepare gone"},
      {"-1 from WM_CREATE", WS_CHILD | WS_VISIBLE,
       [](Recorder& r) { r.extra = [](UINT message) { return message == WM_CREATE ? -1 : 0; }; },
       L"prepare join create destroy end gone"},
      {"resized inside WM_CREATE", WS_CHILD,
       [](Recorder& r) {
         r.extra = [&r](UINT message) {
           if (message == WM_CREATE) r.MoveWindow(0, 0, 70, 30);
           return 0;
         };
       },
       L"prepare join create size70x30 destroy end gone"},
      {"the given size wins over one set while joining", WS_CHILD, [](Recorder& r) { r.growsWhileJoining = true; },
       L"prepare join create size50x40 destroy end gone"},
  };
  for (const auto& c : cases) {
    Recorder window;
    c.prepare(window);
    const bool fails = std::wstring(c.log).find(L"size") == std::wstring::npos;
    EXPECT_EQ(window.CreateEx(0, nullptr, L"", c.style, place, &frame_, 1), !fails) << c.what;
    PumpMessages();
    window.DestroyWindow();
    EXPECT_EQ(window.log, c.log) << c.what;
  }
}

TEST_F(Windows, ParentsEndRoundTheirChildren) {
  Recorder outer, inner;
  outer.CreateEx(0, nullptr, L"", WS_CHILD, CRect(0, 0, 9, 9), &frame_, 1);
  inner.CreateEx(0, nullptr, L"", WS_CHILD, CRect(0, 0, 9, 9), &outer, 1);
  std::wstring order;
  const auto note = [&order](const wchar_t* who) {
    return [&order, who](UINT message) {
      if (message == WM_DESTROY || message == WM_NCDESTROY) order += who;
      return 0;
    };
  };
  outer.extra = note(L"o"), inner.extra = note(L"i");
  outer.DestroyWindow();
  EXPECT_EQ(order, L"oiio");
  EXPECT_FALSE(inner.m_hWnd);
}

TEST_F(Windows, MainFrameEndsTheProgramAndItself) {
  static bool deleted;
  struct Frame : CFrameWnd {
    ~Frame() override { deleted = true; }
  };
  deleted = false;
  CWinApp app;
  app.m_pMainWnd = new Frame;
  ASSERT_TRUE(static_cast<Frame*>(app.m_pMainWnd)->Create(nullptr, L"main"));
  app.m_pMainWnd->ShowWindow(SW_SHOW);
  PumpMessages();
  CloseByDesktop(app.m_pMainWnd->m_hWnd);
  EXPECT_EQ(app.Run(), 0);
  EXPECT_TRUE(deleted);
  EXPECT_FALSE(AfxGetMainWnd());
}

// Callers cast the result of GetDlgItem to the class of the control. The objects live as long as their windows.
TEST_F(Windows, EveryWindowHasAnObject) {
  CREATESTRUCT create;
  create.hwndParent = frame_;
  create.style = WS_CHILD;
  create.hMenu = reinterpret_cast<HMENU>(5);
  create.lpszClass = L"Edit";
  const HWND edit = CreateWindowEx(create);
  CWnd* object = frame_.GetDlgItem(5);
  EXPECT_TRUE(object->IsKindOf(RUNTIME_CLASS(CEdit)));
  for (int i = 0; i < 500; ++i) {
    create.hMenu = reinterpret_cast<HMENU>(6);
    const HWND other = CreateWindowEx(create);
    CWnd::FromHandle(other);
    DestroyWindow(other);
  }
  EXPECT_EQ(frame_.GetDlgItem(5), object);
  EXPECT_FALSE(frame_.GetDlgItem(6));

  CEdit own;
  EXPECT_TRUE(own.SubclassDlgItem(5, &frame_));
  EXPECT_EQ(frame_.GetDlgItem(5), &own);
  EXPECT_EQ(own.Detach(), edit);
  EXPECT_TRUE(IsWindow(edit));
}

TEST_F(Windows, PostedMessagesAreOfferedFromTheTargetOutwards) {
  struct Listener : CWnd {
    Listener(std::wstring& received, const wchar_t* name) : received(received), name(name) {}
    BOOL PreTranslateMessage(MSG* message) override {
      if (message->message == WM_APP) received += name;
      return message->message == WM_APP && message->wParam && wcschr(name, L'b');
    }
    std::wstring& received;
    const wchar_t* name;
  };
  std::wstring received;
  Listener owner(received, L"a"), popup(received, L"b"), child(received, L"c");
  owner.CreateEx(0, nullptr, L"", WS_POPUP, CRect(), nullptr, 0);
  popup.CreateEx(0, nullptr, L"", WS_POPUP, CRect(), &owner, 0);
  child.CreateEx(0, nullptr, L"", WS_CHILD, CRect(), &popup, 0);
  child.PostMessage(WM_APP);
  child.PostMessage(WM_APP, TRUE);  // `b` uses it
  child.SendMessage(WM_APP);
  PumpMessages();
  EXPECT_EQ(received, L"cbacb");

  received.clear();
  owner.EnableWindow(FALSE);  // below a dialog
  child.PostMessage(WM_APP);
  PumpMessages();
  EXPECT_EQ(received, L"cb");
}
