#pragma once

namespace Tallow::ExitUtil {

void CleanExit();  // ends the program after this frame
void HardExit();   // at once, without a reset of the services; player files and preferences are saved
void Minimize();   // to the background, as the back key does where there is nothing to go back to

}  // namespace Tallow::ExitUtil
