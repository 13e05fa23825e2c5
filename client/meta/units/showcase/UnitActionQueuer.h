#pragma once

#include <vector>

#include "client/combat/animation/UnitAnimationType.h"

namespace Tallow {

class IUnitPuppetAvatarView;

// Remembers the latest requested animation until there is a puppet that can play it.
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
