#pragma once

#include "client/combat/animation/PuppetAnimationController.h"
#include "engine/core/Component.h"

namespace Tallow {

// Sits on a unit's model. Raises an event whenever a clip of the model reaches one of its marks: the marks
// call the methods of this component.
class AnimationEventListener final : public Engine::Component {
  public:
    Larkhill::Event<int32_t> OnVisualEventTriggered, OnAudioEventTriggered;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("TriggerVisualEvent", &T::TriggerVisualEvent)("TriggerAudioEvent", &T::TriggerAudioEvent);
    }

    void TriggerVisualEvent(int32_t eventId) { OnVisualEventTriggered(eventId); }
    void TriggerAudioEvent(int32_t eventId) { OnAudioEventTriggered(eventId); }
};

namespace PuppetAvatarAnimatorUtil {
// Activates the model, and gives it a new clip player, which replaces an older one.
Engine::ClipPlayer& SetupAnimator(Engine::SceneObject& model);
}  // namespace PuppetAvatarAnimatorUtil

// One look of an avatar: a model, and the clips that it plays. The avatar's template lists its looks.
struct PuppetAvatarAnimator {
    std::shared_ptr<const PuppetAnimationConfig> AnimationConfig;
    Engine::Ref<Engine::SceneObject> Model;
    int32_t TransformationId = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_puppetAnimationConfig", &T::AnimationConfig)("_animator", &T::Model);
        f("_tranformationId", &T::TransformationId);
    }
};

// Animates an avatar, which can have several looks, and shows one look at a time. Settings apply to all
// looks, so that a change of look keeps the timing. Send requests to Controller(). The events of all looks
// are raised here.
class TransformablePuppetAvatarAnimator final : public Larkhill::Object {
  public:
    Larkhill::Event<int32_t> OnVisualEventTriggered, OnAudioEventTriggered;
    Larkhill::Event<> OnDied, OnFlipDirection, OnEndMoveToTarget, OnAnimationWillPlay;
    Larkhill::Event<const MoveToTargetArgs&> OnStartMoveToTarget;

    // Sets up each look's player and controller; nothing plays before Start.
    explicit TransformablePuppetAvatarAnimator(const PuppetAvatarAnimator& baseAnimator,
                                               const std::vector<PuppetAvatarAnimator>& transformations = {});

    PuppetAnimationController& Controller() const { return *_looks[_current].controller; }

    // Start and Stop show the base look, which is the unit's normal appearance.
    void Start();
    void Stop();
    void Transform(int32_t transformationId);  // shows the base look if no look has that id
    void PrepareToDie();

    void AddSpeedModifier(float factor, VisualModifierType type);
    void RemoveSpeedModifier(VisualModifierType type);
    void EnableSpeedModifier(VisualModifierType type);
    void DisableSpeedModifier(VisualModifierType type);
    void ClearSpeedModifiers();
    void SetGlobalAnimationSpeed(float speed);
    void SetMoveSpeed(int32_t centigridsPerSecond);
    void SetAnimationState(int32_t stateId);
    void ResetVisuals();
    float GetLocalSpeed() const { return _looks.front().controller->GetLocalSpeed(); }

  private:
    struct Look : PuppetAvatarAnimator {
        std::unique_ptr<PuppetAnimationController> controller;
    };

    void Initialize(const PuppetAvatarAnimator& authored);
    void Show(size_t look, int32_t transformationId);
    template <class Method, class... Arguments>
    void OnAll(Method method, Arguments... arguments);
    template <auto Own, class... Arguments>
    void Relay(Larkhill::Event<Arguments...>& event);
    template <auto Own, class... Arguments>
    void Raise(Arguments... arguments);

    std::vector<Look> _looks;  // begins with the base look
    size_t _current = 0;
    int32_t _currentTransformationId = 0;
};

}  // namespace Tallow
