#pragma once

#include <vector>

#include "client/foundation/events/Callback.h"
#include "client/foundation/injection/New.h"

namespace Tallow {

// An action that takes some time, and calls back once when it has ended.
class IActionSequence {
  public:
    virtual void Start(Larkhill::Callback<> onComplete) = 0;
};

// An action sequence that consists of one function. The function gets the callback that ends the sequence.
class SimpleActionSequence final : public Larkhill::Object, public IActionSequence {
  public:
    using Action = Larkhill::Callback<Larkhill::Callback<>>;

    explicit SimpleActionSequence(Action startAction) : _startAction(std::move(startAction)) {}
    void Start(Larkhill::Callback<> onComplete) override { _startAction(std::move(onComplete)); }

  private:
    Action _startAction;
};

// Runs its steps one after the other. Start it only once. It may be destroyed while the steps still run.
class ChainedActionSequence final : public Larkhill::Object, public IActionSequence {
  public:
    void AddStep(Larkhill::Owned<IActionSequence> step) { _steps.push_back(std::move(step)); }
    void Start(Larkhill::Callback<> onComplete) override;

  private:
    std::vector<Larkhill::Owned<IActionSequence>> _steps;
};

}  // namespace Tallow
