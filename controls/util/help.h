#pragma once

namespace controls {

void OpenHelp();  // the suite's manual, in the browser

}  // namespace controls
