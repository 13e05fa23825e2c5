#pragma once

#include <memory>

namespace Tallow {

// A question about the game as it is now. It remembers no answer, and changes nothing.
class ITutorialCondition {
  public:
    virtual ~ITutorialCondition() = default;
    virtual bool CheckCondition() const = 0;
};

using TutorialConditionPointer = std::unique_ptr<ITutorialCondition>;

}  // namespace Tallow
