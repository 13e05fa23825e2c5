#include "client/meta/liveops/toasts/ToastController.h"

#include <algorithm>

#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/progression/checkpoints/CheckpointStateDataSource.h"
#include "client/ui/database/UIDatabaseProvider.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "client/ui/screens/UINavigationState.h"

namespace Tallow {

INJECT_FIELDS(ToastController, Larkhill::Object, _navigationService, _navigationBehaviour,
              _uiDatabaseProvider, _checkpoints)

void ToastController::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&ToastController::RefreshAllowedToasts>(_navigationService->NavTransitionComplete, this);
    Subscribe<&ToastController::OnCheckpointUpdated>(_checkpoints->DataUpdated(), this);
    _tutorialScriptManager = Larkhill::FindService<ITutorialScriptManager>();
    if (_tutorialScriptManager)
        Subscribe<&ToastController::RefreshAllowedToasts>(_tutorialScriptManager->OnActiveStatusChanged,
                                                          this);
    onInitialized();
}

void ToastController::AddToast(ToastType type, Data data) {
    const ToastMetaData* metaData = _uiDatabaseProvider->GetToastMetaData(type);
    if (!metaData) {
        TallowLog::Error(
            LogCategory::Ui,
            "Unable to find toast metadata for type '" + Larkhill::EnumUtil::ToString(type) + "'", this);
        return;
    }
    _toastInfos.push_back({type, metaData->SpriteFullName, metaData->TitleLocId, metaData->DescriptionLocId,
                           metaData->NavigationActionName, std::move(data)});
    if (_suppressions.empty()) OnToastAdded();
}

void ToastController::AddUniqueToast(ToastType type, Data data) {
    RemoveAllToastsOfType(type);
    AddToast(type, std::move(data));
}

void ToastController::RemoveAllToastsOfType(ToastType type) {
    RemoveToastsOfType(type, [](const ToastInfo&) { return true; });
}

void ToastController::RemoveToastsOfType(ToastType type,
                                         const std::function<bool(const ToastInfo&)>& filter) {
    const auto isMeant = [&](const ToastInfo& toast) { return toast.Type == type && filter(toast); };
    std::erase_if(_toastInfos, isMeant);
    if (_lastTaken && isMeant(*_lastTaken)) _lastTaken.reset();
    OnToastsRemoved();
}

std::optional<ToastInfo> ToastController::GetNextToast() {
    if (!_suppressions.empty()) return std::nullopt;
    if (IsTutorialActive()) RefreshAllowedToasts();  // a tutorial's start doesn't raise OnActiveStatusChanged
    const auto next =
        std::ranges::find_if(_toastInfos, [this](const ToastInfo& toast) { return IsAllowed(toast.Type); });
    if (next == _toastInfos.end()) return std::nullopt;
    _lastTaken = std::move(*next);
    _toastInfos.erase(next);
    return _lastTaken;
}

void ToastController::PutBackLast() {
    if (_lastTaken) _toastInfos.insert(_toastInfos.begin(), *std::exchange(_lastTaken, std::nullopt));
}

void ToastController::UnsuppressToasts(const std::string& id) {
    const auto suppression = _suppressions.find(id);
    if (suppression == _suppressions.end()) return;
    _suppressions.erase(suppression);
    if (_suppressions.empty() && !_toastInfos.empty()) OnToastAdded();
}

void ToastController::RefreshAllowedToasts() {
    std::set<ToastType> allowed = FindAllowedToastTypes();
    if (allowed == _allowedToastTypes) return;
    _allowedToastTypes = std::move(allowed);
    OnToastFiltersChanged();
}

bool ToastController::IsTutorialActive() const {
    return _tutorialScriptManager && _tutorialScriptManager->HasActiveTutorial();
}

// Returns the toast types that the current screens can show. Returns an empty set if one of these screens
// forbids toasts, during a tutorial, and while deeplinks are prevented.
std::set<ToastType> ToastController::FindAllowedToastTypes() const {
    if (IsTutorialActive() || _checkpoints->PreventDeepLinks()) return {};
    std::set<ToastType> allowed;
    for (const StatelyNavSpaceModel& space : _navigationBehaviour->ReadOnlyNavSpaces()) {
        for (const StatelyState* state = _navigationService->GetCurrentState(space.NavSpaceId); state;
             state = state->StateMachine()) {
            const auto* screen = state->GetBehaviour<UINavigationState>();
            if (!screen) continue;
            if (screen->RestrictToasts()) return {};
            allowed.insert(screen->ShowableToasts().begin(), screen->ShowableToasts().end());
        }
    }
    return allowed;
}

}  // namespace Tallow
