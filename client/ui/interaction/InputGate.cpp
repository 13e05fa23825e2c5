#include "client/ui/interaction/InputGate.h"

#include <algorithm>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/interaction/TutorialTargetId.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/platform/Input.h"
#include "engine/pointer/Pointers.h"

namespace Tallow {

INJECT_FIELDS(InputGate, Larkhill::Object, _allowDenyList, _uiNavigationService, _gameEventManager)

InputGate::InputGate() : _pressListener(Engine::Pointers::AnyPress().Listen([this] { OnPress(); })) {}

InputGate::~InputGate() { Engine::Pointers::AnyPress().StopListening(_pressListener); }

bool InputGate::CanInteract(const Engine::SceneObject& object, bool ignoreAllowDenyList,
                            bool ignorePanelTransitions) const {
    return (ignoreAllowDenyList || _allowDenyList->IsObjectAllowed(object)) &&
           (ignorePanelTransitions || !_uiNavigationService->IsInTransition());
}

bool InputGate::IsSamePlace(Engine::Vector2 tap, Engine::Vector2 next) {
    return Engine::Distance(tap, next) < 3 * static_cast<float>(Engine::Pointers::DragThreshold());
}

void InputGate::OnNews(const Engine::SceneObject& place, double seconds) {
    const double now = Engine::Time::Real();
    std::erase_if(_unseen, [&](const auto& each) { return each.second <= now; });
    if (seconds > 0) _unseen.emplace_back(place, now + seconds);
    if (!_tapped || !_tapped->IsBelow(place)) return;
    _tapped = nullptr;
    _tapLastsUntil = std::max(_tapLastsUntil, now + kTimeToLook);
}

bool InputGate::HasBeenSeen(const Engine::SceneObject& object, double time) const {
    return std::ranges::none_of(_unseen, [&](const auto& each) {
        const auto& [place, end] = each;
        return place && time < end && (place == &object || object.IsBelow(*place));
    });
}

bool InputGate::WouldTakeTap(const Engine::SceneObject& object, Engine::Vector2 position) const {
    const bool isSecond = Engine::Time::Real() < _tapLastsUntil && IsSamePlace(position, _tapPosition);
    return HasBeenSeen(object) && (!isSecond || _tapped == &object);
}

bool InputGate::TakesTap(Engine::SceneObject& object, const Engine::PointerEvent& tap) {
    if (!HasBeenSeen(object, tap.pressTime) || !WouldTakeTap(object, tap.position)) return false;
    _tapped = &object;
    _tapPosition = tap.position;
    _tapLastsUntil = Engine::Time::Real() + kTimeToSee;
    return true;
}

// Whoever taps on there has not looked yet, also while nothing can be touched. Only a list can be gone through in haste.
void InputGate::OnPress() {
    const double now = Engine::Time::Real();
    if (!_tapped || now >= _tapLastsUntil) return;
    for (const Engine::InputEvent& event : Engine::Input::Events())
        if (event.kind == Engine::InputEvent::Kind::PointerDown && IsSamePlace(event.position, _tapPosition))
            _tapLastsUntil = now + kTimeToSee;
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
