#pragma once

namespace Tallow {

// What the program does without a display: the Player plays it as a newcomer would, and keeps pictures.
// Throws if the way is barred, or an error is logged on it.
void PlayTour(bool usesOlderBoot);

}  // namespace Tallow
