#pragma once

namespace controls {

void OpenHelp();  // opens the suite's manual in the browser

}  // namespace controls
