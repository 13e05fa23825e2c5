#include "client/ui/panels/PanelBase.h"

#include <algorithm>

#include "client/ui/core/UIActionRegistry.h"
#include "client/ui/interaction/InputGate.h"
#include "client/ui/layers/AnimatedHidableUIElement.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/anim/Animator.h"
#include "engine/core/Lifecycle.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Pointers.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

void PoolableBehaviourUtils::RegisterToParentPoolableRoot(const Engine::Component& component,
                                                          WeakRef<IPoolable> poolable) {
    if (auto* root = component.Object().GetAbove<IPoolableRoot>(Engine::Include::Inactive))
        root->AddChild(poolable);
}

const std::string& PanelBase::GetStringId() const { return _panelId.empty() ? Object().Name() : _panelId; }

void PanelBase::ReleaseResource() {
    ResourceHandle handle = std::exchange(_underlyingResourceHandle, {});
    if (!handle) return;
    InvokeReturnToPoolOnAllChildren();
    handle.Release();
}

void PanelBase::AddChild(WeakRef<IPoolable> poolable) {
    std::erase_if(_poolableChildren, [&](const IPoolable* child) { return !child || child == poolable; });
    _poolableChildren.push_back(poolable);
}

void PanelBase::InvokeReturnToPoolOnAllChildren() {
    for (IPoolable* child : std::vector(_poolableChildren))
        if (child) child->OnReleaseToPool();
}

bool PanelBase::CanHandleLayerEvent() const {
    return CanvasGroup ? CanvasGroup->IsInteractable : LayerContent::CanHandleLayerEvent();
}

void PanelBase::OnFrame(float) {
    const Engine::Rect safeArea = Engine::Screen::SafeArea();
    if (!_ignoreSafeArea && std::exchange(_previousSafeArea, safeArea) != safeArea)
        SafeAreaUtils::ApplySafeAreaToRectTransform(safeArea, Object(), true, true);
    if (!_ignoreEnterKey && Engine::Input::WentDown(Engine::Key::Enter) &&
        CurrentAnimationState() == UIAnimationStateBasic::Shown)
        AnswerEnterKey();
}

namespace {

// The actions and transitions that a tap there asks for; none if only code knows.
std::vector<std::string_view> WishesOf(const Engine::SceneObject& button) {
    std::vector<std::string_view> wishes;
    for (const IActionSource* source : button.GetAll<IActionSource>())
        std::ranges::move(source->RequestedActions(), std::back_inserter(wishes));
    for (const ITransitionSource* source : button.GetAll<ITransitionSource>())
        wishes.push_back(source->RequestedTransition());
    std::erase(wishes, "");
    return wishes;
}

// All that can be tapped there. An "OK" and the cross above it count as one if they do the same.
Engine::SceneObject* FindOnlyButton(const Engine::SceneObject& panel) {
    Engine::SceneObject* only = nullptr;
    for (Engine::Component* component : panel.GetAllBelow<Engine::Component>()) {
        Engine::SceneObject& object = component->Object();
        if (&object == only || !component->IsActive() ||
            !Engine::ComponentType::Cast<Engine::IClickHandler>(component))
            continue;
        if (only && (WishesOf(object).empty() || WishesOf(object) != WishesOf(*only))) return nullptr;
        if (!only) only = &object;
    }
    return only;
}

}  // namespace

// Not if another object has had the key, nor for the second press of a hurried finger, if the first was meant for
// what stood there before.
void PanelBase::AnswerEnterKey() {
    Engine::SceneObject* button = FindOnlyButton(Object());
    const bool isNew = std::exchange(_onlyButton, button) != button;
    const double sinceLast = Engine::Time::Real() - std::exchange(_enterPressedAt, Engine::Time::Real());
    if (!button || (isNew && sinceLast < InputGate::kTimeToSee)) return;
    const Engine::SceneObject* selected = Engine::Pointers::Selected();
    const bool hadTheKey = selected && (!selected->IsActive() || Engine::Pointers::IsUncovered(*selected));
    if (hadTheKey || !Engine::Pointers::IsUncovered(*button)) return;
    Engine::Pointers::Receivers<Engine::ISubmitHandler>(button).Tell(&Engine::ISubmitHandler::OnSubmit,
                                                                     Engine::PointerEvent{});
}

// ---- Transitions

void PanelBase::PreAnimateIn() {
    LayerContent::PreAnimateIn();
    if (CanvasGroup) CanvasGroup->IsInteractable = true;
}

void PanelBase::AnimateIn() {
    if (!TransitionAnimator) return OnShowComplete();
    TransitionAnimator->SetTrigger(PARAMETER_TRIGGER_SHOW);
}

void PanelBase::PreAnimateOut() {
    if (CanvasGroup) CanvasGroup->IsInteractable = false;
}

void PanelBase::AnimateOut() {
    if (!TransitionAnimator) return OnHideComplete();
    TransitionAnimator->SetTrigger(PARAMETER_TRIGGER_HIDE);
}

void PanelBase::CompleteAnimation() {
    if (TransitionAnimator) TransitionAnimator->StopPlayback();
}

void PanelBase::OnShowComplete() {
    if (CurrentAnimationState() != UIAnimationStateBasic::AnimatingIn) return;
    LayerContent::OnShowComplete();
    AnimateInComplete(*this);
}

void PanelBase::OnHideComplete() {
    if (CurrentAnimationState() != UIAnimationStateBasic::AnimatingOut) return;
    LayerContent::OnHideComplete();
    AnimateOutComplete(*this);
}

}  // namespace Tallow
