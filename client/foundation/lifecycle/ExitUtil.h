#pragma once

namespace Tallow::ExitUtil {

void CleanExit();  // after this frame
void HardExit();   // at once: only what was written is kept
void Minimize();   // to the background, as the back key does at the top of the game

}  // namespace Tallow::ExitUtil
