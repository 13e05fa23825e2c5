#pragma once

namespace Tallow::ExitUtil {

void CleanExit();  // ends the program after the next frame
void HardExit();   // saves player files and preferences, and ends the program at once, without a reset
void Minimize();   // sends the game to the background, as the back key does on some screens

}  // namespace Tallow::ExitUtil
