#include "client/combat/animation/PuppetAvatarAnimator.h"

#include <algorithm>

#include "engine/anim/ClipPlayer.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {
namespace {

template <class T>
T& AddComponentOverridingExisting(Engine::SceneObject& object) {
    if (T* existing = object.Get<T>()) Engine::DestroyNow(*existing);
    return object.Add<T>();
}

}  // namespace

AUTHORED(AnimationEventListener);

Engine::ClipPlayer& PuppetAvatarAnimatorUtil::SetupAnimator(Engine::SceneObject& model) {
    model.SetActive(true);
    auto& player = AddComponentOverridingExisting<Engine::ClipPlayer>(model);
    player.PlaysOnEnable = false;
    return player;
}

template <auto Own, class... Arguments>
void TransformablePuppetAvatarAnimator::Raise(Arguments... arguments) {
    (this->*Own)(arguments...);
}

template <auto Own, class... Arguments>
void TransformablePuppetAvatarAnimator::Relay(Larkhill::Event<Arguments...>& event) {
    constexpr void (TransformablePuppetAvatarAnimator::*raise)(Arguments...) =
        &TransformablePuppetAvatarAnimator::Raise<Own, Arguments...>;
    Larkhill::Subscribe<raise>(event, this);
}

template <class Method, class... Arguments>
void TransformablePuppetAvatarAnimator::OnAll(Method method, Arguments... arguments) {
    for (Look& look : _looks)
        (*look.controller.*method)(arguments...);
}

TransformablePuppetAvatarAnimator::TransformablePuppetAvatarAnimator(
    const PuppetAvatarAnimator& baseAnimator, const std::vector<PuppetAvatarAnimator>& transformations) {
    Initialize(baseAnimator);
    for (const PuppetAvatarAnimator& transformation : transformations)
        Initialize(transformation);
    Show(0, 0);
}

void TransformablePuppetAvatarAnimator::Initialize(const PuppetAvatarAnimator& authored) {
    using Self = TransformablePuppetAvatarAnimator;
    Engine::SceneObject& model = *authored.Model;
    if (!authored.AnimationConfig)
        throw Engine::ContentError(model.Path() + " has no animation configuration");
    auto controller = std::make_unique<PuppetAnimationController>(
        PuppetAvatarAnimatorUtil::SetupAnimator(model), authored.AnimationConfig);
    auto* listener = model.Get<AnimationEventListener>();
    if (!listener) listener = &model.Add<AnimationEventListener>();

    Relay<&Self::OnVisualEventTriggered>(listener->OnVisualEventTriggered);
    Relay<&Self::OnAudioEventTriggered>(listener->OnAudioEventTriggered);
    Relay<&Self::OnAnimationWillPlay>(controller->OnAnimationWillPlay);
    Relay<&Self::OnDied>(controller->OnDied);
    Relay<&Self::OnFlipDirection>(controller->Context().FlipDirection);
    Relay<&Self::OnStartMoveToTarget>(controller->Context().StartMoveToTarget);
    Relay<&Self::OnEndMoveToTarget>(controller->Context().EndMoveToTarget);
    _looks.push_back({authored, std::move(controller)});
}

void TransformablePuppetAvatarAnimator::Show(size_t look, int32_t transformationId) {
    _current = look;
    _currentTransformationId = transformationId;
    for (size_t i = 0; i < _looks.size(); ++i)
        if (Engine::SceneObject* model = _looks[i].Model) model->SetActive(i == look);
}

void TransformablePuppetAvatarAnimator::Start() {
    Stop();
    OnAll(&PuppetAnimationController::SetDefaultDirections);
    OnAll(&PuppetAnimationController::Enter);
}

void TransformablePuppetAvatarAnimator::Stop() {
    OnAll(&PuppetAnimationController::Exit);
    Show(0, 0);
}

void TransformablePuppetAvatarAnimator::Transform(int32_t transformationId) {
    auto look =
        std::ranges::find(_looks.begin() + 1, _looks.end(), transformationId, &Look::TransformationId);
    Show(look == _looks.end() ? 0 : look - _looks.begin(), transformationId);
    Controller().Transform();
}

void TransformablePuppetAvatarAnimator::PrepareToDie() {
    ClearSpeedModifiers();
    const PuppetAnimationConfig& config = *_looks[_current].AnimationConfig;
    if (config.ForceTransformationOnDeath && config.ForcedTransformationId != _currentTransformationId)
        Transform(config.ForcedTransformationId);
}

void TransformablePuppetAvatarAnimator::AddSpeedModifier(float factor, VisualModifierType type) {
    OnAll(&PuppetAnimationController::AddSpeedModifier, factor, type);
}

void TransformablePuppetAvatarAnimator::RemoveSpeedModifier(VisualModifierType type) {
    OnAll(&PuppetAnimationController::RemoveSpeedModifier, type);
}

void TransformablePuppetAvatarAnimator::EnableSpeedModifier(VisualModifierType type) {
    OnAll(&PuppetAnimationController::EnableSpeedModifier, type);
}

void TransformablePuppetAvatarAnimator::DisableSpeedModifier(VisualModifierType type) {
    OnAll(&PuppetAnimationController::DisableSpeedModifier, type);
}

void TransformablePuppetAvatarAnimator::ClearSpeedModifiers() {
    OnAll(&PuppetAnimationController::RemoveAllSpeedModifiers);
}

void TransformablePuppetAvatarAnimator::SetGlobalAnimationSpeed(float speed) {
    OnAll(&PuppetAnimationController::SetGlobalAnimationSpeed, speed);
}

void TransformablePuppetAvatarAnimator::SetMoveSpeed(int32_t centigridsPerSecond) {
    OnAll(&PuppetAnimationController::SetMoveSpeed, centigridsPerSecond);
}

void TransformablePuppetAvatarAnimator::SetAnimationState(int32_t stateId) {
    OnAll(&PuppetAnimationController::SetAnimationState, stateId);
}

void TransformablePuppetAvatarAnimator::ResetVisuals() { OnAll(&PuppetAnimationController::ResetVisuals); }

}  // namespace Tallow
