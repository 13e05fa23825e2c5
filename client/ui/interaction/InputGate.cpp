#include "client/ui/interaction/InputGate.h"

#include <algorithm>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/interaction/TutorialTargetId.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/core/Time.h"
#include "engine/pointer/Pointers.h"

namespace Tallow {

INJECT_FIELDS(InputGate, Larkhill::Object, _allowDenyList, _uiNavigationService, _gameEventManager)

bool InputGate::CanInteract(const Engine::SceneObject& object, bool ignoreAllowDenyList,
                            bool ignorePanelTransitions) const {
    return (ignoreAllowDenyList || _allowDenyList->IsObjectAllowed(object)) &&
           (ignorePanelTransitions || !_uiNavigationService->IsInTransition());
}

bool InputGate::IsSamePlace(Engine::Vector2 tap, Engine::Vector2 next) {
    return Engine::Distance(tap, next) < 3 * static_cast<float>(Engine::Pointers::DragThreshold());
}

bool InputGate::TakesTap(Engine::SceneObject& object, Engine::Vector2 position) {
    const bool isSecond =
        Engine::Time::Real() - _tappedAt < kTimeToSee && IsSamePlace(position, _tapPosition);
    if (isSecond && _tapped != &object) return false;
    _tapped = &object;
    _tapPosition = position;
    _tappedAt = Engine::Time::Real();
    return true;
}

void InputGate::OnRowsMoved(const Engine::SceneObject& list) {
    if (!_tapped || !_tapped->IsBelow(list)) return;
    _tapped = nullptr;
    _tappedAt = std::max(_tappedAt, Engine::Time::Real() - kTimeToSee + kTimeToLook);
}

void InputGate::CheckIsOnDenyList(const Engine::SceneObject& object) {
    const auto* target = object.Get<TutorialTargetId>();
    if (target && _allowDenyList->IsTutorialIdOnDenyList(target->ID()))
        _gameEventManager->Broadcast(GameEvents::Application::OnDenyAction, {target->ID()});
}

void InputGate::ReportTargetInteract(const Engine::SceneObject& object) {
    const auto* target = object.Get<TutorialTargetId>();
    if (target && !target->ID().empty())
        _gameEventManager->Broadcast(GameEvents::Application::OnTutorialTargetInteract,
                                     std::string(target->ID()));
}

}  // namespace Tallow
