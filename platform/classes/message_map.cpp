/*
 * Finds the handler of a message in the map of a class, then in those of its bases, so that an
 * entry of a derived class wins. OnCmdMsg does this for commands and calls what it finds.
 */
#include "platform/classes/message_map.h"

#include "platform/classes/controls.h"

IMPLEMENT_DYNAMIC(CCmdTarget, CObject)

const AFX_MSGMAP_ENTRY* AFX_MSGMAP::Find(UINT message, UINT code, UINT id) const {
  for (const AFX_MSGMAP* map = this; map; map = map->base ? map->base() : nullptr)
    for (const AFX_MSGMAP_ENTRY* entry = map->entries; entry->call; ++entry) {
      // A registered number is read through its pointer at each search, as it is not a constant.
      const UINT own = entry->registered ? *entry->registered : entry->message;
      if (own == message && entry->code == code && entry->firstId <= id && id <= entry->lastId) return entry;
    }
  return nullptr;
}

const AFX_MSGMAP* CCmdTarget::GetThisMessageMap() {
  // The end of the chain: no base, and a first entry without a call, which stops the search at
  // once.
  static const AFX_MSGMAP_ENTRY none = {};
  static const AFX_MSGMAP map = {nullptr, &none};
  return &map;
}
const AFX_MSGMAP* CCmdTarget::GetMessageMap() const {
  return GetThisMessageMap();
}

BOOL CCmdTarget::OnCmdMsg(UINT id, int code, const MessageArguments& arguments) {
  const AFX_MSGMAP_ENTRY* entry = GetMessageMap()->Find(WM_COMMAND, static_cast<WORD>(code), id);
  if (!entry) return FALSE;
  entry->call(this, arguments);
  return TRUE;
}

CDC* MessageDC(WPARAM dc) {
  return CDC::FromHandle(reinterpret_cast<HDC>(dc));
}
CWnd* MessageWindow(WPARAM window) {
  return CWnd::FromHandle(reinterpret_cast<HWND>(window));
}

CScrollBar* MessageScrollBar(LPARAM window) {
  return DYNAMIC_DOWNCAST(CScrollBar, MessageWindow(window));
}
