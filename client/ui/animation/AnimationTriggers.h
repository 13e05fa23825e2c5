#pragma once

#include <map>
#include <vector>

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/core/Listeners.h"
#include "engine/anim/Animator.h"

namespace Engine {
class ClipPlayer;
}

namespace Tallow {

enum class AnimationHookMethod : int32_t { None, OnSequenceStepEnd };

// Lets code listen to the clip events "TriggerEvent". The integer of an event is its AnimationHookMethod.
class AnimationCodeHook final : public Larkhill::GameComponent {
  public:
    static constexpr const char* AnimationTriggerEventName = "TriggerEvent";

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f(AnimationTriggerEventName, &T::TriggerEvent);
    }

    OrderedListeners<>& EventOf(AnimationHookMethod key) { return _actionsByEventKey[key]; }
    void TriggerEvent(int key) { EventOf(static_cast<AnimationHookMethod>(key))(); }

  private:
    std::map<AnimationHookMethod, OrderedListeners<>> _actionsByEventKey;
};

// Plays the clips of the ClipPlayer on its object.
class AnimationTrigger final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Play", &T::PlayDefault)("PlayClip", &T::Play)("Stop", &T::Stop);
    }

    void Play(const std::string& clipName);
    void PlayDefault();
    void Stop(bool reset);  // true: also calls Reset
    bool IsPlaying() const;
    bool IsPlayingClip(std::string_view clipName) const;

    void OnEnabled() override { Reset(); }
    void OnDisabled() override { Reset(); }

  private:
    Engine::ClipPlayer* Player() const;
    // Stops all clips, and returns the object to the first pose of the default clip. Does nothing if no clip
    // was played since the last call of Stop.
    void Reset();

    bool _hasPlayed = false;
};

// When a clip raises the event "AnimationTrigger", looks up the event's text in `triggers`, and creates the
// object that is listed there.
class AnimationTriggers final : public Larkhill::GameComponent {
  public:
    static constexpr const char* TriggerEvent = "AnimationTrigger";

    struct AnimationTriggerConfig {
        std::string triggerName;
        Engine::Ref<Engine::SceneObject> prefab;
        Engine::Ref<Engine::SceneObject> locator;  // parent of the new object; null: this object

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("triggerName", &T::triggerName)("prefab", &T::prefab)("locator", &T::locator);
        }
    };

    Listeners<std::string_view> OnAnimationTrigger;  // raised for each event, and passes its text
    Engine::Ref<Engine::Animator> animator;
    std::vector<AnimationTriggerConfig> triggers;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("animator", &T::animator)("triggers", &T::triggers)(TriggerEvent, &T::AnimationTrigger);
    }

    void AnimationTrigger(const std::string& name);
    void SetTrigger(Engine::Animator::Parameter id) { animator->SetTrigger(id); }
    void SetBool(Engine::Animator::Parameter id, bool value) { animator->SetBool(id, value); }
    bool SupportsTrigger(std::string_view name) const;  // true if a clip has a TriggerEvent with this text
};

// A field that names a parameter of an animator.
struct AnimatorProperty {
    std::string Name;

    Engine::Animator::Parameter Id() const { return Name; }
    std::string ToString() const { return "AnimatorProperty, Name: " + Name; }
    void ReadFrom(const Engine::AuthoredValue& value);
};

// Provides handlers that do nothing, for clip events that have no other handler.
class AnimationEventIgnorer final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("NoOpString", &T::Ignore)("NoOpInt", &T::Ignore)("NoOpFloat", &T::Ignore)("NoOpObject", &T::Ignore);
    }

  private:
    void Ignore() {}
};

}  // namespace Tallow
