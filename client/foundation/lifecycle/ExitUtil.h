#pragma once

namespace Tallow::ExitUtil {

void CleanExit();  // after this frame
void HardExit();   // at once, and nobody gets to do anything more
void Minimize();   // to the background, as the back key does at the top of the game

}  // namespace Tallow::ExitUtil
