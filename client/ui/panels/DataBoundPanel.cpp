#include "client/ui/panels/DataBoundPanel.h"

#include "engine/anim/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

AUTHORED(DataBoundPanel);

BindingContainerImpl& DataBoundPanelBase::GetBindingContainerImplementation() {
    if (!_bindingContainerImpl) {
        _bindingContainerImpl.emplace(Object(), false, false);
        Subscribe<&DataBoundPanelBase::ResetLastBindingFrame>(_bindingContainerImpl->BinderRegistered, this);
    }
    return *_bindingContainerImpl;
}

void DataBoundPanelBase::ResetLastBindingFrame() {
    _frameThatLastBindingWasRegistered = Engine::Time::Frame();
}

float DataBoundPanelBase::OriginalAlpha() {
    if (!_originalCanvasGroupAlpha) _originalCanvasGroupAlpha = CanvasGroup ? CanvasGroup->Alpha : 1;
    return *_originalCanvasGroupAlpha;
}

void DataBoundPanelBase::SetAlpha(float alpha) {
    OriginalAlpha();
    if (CanvasGroup) CanvasGroup->Alpha = alpha;
}

void DataBoundPanelBase::PrepareForDisplay() {
    SetAlpha(0);
    GetBindingContainerImplementation().SetBindingEnabled(true);
    _isPreparingForDisplay = true;
    _preparesSince = Engine::Time::Real();
    ResetLastBindingFrame();
}

void DataBoundPanelBase::UpdateReadyForDisplay() {
    if (!_isPreparingForDisplay || _frameThatLastBindingWasRegistered >= Engine::Time::Frame()) return;
    if (!_bindingContainerImpl->AreAllBindersReadyForDisplay() &&
        Engine::Time::Real() - _preparesSince < kLongestPreparation)
        return;
    SetAlpha(OriginalAlpha());
    _isPreparingForDisplay = false;
    ReadyForDisplay(*this);
}

void DataBoundPanelBase::Show(bool skipAnimation) {
    GetBindingContainerImplementation().SetBindingEnabled(true);
    PanelBase::Show(skipAnimation);
}

void DataBoundPanelBase::OnHideComplete() {
    if (CurrentAnimationState() != UIAnimationStateBasic::AnimatingOut) return;
    GetBindingContainerImplementation().SetBindingEnabled(false);
    PanelBase::OnHideComplete();
}

// Unbinds the panel's binders. If the panel was never shown, it may still be preparing, so this ends the
// preparation, too.
void DataBoundPanelBase::ReleaseResource() {
    _isPreparingForDisplay = false;
    GetBindingContainerImplementation().SetBindingEnabled(false);
    PanelBase::ReleaseResource();
}

void DataBoundPanelBase::OnDestroyed() {
    if (_bindingContainerImpl) _bindingContainerImpl->OnDestroy();
}

}  // namespace Tallow
