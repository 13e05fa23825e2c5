#pragma once

#include <map>

#include "client/foundation/injection/Object.h"

class BattleGenerationParameters;

namespace Tallow {

// For designers: the zombie pools that skirmishes are generated from, in place of their own.
class BattleGenPoolOverrides final : public Larkhill::Object {
  public:
    void Apply(BattleGenerationParameters& parameters) const;

    bool IsEnabled = false;
    std::map<int32_t, bool> IsUnlockedByPoolId;
};

}  // namespace Tallow
