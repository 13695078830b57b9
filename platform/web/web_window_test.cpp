/*
 * Tests the web window with the real engine, from clicks and typing down to the pixels on the
 * screen. `TestPage` records what the window reports, and its helpers pump messages until a
 * condition holds, because loads, clicks and answers of scripts all arrive later through the
 * message queue. Pages come from a temporary folder or from a small local server, which stands for
 * the web. Several tests check that something does not happen, so they first wait for a sign that
 * the page has got that far.
 */
#include "platform/web/web_window.h"

#include <gtest/gtest.h>

#include <QApplication>
#include <QDesktopServices>
#include <QTextBrowser>
#include <fstream>
#include <optional>

#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/browser.h"
#include "platform/testing/driver.h"
#include "platform/testing/folder.h"
#include "platform/testing/test_window.h"

namespace {

class TestPage : public CWebWindow {
 public:
  // The page covers 300 by 200 pixels of its parent. Points in the tests count from its own
  // corner.
  explicit TestPage(HWND parent) { Create(WS_CHILD | WS_VISIBLE, CRect(10, 10, 310, 210), CWnd::FromHandle(parent)); }

  struct Loaded {
    bool succeeded;
    CString title;
    bool operator==(const Loaded&) const = default;
  };
  std::optional<Loaded> loaded;
  std::vector<PageClick> clicks;

  void OnPageLoaded(bool succeeded, const CString& title) override { loaded = {succeeded, title}; }
  void OnPageClick(const PageClick& click) override { clicks.push_back(click); }

  // Takes the result away, so that the next call waits for the next load. When nothing comes in
  // time, the result is a failure with a title that no page has.
  Loaded Wait() {
    PumpUntil([&] { return loaded.has_value(); });
    return std::exchange(loaded, {}).value_or(Loaded{false, L"nothing came"});
  }
  CString Evaluate(const wchar_t* script) {
    std::optional<CString> answer;
    RunScript(script, [&](const CString& value) { answer = value; });
    PumpUntil([&] { return answer.has_value(); });
    return answer.value_or(L"no answer");
  }
  // Polls the window's pixel, since the new picture comes some time after the change.
  bool Becomes(POINT at, COLORREF colour) {
    return PumpUntil([&] { return LookAt(m_hWnd, at.x, at.y) == colour; });
  }
};

struct WebWindow : testing::Test {
  TestFolder folder;
  TestWindow main{WS_POPUP | WS_VISIBLE, CRect(50, 50, 450, 350)};
  TestPage page{main};
};

// Must be the first test: a program without a page must not load the engine.
TEST(WebEngine, ComesWithTheFirstPage) {
  // Linux lists the files mapped into the process here, so the engine's library shows up by its
  // name.
  const auto isLoaded = [] {
    std::ifstream maps("/proc/self/maps");
    const std::string text{std::istreambuf_iterator<char>(maps), {}};
    return text.find("WebEngine") != std::string::npos;
  };
  TestWindow main{WS_POPUP | WS_VISIBLE, CRect(50, 50, 450, 350)};
  TestPage page(main);
  // Lets a wrongly early load happen before the check.
  PumpMessages();
  EXPECT_FALSE(isLoaded());
  page.ShowFile(L"C:\\missing.htm");
  // Checked before `Wait`: the library is loaded inside `ShowFile`, even though the file is
  // missing.
  EXPECT_TRUE(isLoaded());
  EXPECT_FALSE(page.Wait().succeeded);
}

TEST_F(WebWindow, ShowsAPageOfTheProgramFolderAndHearsItsClicks) {
  // The page is made from XML by a style sheet beside it, so the engine must be allowed to read a
  // second local file. The folder's name tests paths beyond ASCII.
  folder.Write(L"页\\page.xslt", R"(<?xml version="1.0" encoding="utf-8"?>
    <xsl:stylesheet version="1.0" xmlns:xsl="http://www.w3.org/1999/XSL/Transform"><xsl:template match="/">
    <html><head><title>列表</title><style>body{margin:0;background:var(--accent)}</style></head><body>
    <div id="one" class="row" data-name="{list/name}" style="height:40px"><xsl:value-of select="list/name"/></div>
    </body></html></xsl:template></xsl:stylesheet>)");
  const CString file = folder / L"页\\page.xml";
  // Quotes, "<", "&" and a Chinese character must survive the way through JSON.
  folder.Write(L"页\\page.xml", R"(<?xml version="1.0"?><?xml-stylesheet type="text/xsl" href="page.xslt"?>
    <list><name>Ann's "夜" &lt;b&gt;&amp;</name></list>)");
  // There is no page yet, so this style must be kept and applied when one is made.
  page.SetStyle(L":root{--accent:#0a141e}");
  page.ShowFile(file);
  EXPECT_EQ(page.Wait(), (TestPage::Loaded{true, L"列表"}));
  // #0a141e is 10, 20, 30. The point lies below the row, which is 40 pixels high, and so shows the
  // background.
  EXPECT_TRUE(page.Becomes({100, 100}, RGB(10, 20, 30)));

  // Within the row, 40 pixels high.
  Click(page, {20, 20});
  ASSERT_TRUE(PumpUntil([&] { return !page.clicks.empty(); }));
  const PageClick& click = page.clicks[0];
  EXPECT_EQ(click.id, L"one");
  EXPECT_EQ(click.className, L"row");
  EXPECT_EQ(click.text, L"Ann's \"夜\" <b>&");
  EXPECT_EQ(click.data.at(L"name"), click.text);

  // The open page must change its colour without being loaded again.
  page.SetStyle(L":root{--accent:#ff0000}");  // another skin
  EXPECT_TRUE(page.Becomes({100, 100}, RGB(255, 0, 0)));
}

TEST_F(WebWindow, TakesKeysAndComposedText) {
  // The field fills the upper left 200 by 30 pixels, so a click at (50, 15) hits it.
  folder.Write(L"page.htm", R"(<body style="margin:0"><input id="field" style="width:200px;height:30px">
    <input id="secret" type="password"><script>keys = ''; field.onkeydown = e => keys += e.key + ' '</script>)");
  page.ShowFile(folder / L"page.htm");
  ASSERT_TRUE(page.Wait().succeeded);
  Click(page, {50, 15});
  // The focus moves some time after the click, and typing earlier would be lost.
  ASSERT_TRUE(PumpUntil([&] { return page.Evaluate(L"document.activeElement.id") == L"field"; }));
  TypeText(L"ab");
  PressKey(VK_BACK);
  ComposeText(L"ye");
  CommitText(L"夜");
  // "ab" less one character is "a", and the composed "夜" follows it. The letters "ye" must not
  // remain.
  EXPECT_TRUE(PumpUntil([&] { return page.Evaluate(L"field.value") == L"a夜"; }));
  // Composed text reaches the field without key events, so the list ends with Backspace.
  EXPECT_EQ(page.Evaluate(L"keys"), L"a b Backspace ");

  // A field gets a composed text exactly once, whatever is clicked.
  ComposeText(L"ri");
  // A click beside the field ends the composition, and "ri" stays in the field as it is.
  Click(page, {50, 100});
  EXPECT_TRUE(PumpUntil([&] { return page.Evaluate(L"field.value") == L"a夜ri"; }));
  // No field has the focus now, so the input method has no caret.
  EXPECT_TRUE(PumpUntil([&] { return InputMethodCaret() == CRect(); }));
  Click(page, {50, 15});
  EXPECT_TRUE(PumpUntil([&] { return InputMethodCaret() != CRect(); }));
  // A password field has the focus but refuses composed text, which also leaves no caret.
  page.RunScript(L"secret.focus()");
  EXPECT_TRUE(PumpUntil([&] { return InputMethodCaret() == CRect(); }));
}

TEST_F(WebWindow, APageFromTheWebReachesNothing) {
  folder.Write(L"secret.htm", "<title>secret</title>");
  StandInServer server({}, [&](const StandInServer::Request& request) -> std::optional<StandInServer::Reply> {
    if (request.path != "/") return StandInServer::Reply{.status = 404, .body = "<title>brand</title>not here"};
    // Tries a message box, a question, a forged report of a click and a request for a right.
    return StandInServer::Reply{.body = R"(<title>brand</title><body id="all" style="height:100px">
      <script>alert(1); asked = confirm('?') + ' ' + prompt('\u0001click', '{"id":"x"}');
      Notification.requestPermission().then(answer => right = answer);</script>)"};
  });
  page.Navigate(server.GetAddress() + L"/");
  EXPECT_EQ(page.Wait(), (TestPage::Loaded{true, L"brand"}));
  // The question counts as refused, and `prompt` gives null.
  EXPECT_EQ(page.Evaluate(L"asked"), L"false null");
  // Leads the page to a local file, which must be refused; the address below still begins with
  // "http:".
  page.RunScript(L"location = 'file://" + CString(L"/etc/passwd") + L"'");
  Click(page, {20, 20});
  EXPECT_EQ(page.Evaluate(L"location.protocol"), L"http:");
  // Neither the forged report nor the real click may arrive, since this page is not from the
  // program folder.
  EXPECT_TRUE(page.clicks.empty());

  // Forgets a load that may have been reported meanwhile, so that `Wait` sees only the next one.
  page.loaded.reset();
  page.Navigate(server.GetAddress() + L"/missing");
  // An answer with status 404 counts as a failure, even though it has a body and a title.
  EXPECT_FALSE(page.Wait().succeeded);
  // From here on nobody answers, which is the other kind of failure.
  server.End();
  page.Navigate(server.GetAddress() + L"/");
  EXPECT_FALSE(page.Wait().succeeded);
}

// Message boxes and menus of the engine would be windows of Qt.
bool HasForeignWindow() {
  return QApplication::activeModalWidget() || QApplication::activePopupWidget();
}

TEST_F(WebWindow, APageFromTheWebOpensNoWindow) {
  StandInServer server({}, [](const StandInServer::Request& request) -> std::optional<StandInServer::Reply> {
    // Makes a browser ask for a name and password.
    if (request.path == "/locked")
      return StandInServer::Reply{401, "locked", "WWW-Authenticate: Basic realm=\"a\"\r\n"};
    if (request.path == "/download") return StandInServer::Reply{200, "x", "Content-Disposition: attachment\r\n"};
    if (request.path != "/") return {};
    // Seven lines, each 25 pixels high, each with something that would usually open a window or
    // another program: choice of a file, download, login, mail, new window, choice of a colour and
    // a link of an unknown scheme in an inner frame.
    return StandInServer::Reply{.body =
                                    R"(<!doctype html><meta charset="utf-8"><style>body { margin: 0 }
      a, input, iframe { display: block; width: 100px; height: 25px; border: 0 }</style>
      <script>received = ''; addEventListener('click', e => received += e.target.id);
              addEventListener('contextmenu', e => received += 'menu')</script>
      <input id="1" type="file"><a id="2" href="/download">x</a><a id="3" href="/locked" target="frame">x</a>
      <a id="4" href="mailto:a@example.com" target="_blank">x</a><a id="5" href="/new?a=1&b=夜" target="_blank">x</a>
      <input id="6" type="color">
      <iframe srcdoc="<a href='ssh:a' onclick='parent.received += 7' style='position: fixed; inset: 0'>x</a>"></iframe>
      <iframe name="frame"></iframe>)"};
  });
  const TestBrowser browser;
  QTextBrowser desktop;
  // Catches "ssh:" addresses that are handed to the desktop; the source of `desktop` would then no
  // longer be empty.
  QDesktopServices::setUrlHandler("ssh", &desktop, "setSource");
  page.Navigate(server.GetAddress() + L"/");
  ASSERT_TRUE(page.Wait().succeeded);
  // Hits the middle of each line: 12, 37, 62 and so on to 162.
  for (int line = 0; line < 7; ++line) Click(page, {20, 12 + 25 * line});
  Click(page, {20, 12}, VK_RBUTTON);
  // Shows that each click reached the page, so that the checks below do not pass merely because
  // nothing was hit.
  ASSERT_TRUE(PumpUntil([&] { return page.Evaluate(L"received") == L"1234567menu"; }, kPatience))
      << ToUtf8(page.Evaluate(L"received"));
  // Of all the links, only the fifth may reach the browser. "夜" is encoded as its three UTF-8
  // bytes.
  const std::string address = ToUtf8(server.GetAddress()) + "/new?a=1&b=%E5%A4%9C\n";
  EXPECT_TRUE(PumpUntil([&] { return browser.GetAddresses() == address; }, kPatience)) << browser.GetAddresses();
  EXPECT_FALSE(HasForeignWindow());
  EXPECT_TRUE(desktop.source().isEmpty());
  // Before `desktop` is destroyed, since the handler refers to it.
  QDesktopServices::unsetUrlHandler("ssh");
  EXPECT_EQ(page.Evaluate(L"location.pathname"), L"/");
}

TEST_F(WebWindow, NoPageHoldsUpTheNextOne) {
  // The server's function reads it by reference, so each round sets it before the page is
  // requested.
  std::string trick;
  StandInServer server({}, [&](const StandInServer::Request& request) {
    if (request.path != "/first") return StandInServer::Reply{.body = "<title>next</title>"};
    return StandInServer::Reply{.body = R"(<title>first</title><script>onclick = () => {
      const request = new XMLHttpRequest;
      request.open('GET', '/clicked', false), request.send();
      )" + trick + "}</script>"};
  });
  const auto isReported = [&] {
    // The request is synchronous and precedes the trick, so once the server has it, the handler is
    // running. The click is repeated, as the page may not listen yet.
    Click(page, {20, 20});
    return server.GetRequests().back().path == "/clicked";
  };
  // The first script never returns; the second asks to stay when the page is left. `Navigate` must
  // get past both by closing the page.
  for (const char* each : {"for (;;);", "onbeforeunload = event => event.preventDefault();"}) {
    trick = each;
    page.Navigate(server.GetAddress() + L"/first");
    EXPECT_EQ(page.Wait(), (TestPage::Loaded{true, L"first"}));
    EXPECT_TRUE(PumpUntil(isReported));
    page.Navigate(server.GetAddress() + L"/next");
    EXPECT_EQ(page.Wait(), (TestPage::Loaded{true, L"next"})) << trick;
  }
}

TEST_F(WebWindow, RestsInAMinimisedWindow) {
  folder.Write(L"page.htm", R"(<body style="background:#f00"><p style="animation:move 1s infinite">moving</p>
    <style>@keyframes move { to { transform: translateX(50px) } }</style>)");
  page.ShowFile(folder / L"page.htm");
  ASSERT_TRUE(page.Wait().succeeded);
  // The engine calls a page hidden when its view is, so this tells whether the page rests.
  const auto becomes = [&](const wchar_t* state) {
    return PumpUntil([&] { return page.Evaluate(L"document.visibilityState") == state; });
  };
  EXPECT_TRUE(becomes(L"visible"));
  // The animation matters here: its next picture lets the window notice that it is minimised and
  // hide the page.
  ShowWindow(main, SW_MINIMIZE);
  EXPECT_TRUE(becomes(L"hidden"));
  // Changes the page while it is hidden. The blue must appear after the window is restored, so
  // painting has to wake the page.
  page.RunScript(L"document.body.style.background = '#00f'");
  ShowWindow(main, SW_RESTORE);
  EXPECT_TRUE(page.Becomes({100, 100}, RGB(0, 0, 255)));
  EXPECT_TRUE(becomes(L"visible"));
}

TEST_F(WebWindow, ASecondPageFollowsTheFirst) {
  folder.Write(L"page.htm", "<title>one</title>");
  page.ShowFile(folder / L"page.htm");
  // Events of the first page must not run after this, and the engine must serve a second page in
  // the same process.
  page.DestroyWindow();  // while the page is loading
  TestPage second(main);
  second.ShowFile(folder / L"page.htm");
  EXPECT_EQ(second.Wait(), (TestPage::Loaded{true, L"one"}));
}

TEST(ScriptText, CannotLeaveItsQuotes) {
  // The double quote, the backslash, "<" and the line feed become codes. "夜", the single quote and
  // ">" stay as they are.
  EXPECT_EQ(ToScriptText(L"夜'\"\\</script>\n"), L"\"夜'\\u0022\\u005c\\u003c/script>\\u000a\"");
}

}  // namespace
