#pragma once

#include <vector>

#include "client/combat/presentation/sunflower/UnitAnimationType.h"

namespace Tallow {

class IUnitPuppetAvatarView;

// Keeps the latest animation that was asked for until there is a puppet to play it.
class UnitActionQueuer {
  public:
    void QueueSingleAction(UnitAnimationType animation, std::vector<int32_t> params = {}) {
        _animation = animation;
        _params = std::move(params);
    }
    void PerformQueuedActions(IUnitPuppetAvatarView& puppet);

  private:
    UnitAnimationType _animation = UnitAnimationType::None;
    std::vector<int32_t> _params;
};

}  // namespace Tallow
