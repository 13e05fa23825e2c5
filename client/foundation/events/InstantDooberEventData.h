#pragma once

#include <cstdint>

#include "client/foundation/util/EnumUtil.h"

namespace Tallow {

// What a doober stands for. A doober is a reward that flies to its counter as a small sprite.
enum class DooberType : int32_t {
    Unknown,
    Beakers,
    Clues,
    Coins,
    Gems,
    Happiness,
    HardHats,
    HotSauce,
    Brindles,
    Spins,
    Stars,
    Tacos,
    Glass,
    Seeds,
    Laurels,
    PlantFood,
};
ENUM_NAMES(DooberType, Unknown, Beakers, Clues, Coins, Gems, Happiness, HardHats, HotSauce, Brindles, Spins,
           Stars, Tacos, Glass, Seeds, Laurels, PlantFood)

class InstantDooberEventData {
  public:
    DooberType DooberKey = DooberType::Unknown;
    int32_t NumDoobers = 0;
};

}  // namespace Tallow
