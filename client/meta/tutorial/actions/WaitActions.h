#pragma once

#include "client/meta/tutorial/actions/TutorialAction.h"
#include "client/meta/tutorial/pointers/TutorialOverlay.h"

namespace Tallow {

// Waits for `duration` seconds. Timer tutorials consist of this action. If it is reset while it is running,
// the wait starts again.
class TutorialActionWait final : public TutorialAction {
  public:
    TutorialActionWait(TutorialServices& services, float duration, bool blockInput)
        : _services(services), _duration(duration), _blockInput(blockInput) {}

    bool IsComplete() const override { return _timer < 0; }
    void Enter() override;
    void Evaluate() override;
    void Exit() override { _block.Release(); }
    void Reset() override { _timer = _duration; }

  private:
    TutorialServices& _services;
    const float _duration;
    const bool _blockInput;
    float _timer = 0;
    UIHold _block;
};

class TutorialActionWaitForTime final : public BasicWaitForCompleteTutorialAction {
  public:
    TutorialActionWaitForTime(TutorialServices& services, float secondsToWait)
        : BasicWaitForCompleteTutorialAction(services), _secondsToWait(secondsToWait) {}

    void Evaluate() override;

  private:
    void EnterAction() override { _elapsedSeconds = 0; }

    const float _secondsToWait;
    float _elapsedSeconds = 0;
};

// Waits for an event. Events that come before the action is entered do not count.
class TutorialActionWaitForEvent final : public BasicWaitForCompleteTutorialAction {
  public:
    TutorialActionWaitForEvent(TutorialServices& services, std::string eventId)
        : BasicWaitForCompleteTutorialAction(services), _eventId(std::move(eventId)) {}

    void HandleTutorialEvent(std::string_view eventId) override {
        if (eventId == _eventId) MarkCompleteAndWaitForExit();
    }

  private:
    const std::string _eventId;
};

// Waits for a tap anywhere, with an invisible button over the whole screen.
class TutorialActionWaitForTapFullScreen final : public BasicWaitForCompleteTutorialAction {
  public:
    explicit TutorialActionWaitForTapFullScreen(TutorialServices& services)
        : BasicWaitForCompleteTutorialAction(services) {}

  private:
    void EnterAction() override;
    void ExitAction() override;

    TutorialOverlay _catcher{"prefab.Tutorial.ui_InvisibleFullScreenTapButton", "WaitForOverlayInputBlockId"};
    Engine::Ref<Engine::SceneObject> _button;
};

// Waits for a tap on a target, which is on the allow list while the action waits. A tap counts even if the
// target refuses it.
class TutorialActionWaitForTapOnTarget final : public BasicWaitForCompleteTutorialAction {
  public:
    TutorialActionWaitForTapOnTarget(TutorialServices& services, std::string tapTargetId)
        : BasicWaitForCompleteTutorialAction(services), _tapTargetId(std::move(tapTargetId)) {}

  private:
    void EnterAction() override;
    void ExitAction() override;

    const std::string _tapTargetId;
    Engine::Ref<Engine::SceneObject> _tapTargetObject;
};

// Blocks all input until the target is available, but not longer than "WaitForTutorialTargetTime".
class TutorialActionWaitUntilTargetIsAvailable final : public TutorialAction {
  public:
    TutorialActionWaitUntilTargetIsAvailable(TutorialServices& services, std::string targetId)
        : _services(services), _targetId(std::move(targetId)) {}

    bool IsComplete() const override { return _complete; }
    void Enter() override;
    void Evaluate() override;
    void Exit() override { _block.Release(); }
    void Reset() override { _complete = false; }

  private:
    TutorialServices& _services;
    const std::string _targetId;
    float _timer = 0, _timerDuration = 0;
    bool _complete = false;
    UIHold _block;
};

// Sets or removes a highlight as soon as its target is registered. It gives up after ten seconds.
class TutorialActionHighlight final : public TutorialAction {
  public:
    static constexpr float TimeoutDuration = 10;

    TutorialActionHighlight(std::string targetId, std::function<bool()> isKnown, std::function<void()> act)
        : _targetId(std::move(targetId)), _isKnown(std::move(isKnown)), _act(std::move(act)) {}

    bool IsComplete() const override { return _isComplete; }
    void Enter() override;
    void Evaluate() override;
    void Reset() override { _isComplete = false; }

  private:
    void ActIfKnown();

    const std::string _targetId;
    std::function<bool()> _isKnown;
    std::function<void()> _act;
    float _timer = 0;
    bool _isComplete = false;
};

// The last of a script's main actions: it records the tutorial as complete.
class TutorialActionCompleteTutorialServerCall final : public BasicWaitForCompleteTutorialAction {
  public:
    TutorialActionCompleteTutorialServerCall(TutorialServices& services, std::string tutorialAlias)
        : BasicWaitForCompleteTutorialAction(services), _tutorialAlias(std::move(tutorialAlias)) {}

  private:
    void EnterAction() override;
    void ExitAction() override;

    const std::string _tutorialAlias;
    UIHold _block, _waitScreen;
};

}  // namespace Tallow
