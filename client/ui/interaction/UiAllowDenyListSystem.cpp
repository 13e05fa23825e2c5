#include "client/ui/interaction/UiAllowDenyListSystem.h"

#include <algorithm>

#include "client/foundation/injection/Injector.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/interaction/TutorialTargetId.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

void NotifyTutorial(std::string_view eventId) {
    if (auto* tutorial = Larkhill::FindService<ITutorialScriptManager>())
        tutorial->HandleTutorialEvent(eventId);
}

void UiAllowDenyListSystem::AddTutorialIdToAllowList(const std::string& tutorialId) {
    _allowTutorialIdList.insert(tutorialId);
    OnAllowListUpdated();
}

void UiAllowDenyListSystem::AddSceneObjectToAllowList(Engine::SceneObject& object) {
    _allowSceneObjectList.emplace_back(object);
    OnAllowListUpdated();
}

void UiAllowDenyListSystem::RemoveTutorialIdFromAllowList(const std::string& tutorialId) {
    _allowTutorialIdList.erase(tutorialId);
    OnAllowListUpdated();
}

void UiAllowDenyListSystem::RemoveSceneObjectFromAllowList(const Engine::SceneObject* object) {
    std::erase_if(_allowSceneObjectList,
                  [&](const Engine::SceneObject* each) { return !each || each == object; });
    OnAllowListUpdated();
}

void UiAllowDenyListSystem::ClearAllowList() {
    _allowTutorialIdList.clear();
    _allowSceneObjectList.clear();
    _clearOnTaps.clear();
    OnAllowListUpdated();
}

void UiAllowDenyListSystem::OnTutorialIdInputTapped(const std::string& tutorialId) {
    const std::string trigger = "TutTargetTrigger_" + tutorialId;
    if (_clearOnTaps.contains(tutorialId)) ClearAllowList();
    if (auto* tutorial = Larkhill::FindService<ITutorialScriptManager>()) tutorial->Trigger(trigger, true);
}

void UiAllowDenyListSystem::AddTutorialIdToDenyList(const std::string& tutorialId,
                                                    const std::string& denyMessageLocId) {
    if (_denyTutorialIdList.emplace(tutorialId, denyMessageLocId).second) OnDenyListUpdated();
}

void UiAllowDenyListSystem::RemoveTutorialIdFromDenyList(const std::string& tutorialId) {
    _denyTutorialIdList.erase(tutorialId);
    OnDenyListUpdated();
}

void UiAllowDenyListSystem::ClearDenyList() {
    _denyTutorialIdList.clear();
    OnDenyListUpdated();
}

std::optional<std::string> UiAllowDenyListSystem::GetTutorialDenyMessage(
    const std::string& tutorialId) const {
    auto found = _denyTutorialIdList.find(tutorialId);
    return found == _denyTutorialIdList.end() ? std::nullopt : std::optional(found->second);
}

bool UiAllowDenyListSystem::IsAllowed(std::string_view tutorialId) const {
    return !_denyTutorialIdList.contains(tutorialId) &&
           (IsAllowListEmpty() || _allowTutorialIdList.contains(tutorialId));
}

template <class Candidates, class AsTarget>
bool UiAllowDenyListSystem::AreAllowed(const Candidates& candidates, AsTarget asTarget) const {
    bool isAllowed = IsAllowListEmpty();
    for (auto* candidate : candidates) {
        const TutorialTargetId* target = asTarget(candidate);
        if (target && IsTutorialIdOnDenyList(target->ID())) return false;
        isAllowed |= target && IsTutorialIdOnAllowList(target->ID());
    }
    return isAllowed;
}

bool UiAllowDenyListSystem::IsObjectAllowed(const Engine::SceneObject& object) const {
    return std::count(_allowSceneObjectList.begin(), _allowSceneObjectList.end(), &object) > 0 ||
           AreAllowed(object.Components(), Engine::ComponentType::Cast<TutorialTargetId>);
}

bool UiAllowDenyListSystem::IsTutorialIdAllowed(const std::string& tutorialId) const {
    return IsAllowed(tutorialId);
}

bool UiAllowDenyListSystem::IsTutorialIdsAllowed(std::span<TutorialTargetId* const> tutorialIds) const {
    return AreAllowed(tutorialIds, std::identity());
}

bool UiAllowDenyListSystem::IsGridCellAllowed(int column, int row) const {
    return IsAllowed(GridCellTutorialId(column, row).Text());
}

// Returns whether the allow list is empty. Objects that were destroyed don't count. Otherwise an allowed
// button that closes its own screen would leave everything else locked.
bool UiAllowDenyListSystem::IsAllowListEmpty() const {
    return _allowTutorialIdList.empty() &&
           std::ranges::none_of(_allowSceneObjectList, [](const Engine::SceneObject* each) { return each; });
}

}  // namespace Tallow
