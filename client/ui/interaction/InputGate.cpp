#include "client/ui/interaction/InputGate.h"

#include <algorithm>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/interaction/TutorialTargetId.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/controls/ScrollRect.h"
#include "engine/platform/Input.h"
#include "engine/pointer/Pointers.h"
#include "engine/ui/CanvasGroup.h"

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
    // A control in `place` counts as new from now on, even if the player has already been using it, because
    // it may now answer another question.
    if (IsIn(_tapReceiver, place)) _tapReceiver = nullptr;
    if (IsIn(_keyReceiver, place)) _keyReceiver = nullptr;
}

// Call it when the rows of a list have moved, for example because one was removed. A player who goes on
// tapping there usually means the next row. So the rows ignore taps only for kTimeToLook, which is shorter
// than the kTimeToStop of other new controls.
void InputGate::OnRowsMoved(const Engine::SceneObject& list) {
    const bool isTapped = IsIn(_tapReceiver, list);
    OnNews(list, kTimeToLook);
    if (isTapped) _tapReceiver = list;
}

bool InputGate::HasBeenSeen(const Engine::SceneObject& object, double time) const {
    return std::ranges::none_of(_news, [&](const auto& each) {
        const auto& [place, seenFrom] = each;
        return place && time < seenFrom && IsIn(&object, *place);
    });
}

bool InputGate::TakesTap(const Engine::SceneObject& object, const Engine::PointerEvent& tap,
                         double timeToStop) const {
    return HasBeenSeen(object, tap.pressTime) && tap.pressTime >= _tapReceiverCameAt + timeToStop;
}

bool InputGate::WouldTakeTap(const Engine::SceneObject& object, Engine::Vector2 position) const {
    return HasBeenSeen(object) &&
           (!IsBusyAt(position) ||
            (_tapReceiver == &object && Engine::Time::Real() >= _tapReceiverCameAt + kTimeToStop));
}

bool InputGate::IsReady(const Engine::SceneObject& object) const {
    return _tapReceiver == &object ? WouldTakeTap(object, _lastTap) : HasBeenSeen(object);
}

bool InputGate::TakesKey(const Engine::SceneObject& object) const {
    const double now = Engine::Time::Real();
    return HasBeenSeen(object) && (now >= _typingUntil || now >= _keyReceiverCameAt + kTimeToStop);
}

bool InputGate::IsBusyAt(Engine::Vector2 position) const {
    return Engine::Time::Real() < _busyUntil && IsSamePlace(position, _lastTap);
}

void InputGate::OnCreated() {
    Engine::Pointers::AnyPress().Listen(*this, [this](Engine::Vector2 position) { OnPress(position); });
}

namespace {

const Engine::SceneObject* TapReceiverAt(Engine::Vector2 position) {
    return Engine::Pointers::FindHandler<Engine::IClickHandler>(Engine::Pointers::FindHit(position));
}

// Returns the control that the player sees at this position, or null. The input blocker is transparent, so
// the player sees a control of a window that is still opening, and may already aim at it.
const Engine::SceneObject* VisibleControlAt(Engine::Vector2 position) {
    std::vector<Engine::SceneObject*> hits;
    Engine::Pointers::FindHits(position, hits);
    const auto seen = std::ranges::find_if(
        hits, [](const Engine::SceneObject* hit) { return Engine::CanvasGroup::AlphaOf(*hit) > 0; });
    return seen == hits.end() ? nullptr : Engine::Pointers::FindHandler<Engine::IClickHandler>(*seen);
}

}  // namespace

bool InputGate::IsUnderLastTap(const Engine::SceneObject& object, double time) const {
    return _lastTapAt <= time && IsIn(VisibleControlAt(_lastTap), object);
}

// A press on a gliding list only stops it, because nobody can aim at a row that moves so fast.
void InputGate::StopGlidingLists(Engine::Vector2 position) {
    constexpr float kSpeedToAim = 200;  // in canvas units per second
    const Engine::SceneObject* hit = Engine::Pointers::FindHit(position);
    if (!hit) return;
    for (auto* list : hit->GetAllAbove<Engine::ScrollRect>()) {
        if (list->Velocity.Length() <= kSpeedToAim) continue;
        list->StopMovement();
        OnRowsMoved(list->Object());
    }
}

void InputGate::OnPress(Engine::Vector2 position) {
    StopGlidingLists(position);
    const bool isBusy = IsBusyAt(position);
    _lastTap = position;
    _lastTapAt = Engine::Time::Real();
    if (isBusy) {
        UpdateTapReceiver();
    } else {
        _tapReceiver = VisibleControlAt(position);
        _tapReceiverCameAt = -INFINITY;
    }
    _busyUntil = Engine::Time::Real() + kTimeToSee;
}

void InputGate::OnLateFrame() {
    const double now = Engine::Time::Real();
    for (const Engine::InputEvent& event : Engine::Input::Events()) {
        // A tap makes the finger busy for kTimeToSee, because another tap may follow. A drag, which ends at
        // another place, doesn't.
        if (event.kind == Engine::InputEvent::Kind::PointerUp && event.button == Engine::InputEvent::kLeft)
            _busyUntil = IsSamePlace(event.position, _lastTap) ? now + kTimeToSee : 0;
        // The back key (Escape) doesn't count as typing.
        if (event.kind == Engine::InputEvent::Kind::KeyDown && event.key != Engine::Key::Escape)
            _typingUntil = now + kTimeToSee;
    }
    if (now < _busyUntil) UpdateTapReceiver();
    if (const Engine::SceneObject* selected = Engine::Pointers::Selected(); selected != _keyReceiver) {
        _keyReceiver = selected;
        // A control that was selected by a tap has been in sight since _tapReceiverCameAt.
        _keyReceiverCameAt = selected == _tapReceiver ? _tapReceiverCameAt : now;
    }
}

// Finds the control under the finger, and stores when it appeared there. If no control is there at the
// moment, _tapReceiver keeps the previous control, as long as that control is active. So a control that was
// only blocked for a moment doesn't count as new.
void InputGate::UpdateTapReceiver() {
    if (_tapReceiver && !_tapReceiver->IsActive()) _tapReceiver = nullptr;
    const Engine::SceneObject* receiver = TapReceiverAt(_lastTap);
    if (!receiver || receiver == _tapReceiver) return;
    const bool isNextRow =
        _tapReceiver && !_tapReceiver->Get<Engine::IClickHandler>() && receiver->IsBelow(*_tapReceiver);
    if (!isNextRow) _tapReceiverCameAt = Engine::Time::Real();
    _tapReceiver = receiver;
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
