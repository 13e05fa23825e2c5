#pragma once

#include "client/meta/liveops/interstitials/InterstitialMoment.h"
#include "client/meta/tutorial/progress/ITutorialController.h"

namespace Tallow {

// Waits until no tutorial is active. Each list of moments begins with it, so that nothing pops up during a
// tutorial.
class WaitForActiveTutorialsMoment final : public InterstitialMoment {
  public:
    WaitForActiveTutorialsMoment() : InterstitialMoment(InterstitialMomentId::WaitForTutorials) {}
    bool ShouldTrigger(InterstitialPlacementId) override { return true; }

  private:
    void Execute(InterstitialPlacementId) override;
    void End();
};

// Fires a trigger for tutorials, and completes at once, so that the next moment can run.
class FireFtueTriggerMoment : public InterstitialMoment {
  public:
    bool ShouldTrigger(InterstitialPlacementId) override { return true; }

  protected:
    FireFtueTriggerMoment(InterstitialMomentId id, const char* triggerId)
        : InterstitialMoment(id), _triggerId(triggerId) {}

  private:
    void Execute(InterstitialPlacementId) override;

    const char* const _triggerId;
};

struct TeamManagerEntryFtueMoment final : FireFtueTriggerMoment {
    TeamManagerEntryFtueMoment()
        : FireFtueTriggerMoment(InterstitialMomentId::TeamManagerEntryFtue, "TeamManagerEntry") {}
};

struct GameLandingTutorialMoment final : FireFtueTriggerMoment {
    GameLandingTutorialMoment()
        : FireFtueTriggerMoment(InterstitialMomentId::GameLandingTutorial, "EnterGameLanding") {}
};

struct LevelPreviewTutorialMoment final : FireFtueTriggerMoment {
    LevelPreviewTutorialMoment()
        : FireFtueTriggerMoment(InterstitialMomentId::LevelPreviewTutorial, "EnterLevelPreview") {}
};

// Fires a trigger, and completes when the tutorials that it has started are over. Until then the next moments
// wait. If the player navigates elsewhere meanwhile, the next moments are dropped.
class BaseTriggerFtueMoment : public InterstitialMoment, public ITutorialCallbacks {
  public:
    BaseTriggerFtueMoment(InterstitialMomentId id, std::string ftueTrigger, bool clearFtueQueue)
        : InterstitialMoment(id), _triggerId(std::move(ftueTrigger)), _clearFtueQueue(clearFtueQueue) {}

    bool ShouldTrigger(InterstitialPlacementId) override { return true; }
    void TutorialsComplete() override { OnComplete(false); }
    void TutorialsNotTriggered() override { OnComplete(false); }

  protected:
    void Execute(InterstitialPlacementId) override;
    void OnInitiatedStateTransition(std::string_view) override { OnComplete(true); }

  private:
    const std::string _triggerId;
    const bool _clearFtueQueue;
};

struct SocialEntryFtueMoment final : BaseTriggerFtueMoment {
    SocialEntryFtueMoment()
        : BaseTriggerFtueMoment(InterstitialMomentId::SocialEntryFtue, "SocialEntry", true) {}
};

struct StoreEntryFtueMoment final : BaseTriggerFtueMoment {
    StoreEntryFtueMoment()
        : BaseTriggerFtueMoment(InterstitialMomentId::StoreEntryFtue, "StoreEntry", true) {}
};

// Would fire the trigger "PostLevelUp" once after each level-up of the player. But it never runs, because no
// placement contains it.
class PostPlayerLevelUpFtueMoment final : public BaseTriggerFtueMoment {
  public:
    PostPlayerLevelUpFtueMoment()
        : BaseTriggerFtueMoment(InterstitialMomentId::PostPlayerLevelUp, "PostLevelUp", true) {}
    bool ShouldTrigger(InterstitialPlacementId) override;

  private:
    void Execute(InterstitialPlacementId placement) override;
};

// Would record the completed tutorials that the ITutorialController has only cached so far. But it never
// runs, because no placement contains it.
class SendCachedTutorialCompleteMoment final : public InterstitialMoment {
  public:
    SendCachedTutorialCompleteMoment()
        : InterstitialMoment(InterstitialMomentId::SendCachedTutorialComplete) {}
    bool ShouldTrigger(InterstitialPlacementId) override { return true; }

  private:
    void Execute(InterstitialPlacementId) override;
};

}  // namespace Tallow
