/*
 * Holds the one non-owning pointer that GetEditor returns, null at first.
 */
#include "model/morvane/shell/editor.h"

namespace morvane {
namespace {
Editor* current = nullptr;
}

Editor* GetEditor() {
  return current;
}
void SetEditor(Editor* editor) {
  current = editor;
}

}  // namespace morvane
