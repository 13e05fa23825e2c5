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

INJECT_FIELDS(InputGate, GameComponent, _allowDenyList, _uiNavigationService, _gameEventManager)

bool InputGate::CanInteract(const Engine::SceneObject& object, bool ignoreAllowDenyList,
                            bool ignorePanelTransitions) const {
    return (ignoreAllowDenyList || _allowDenyList->IsObjectAllowed(object)) &&
           (ignorePanelTransitions || !_uiNavigationService->IsInTransition());
}

bool InputGate::IsSamePlace(Engine::Vector2 tap, Engine::Vector2 next) {
    return Engine::Distance(tap, next) < 3 * static_cast<float>(Engine::Pointers::DragThreshold());
}

namespace {

bool IsIn(const Engine::SceneObject* object, const Engine::SceneObject& place) {
    return object && (object == &place || object->IsBelow(place));
}

}  // namespace

void InputGate::OnNews(const Engine::SceneObject& place, double seconds) {
    std::erase_if(_news, [](const auto& each) { return !each.first; });
    const auto known = std::ranges::find(_news, &place, [](const auto& each) { return each.first.Get(); });
    double& seenFrom = (known != _news.end() ? *known : _news.emplace_back(place, 0)).second;
    seenFrom = std::max(seenFrom, Engine::Time::Real() + seconds);
    // The same button may ask something else now.
    if (IsIn(_taker, place)) _taker = nullptr;
    if (IsIn(_keyTaker, place)) _keyTaker = nullptr;
}

// Whoever taps on there means the next row.
void InputGate::OnRowsMoved(const Engine::SceneObject& list) {
    const bool isTapped = IsIn(_taker, list);
    OnNews(list, kTimeToLook);
    if (isTapped) _taker = list;
}

bool InputGate::HasBeenSeen(const Engine::SceneObject& object, double time) const {
    return std::ranges::none_of(_news, [&](const auto& each) {
        const auto& [place, seenFrom] = each;
        return place && time < seenFrom && IsIn(&object, *place);
    });
}

bool InputGate::TakesTap(const Engine::SceneObject& object, const Engine::PointerEvent& tap,
                         double timeToStop) const {
    return HasBeenSeen(object, tap.pressTime) && tap.pressTime >= _takerCameAt + timeToStop;
}

bool InputGate::WouldTakeTap(const Engine::SceneObject& object, Engine::Vector2 position) const {
    return HasBeenSeen(object) &&
           (!IsBusyAt(position) || (_taker == &object && Engine::Time::Real() >= _takerCameAt + kTimeToStop));
}

bool InputGate::TakesKey(const Engine::SceneObject& object) const {
    const double now = Engine::Time::Real();
    return HasBeenSeen(object) && (now >= _typesUntil || now >= _keyTakerCameAt + kTimeToStop);
}

bool InputGate::IsBusyAt(Engine::Vector2 position) const {
    return Engine::Time::Real() < _busyUntil && IsSamePlace(position, _place);
}

void InputGate::OnCreated() {
    Engine::Pointers::AnyPress().Listen(*this, [this](Engine::Vector2 position) { OnPress(position); });
}

namespace {

const Engine::SceneObject* TakerAt(Engine::Vector2 position) {
    return Engine::Pointers::FindHandler<Engine::IClickHandler>(Engine::Pointers::FindHit(position));
}

}  // namespace

void InputGate::OnPress(Engine::Vector2 position) {
    const bool isBusy = IsBusyAt(position);
    _place = position;
    if (isBusy) {
        Watch();
    } else {
        _taker = TakerAt(position);
        _takerCameAt = -INFINITY;
    }
    _busyUntil = Engine::Time::Real() + kTimeToSee;
}

void InputGate::OnLateFrame() {
    const double now = Engine::Time::Real();
    for (const Engine::InputEvent& event : Engine::Input::Events()) {
        if (event.kind == Engine::InputEvent::Kind::PointerUp)  // who has dragged something isn't tapping
            _busyUntil = IsSamePlace(event.position, _place) ? now + kTimeToSee : 0;
        if (event.kind == Engine::InputEvent::Kind::KeyDown &&
            event.key != Engine::Key::Escape)  // that goes back
            _typesUntil = now + kTimeToSee;
    }
    if (now < _busyUntil) Watch();
    if (const Engine::SceneObject* selected = Engine::Pointers::Selected(); selected != _keyTaker) {
        _keyTaker = selected;
        _keyTakerCameAt = selected == _taker ? _takerCameAt : now;  // the finger has chosen it
    }
}

// What can't be touched for a while is the same after it.
void InputGate::Watch() {
    if (_taker && !_taker->IsActive()) _taker = nullptr;
    const Engine::SceneObject* taker = TakerAt(_place);
    if (!taker || taker == _taker) return;
    const bool isNextRow = _taker && !_taker->Get<Engine::IClickHandler>() && taker->IsBelow(*_taker);
    if (!isNextRow) _takerCameAt = Engine::Time::Real();
    _taker = taker;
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
