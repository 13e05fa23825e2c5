#pragma once

#include <deque>

#include "client/meta/liveops/lagoon/LagoonServiceState.h"
#include "client/meta/liveops/triggers/LagoonDataManager.h"
#include "client/sdkbridge/lagoon/KestrelBridge_LagoonAction.h"

namespace Tallow {

class IErrorRouter;
class SharedAdsSystemTelemetryProvider;

// Lets the SDK load and run actions, one after the other. The SDK passes each action to the
// LagoonMobileStandardActionProvider.
class LagoonActionsProcessor final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Runs the actions one after the other, and then calls back: with Completed, with Failed if an action has
    // failed, or with CompletedNoActionsToExecute if `actions` is empty. The first failure is shown to the
    // player and ends the run, unless `canIgnoreErrors` is true. Fails at once if an earlier call is still
    // running.
    void ProcessActions(const std::vector<LagoonAction>& actions,
                        Larkhill::Callback<LagoonServiceState> onComplete, bool canIgnoreErrors);

  private:
    void LoadCurrentAction();
    void OnLoaded(const LagoonActionHandle&, const LagoonErrorOrNone& error);
    void OnRunEvent(const LagoonActionHandle&, KestrelBridge_LagoonAction::Event event,
                    const LagoonErrorOrNone& error);
    void Fail(const std::string& story);
    void EndCurrentAction();

    IErrorRouter* _errorRouter = nullptr;
    SharedAdsSystemTelemetryProvider* _telemetryProvider = nullptr;

    std::deque<LagoonAction> _actions;  // the current one first
    Larkhill::Callback<LagoonServiceState> _onComplete;
    uint64_t _actionsEnded = 0;
    bool _canIgnoreErrors = false;
    bool _hasFailed = false;
};

}  // namespace Tallow
