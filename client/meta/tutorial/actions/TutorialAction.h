#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client/ui/core/UIHold.h"

namespace Tallow {

class TutorialServices;

// One step of a script. It is entered, evaluated in each frame until it is complete, and exited; also when an
// abort moves the script on. After a Reset it is as if it had never been entered.
class TutorialAction : public Larkhill::Object {
  public:
    virtual bool IsComplete() const { return true; }
    virtual void Enter() {}
    virtual void Evaluate() {}
    virtual void Exit() {}
    virtual void Kill() { Exit(); }
    virtual void Reset() {}
    virtual void HandleTutorialEvent([[maybe_unused]] std::string_view eventId) {}
};

using TutorialActionPointer = std::unique_ptr<TutorialAction>;

// Has done all its work when it has been entered.
class InstantTutorialAction final : public TutorialAction {
  public:
    explicit InstantTutorialAction(std::function<void()> work) : _work(std::move(work)) {}
    void Enter() override { _work(); }

  private:
    std::function<void()> _work;
};

// Ends later than it begins. From then until it is exited no touch reaches the game.
class BasicWaitForCompleteTutorialAction : public TutorialAction {
  public:
    bool IsComplete() const final { return _isComplete; }
    void Enter() final;
    void Exit() final;

  protected:
    explicit BasicWaitForCompleteTutorialAction(TutorialServices& services) : _services(services) {}

    virtual void EnterAction() {}
    virtual void ExitAction() {}
    void MarkCompleteAndWaitForExit();  // nothing once it has been exited
    Larkhill::Callback<> Completion();  // calls that

    TutorialServices& _services;

  private:
    UIHold _waitForExit;
    bool _isComplete = false;
};

// Begins something that stays, and ends when that has come onto the screen.
class TutorialActionShow final : public BasicWaitForCompleteTutorialAction {
  public:
    using Show = std::function<void(Larkhill::Callback<> onShown)>;

    TutorialActionShow(TutorialServices& services, Show show)
        : BasicWaitForCompleteTutorialAction(services), _show(std::move(show)) {}

  private:
    void EnterAction() override { _show(Completion()); }

    Show _show;
};

// Actions that follow each other, at most one in a frame.
class TutorialActionChain final : public BasicWaitForCompleteTutorialAction {
  public:
    explicit TutorialActionChain(TutorialServices& services) : BasicWaitForCompleteTutorialAction(services) {}

    void AddAction(TutorialActionPointer action) { _subActions.push_back(std::move(action)); }

    void Evaluate() override;
    void Kill() override;
    void Reset() override;
    void HandleTutorialEvent(std::string_view eventId) override;

  private:
    void EnterAction() override { EnterStep(0); }
    void ExitAction() override;
    void EnterStep(size_t step);

    std::vector<TutorialActionPointer> _subActions;
    size_t _currentStep = 0;
    TutorialAction* _current = nullptr;  // entered, and not yet exited
};

}  // namespace Tallow
