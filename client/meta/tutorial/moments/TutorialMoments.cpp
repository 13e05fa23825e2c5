#include "client/meta/tutorial/moments/TutorialMoments.h"

#include "client/foundation/injection/Injector.h"
#include "client/foundation/text/StringUtils.h"
#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/ui/interaction/ITutorialScriptManager.h"

namespace Tallow {

using Larkhill::Service;

void WaitForActiveTutorialsMoment::Execute(InterstitialPlacementId) {
    auto& scripts = Service<ITutorialScriptManager>();
    // Don't subscribe twice if an earlier run is still waiting.
    Unsubscribe<&WaitForActiveTutorialsMoment::End>(scripts.OnAllActiveTutorialsComplete, this);
    if (!scripts.HasActiveTutorial()) return OnComplete(false);
    Subscribe<&WaitForActiveTutorialsMoment::End>(scripts.OnAllActiveTutorialsComplete, this);
}

void WaitForActiveTutorialsMoment::End() {
    Unsubscribe<&WaitForActiveTutorialsMoment::End>(
        Service<ITutorialScriptManager>().OnAllActiveTutorialsComplete, this);
    OnComplete(false);
}

void FireFtueTriggerMoment::Execute(InterstitialPlacementId) {
    Service<ITutorialController>().TriggerFtue(_triggerId, true);
    OnComplete(false);
}

void BaseTriggerFtueMoment::Execute(InterstitialPlacementId) {
    if (StringExtensions::IsNullOrWhiteSpace(_triggerId)) return TutorialsNotTriggered();
    Service<ITutorialController>().TriggerFtue(_triggerId, _clearFtueQueue, this);
}

bool PostPlayerLevelUpFtueMoment::ShouldTrigger(InterstitialPlacementId) {
    return Service<PlayerProgressionDataManager>().ShouldShowPostLevelUpMoment();
}

void PostPlayerLevelUpFtueMoment::Execute(InterstitialPlacementId placement) {
    Service<PlayerProgressionDataManager>().ClearPostLevelUpMoment();
    BaseTriggerFtueMoment::Execute(placement);
}

void SendCachedTutorialCompleteMoment::Execute(InterstitialPlacementId) {
    Service<ITutorialController>().SendCachedRequests({this, [this] { OnComplete(false); }});
}

}  // namespace Tallow
