#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client/ui/core/UIHold.h"

namespace Tallow {

class TutorialServices;

// One step of a script. It is entered, evaluated in each frame until it is complete, and then exited. If the
// script is aborted, the step is exited earlier. Call Reset before entering the step again.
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

// An action that does all its work in Enter.
class InstantTutorialAction final : public TutorialAction {
  public:
    explicit InstantTutorialAction(std::function<void()> work) : _work(std::move(work)) {}
    void Enter() override { _work(); }

  private:
    std::function<void()> _work;
};

// An action that takes time. From its completion until Exit is called, it blocks input.
class BasicWaitForCompleteTutorialAction : public TutorialAction {
  public:
    bool IsComplete() const final { return _isComplete; }
    void Enter() final;
    void Exit() final;

  protected:
    explicit BasicWaitForCompleteTutorialAction(TutorialServices& services) : _services(services) {}

    virtual void EnterAction() {}
    virtual void ExitAction() {}
    void MarkCompleteAndWaitForExit();  // does nothing after Exit
    Larkhill::Callback<> Completion();  // returns a callback that calls MarkCompleteAndWaitForExit

    TutorialServices& _services;

  private:
    UIHold _waitForExit;
    bool _isComplete = false;
};

// Shows something that stays on the screen. The action is complete as soon as that is visible.
class TutorialActionShow final : public BasicWaitForCompleteTutorialAction {
  public:
    using Show = std::function<void(Larkhill::Callback<> onShown)>;

    TutorialActionShow(TutorialServices& services, Show show)
        : BasicWaitForCompleteTutorialAction(services), _show(std::move(show)) {}

  private:
    void EnterAction() override { _show(Completion()); }

    Show _show;
};

// Runs actions one after the other, at most one in each frame.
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
    TutorialAction* _current = nullptr;  // the action that was entered, but not exited yet
};

}  // namespace Tallow
