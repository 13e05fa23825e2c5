#include "client/meta/tutorial/progress/TutorialController.h"

#include "client/foundation/timers/ActionSequence.h"
#include "client/meta/tutorial/progress/TutorialApi.h"
#include "client/persistence/records/DeviceTagsCache.h"
#include "client/ui/interaction/ITutorialScriptManager.h"

namespace Tallow {

INJECT_FIELDS(TutorialController, Larkhill::Object, _tutorialScriptManager, _tutorialApi, _deviceTagsCache)

void TutorialController::Initialize(Larkhill::Callback<> onInitialized) {
    _tutorialApi->InitializePersistenceForFakeServer();
    Subscribe<&TutorialController::OnAllActiveTutorialsComplete>(
        _tutorialScriptManager->OnAllActiveTutorialsComplete, this);
    onInitialized();
}

void TutorialController::OnAppReset() {
    Unsubscribe<&TutorialController::OnAllActiveTutorialsComplete>(
        _tutorialScriptManager->OnAllActiveTutorialsComplete, this);
    ClearAllTriggerListeners();
}

void TutorialController::TriggerFtue(std::string_view triggerId, bool clearQueue,
                                     ITutorialCallbacks* tutorialCallbacks) {
    const bool isTriggered = _tutorialScriptManager->Trigger(triggerId, clearQueue);
    if (!tutorialCallbacks) return;
    if (!isTriggered) return tutorialCallbacks->TutorialsNotTriggered();
    tutorialCallbacks->TutorialsTriggered();
    _onAllActiveTutorialsComplete.emplace_back(
        &dynamic_cast<Larkhill::Object&>(*tutorialCallbacks),
        [tutorialCallbacks] { tutorialCallbacks->TutorialsComplete(); });
}

void TutorialController::OnAllActiveTutorialsComplete() {
    for (Larkhill::Callback<>& listener : std::exchange(_onAllActiveTutorialsComplete, {}))
        listener();
}

void TutorialController::CompleteTutorial(const std::string& alias, Larkhill::Callback<> completeCallback) {
    if (!_cacheRequestsEnabled) return _tutorialApi->CompleteTutorial(alias, std::move(completeCallback));
    _deviceTagsCache->AddCachedCompletedTutorial(alias);
    completeCallback();
}

void TutorialController::SetFlag(const std::string& flagAlias, bool flagValue,
                                 Larkhill::Action<> completeCallback) {
    _tutorialApi->SetTutorialFlag(flagAlias, flagValue, std::move(completeCallback));
}

void TutorialController::SendCachedRequests(Larkhill::Callback<> completeCallback) {
    const std::vector<std::string> aliases = _deviceTagsCache->GetCachedCompletedTutorials();
    if (aliases.empty()) return completeCallback();

    ChainedActionSequence sequence;
    for (const std::string& alias : aliases)
        sequence.AddStep(Larkhill::New<SimpleActionSequence>([this, alias](Larkhill::Callback<> next) {
            _tutorialApi->CompleteTutorial(alias, std::move(next));
        }));
    _deviceTagsCache->ClearCachedCompletedTutorials();
    sequence.Start(std::move(completeCallback));
}

}  // namespace Tallow
