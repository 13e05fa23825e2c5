#pragma once

#include <memory>

namespace Tallow {

// A question about the current state of the game. Checking it changes nothing.
class ITutorialCondition {
  public:
    virtual ~ITutorialCondition() = default;
    virtual bool CheckCondition() const = 0;
};

using TutorialConditionPointer = std::unique_ptr<ITutorialCondition>;

}  // namespace Tallow
