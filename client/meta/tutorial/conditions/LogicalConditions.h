#pragma once

#include "client/meta/tutorial/conditions/ITutorialCondition.h"

// Conditions for scripts that are built in code. The game data has no definitions for them.
namespace Tallow {

struct TutorialConditionAlwaysTrue final : ITutorialCondition {
    bool CheckCondition() const override { return true; }
};

struct TutorialConditionAlwaysFalse final : ITutorialCondition {
    bool CheckCondition() const override { return false; }
};

// The base of conditions that combine other conditions with "and", "or" and "not". The right condition is
// checked only if the left one does not decide the result.
class TutorialConditionTree : public ITutorialCondition {
  public:
    TutorialConditionTree(TutorialConditionPointer left, TutorialConditionPointer right)
        : _left(std::move(left)), _right(std::move(right)) {}

  protected:
    const TutorialConditionPointer _left, _right;
};

struct TutorialConditionAnd final : TutorialConditionTree {
    using TutorialConditionTree::TutorialConditionTree;
    bool CheckCondition() const override { return _left->CheckCondition() && _right->CheckCondition(); }
};

struct TutorialConditionOr final : TutorialConditionTree {
    using TutorialConditionTree::TutorialConditionTree;
    bool CheckCondition() const override { return _left->CheckCondition() || _right->CheckCondition(); }
};

struct TutorialConditionNot final : TutorialConditionTree {
    explicit TutorialConditionNot(TutorialConditionPointer operand)
        : TutorialConditionTree(nullptr, std::move(operand)) {}
    bool CheckCondition() const override { return !_right->CheckCondition(); }
};

}  // namespace Tallow
