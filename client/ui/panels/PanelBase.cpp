#include "client/ui/panels/PanelBase.h"

#include <algorithm>

#include "client/ui/layers/AnimatedHidableUIElement.h"
#include "engine/anim/Animator.h"
#include "engine/core/Lifecycle.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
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
    if (CurrentAnimationState() == UIAnimationStateBasic::Shown) TakeEnterKey();
}

void PanelBase::AddAnswer(Engine::SceneObject& button) { _answers.push_back(button); }

std::vector<Engine::SceneObject*> PanelBase::ShownAnswers() const {
    std::vector<Engine::SceneObject*> shown(_answers.begin(), _answers.end());
    std::erase_if(shown, [](const Engine::SceneObject* answer) { return !answer || !answer->IsActive(); });
    return shown;
}

Engine::SceneObject* PanelBase::EnterAnswer() const {
    const std::vector<Engine::SceneObject*> answers = ShownAnswers();
    return answers.size() == 1 ? answers[0] : nullptr;
}

// Gives the keyboard focus to the EnterAnswer, so that the enter key presses it. Takes the focus from any
// other button of the panel, but not from a text field, a slider, or a visible control outside of the panel.
void PanelBase::TakeEnterKey() {
    Engine::SceneObject* answer = EnterAnswer();
    Engine::SceneObject* selected = Engine::Pointers::Selected();
    if (!answer || selected == answer || !Engine::Pointers::IsUncovered(*answer)) return;
    const bool isOwnButton = selected && selected->IsBelow(Object()) && !selected->Get<Engine::IKeyHandler>();
    if (selected && !isOwnButton) {
        if (Engine::Pointers::IsUncovered(*selected)) return;
        _selectedBefore = selected;
    }
    Engine::Pointers::Select(answer);
}

// Adds the button on its object to the answers of the panel around it. Use it if the panel's own template
// can't list the button.
class PanelAnswer final : public Engine::Component {
    void OnCreated() override {
        if (auto* panel = Object().GetAbove<PanelBase>(Engine::Include::Inactive)) panel->AddAnswer(Object());
    }
};
AUTHORED(PanelAnswer);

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
    Engine::SceneObject* before = std::exchange(_selectedBefore, nullptr);
    const Engine::SceneObject* selected = Engine::Pointers::Selected();
    if (selected && selected->IsBelow(Object())) Engine::Pointers::Select(before);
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
