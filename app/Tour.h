#pragma once

namespace Tallow {

// Plays the game as a newcomer would, and saves pictures. The program does this if there is no display.
// Throws if the tour can't go on or an error is logged.
void PlayTour(bool usesFullBoot);

}  // namespace Tallow
