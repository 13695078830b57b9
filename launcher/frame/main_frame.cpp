#include "launcher/frame/main_frame.h"

#include <algorithm>

#include "controls/base/gdi_helper.h"
#include "controls/base/nine_patch.h"
#include "launcher/app.h"
#include "launcher/resource.h"

namespace tavrix {
namespace {

const controls::PictureId kGround = 7176;  // the outermost pixels are marks
const CSize kSizeWithoutSkin(1031, 760);
constexpr int kDragHeight = 120;  // the part by which the window is moved
constexpr DWORD kFrameStyle = WS_POPUP | WS_CLIPSIBLINGS | WS_SYSMENU | WS_MINIMIZEBOX;

CString GetCurrentModel() {
  return L"morvane";
}

}  // namespace

IMPLEMENT_DYNAMIC(CMainFrame, CFrameWnd)

BEGIN_MESSAGE_MAP(CMainFrame, CFrameWnd)
  ON_WM_CREATE()
  ON_WM_CLOSE()
  ON_WM_DESTROY()
  ON_WM_ERASEBKGND()
  ON_WM_PAINT()
  ON_WM_NCHITTEST()
END_MESSAGE_MAP()

CMainFrame::CMainFrame() {
  look_.SetCongfigPath({});
  look_.ParseConfigXml();
  controls::CConfigParser::SetThemePtr(&look_);
}

CMainFrame::~CMainFrame() {
  controls::CConfigParser::SetThemePtr(nullptr);
}

CRect CMainFrame::GetEditorRect() const {
  CRect client;
  GetClientRect(&client);
  return {client.left + 2, kDragHeight, client.right - 2, client.bottom - 11};
}

BOOL CMainFrame::PreCreateWindow(CREATESTRUCT& create) {
  const CImage ground = kGround.Get();
  const CSize size = ground.IsNull() ? kSizeWithoutSkin : CSize(ground.GetWidth(), ground.GetHeight());
  CRect area;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &area, 0);
  create.style = kFrameStyle;
  create.dwExStyle = 0;
  create.cx = size.cx, create.cy = size.cy;
  // On a small screen the upper left corner, with the buttons, matters most.
  create.x = area.left + std::max(0, (area.Width() - create.cx) / 2);
  create.y = area.top + std::max(0, (area.Height() - create.cy) / 2);
  return CFrameWnd::PreCreateWindow(create);
}

int CMainFrame::OnCreate(CREATESTRUCT* create) {
  if (CFrameWnd::OnCreate(create) == -1) return -1;
  SetWindowRgn(CreateRoundRectRgn(0, 0, create->cx, create->cy, 16, 16), TRUE);
  SetIcon(AfxGetApp()->LoadIcon(kProgramIcon), FALSE);
  return LoadEditorModule() ? 0 : -1;
}

bool CMainFrame::LoadEditorModule() {
  const CString model = GetCurrentModel();
  if (!module_.Load(GetModelDllPath(model))) return false;
  if (!module_.CreateThisWnd) return false;
  CRect place = GetEditorRect();
  return module_.CreateThisWnd(nullptr, model, WS_CHILD | WS_VISIBLE, &place, this, &editor_, &look_);
}

void CMainFrame::OnClose() {
  if (!module_.CheckSaveStateWhenExit || module_.CheckSaveStateWhenExit()) CFrameWnd::OnClose();
}

void CMainFrame::OnDestroy() {
  CFrameWnd::OnDestroy();
  AnimateWindow(800, AW_BLEND | AW_HIDE);
  if (module_.DestroyPlayerWnd) module_.DestroyPlayerWnd();
}

void CMainFrame::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(&client);
  const CImage ground = kGround.Get();
  controls::CPatchNine::DrawPatchNinePng(dc, &ground, 0, 0, client.right - 1, client.bottom - 1, true);
}

LRESULT CMainFrame::OnNcHitTest(CPoint screen) {
  ScreenToClient(&screen);
  CRect client, area;
  GetClientRect(&client);
  SystemParametersInfo(SPI_GETWORKAREA, 0, &area, 0);
  if (client.Width() >= area.Width() || screen.y >= kDragHeight) return CFrameWnd::OnNcHitTest(screen);
  return screen.y > 5 ? HTCAPTION : HTCLIENT;
}

}  // namespace tavrix
