#pragma once

#include <map>

#include "client/foundation/injection/Object.h"

class BattleGenerationParameters;

namespace Tallow {

// Lets designers replace the zombie pools from which skirmishes are generated.
class BattleGenPoolOverrides final : public Larkhill::Object {
  public:
    void Apply(BattleGenerationParameters& parameters) const;

    bool IsEnabled = false;
    std::map<int32_t, bool> IsUnlockedByPoolId;
};

}  // namespace Tallow
