#pragma once

#include <optional>

#include "client/combat/animation/AnimationDirection.h"
#include "engine/anim/Clip.h"

namespace Tallow {

enum class PuppetAnimationType {
    Idle,
    Attack,
    PromotedAbility,
    PlantFoodAbility,
    Arm,
    ArmingIdle,
    Promote,
    Spawn,
    PromotedPlantFoodAbility,
    SpecialAbility = 10,
    SpecialAbility2,
    SpecialAbility3,
    SpecialAbility4,
    SpecialAbility5,
    ArmingSpawn,
    Walk,
    Transform,
    Die,
    Celebrate,
    Happy,
    Scared,
    Excited,
    Confused,
    Tired,
    SpawnFromAbility,
    Projectile,
    BossIntro,
};

std::string NameOf(PuppetAnimationType type);
std::string NameOf(AnimationDirection direction);

namespace PuppetAnimationTypeUtils {
// Finds a type by its name. The name "Ability" stands for SpecialAbility, or for SpecialAbility2 to
// SpecialAbility5 if classIncrement is 1 to 4.
std::optional<PuppetAnimationType> TryParse(std::string_view text, int classIncrement);
}  // namespace PuppetAnimationTypeUtils

enum class AnimationPlayMode { PlayOnce, PlayForever, PlayForSeconds };

struct ProgrammaticMovementPuppetAnimationDefinition {
    float Distance = 0;
    Engine::Curve NormalizedDistanceOverTime;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Distance", &T::Distance)("NormalizedDistanceOverTime", &T::NormalizedDistanceOverTime);
    }
};

// A hop or a dash of the whole model, in place of clips.
struct ProgrammaticPuppetAnimationDefinition {
    float AnimationLength = 0;
    bool UseHorizontalMovement = false, ScaleHorizontalDistanceToTarget = false, UseVerticalMovement = false;
    ProgrammaticMovementPuppetAnimationDefinition HorizontalMovement, VerticalMovement;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("AnimationLength", &T::AnimationLength)("UseHorizontalMovement", &T::UseHorizontalMovement);
        f("ScaleHorizontalDistanceToTarget", &T::ScaleHorizontalDistanceToTarget);
        f("HorizontalMovement", &T::HorizontalMovement)("UseVerticalMovement", &T::UseVerticalMovement);
        f("VerticalMovement", &T::VerticalMovement);
    }
};

// The clips of one animation state id. Any of the three may be missing.
struct AnimClipMapping {
    int32_t StateId = 1;
    std::shared_ptr<const Engine::Clip> IntroClip, BaseClip, OutroClip;
    bool FlipXAxis = false;
    float PlaybackSpeed = 0;  // 0: use the AnimMapping's PlaybackSpeed
    bool ScaleMoveAnimSpeedByData = false;
    int32_t AuthoredMoveSpeed = 0;  // the walking speed that fits the clip, in centigrids a second

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_stateId", &T::StateId)("_intro", &T::IntroClip)("_clip", &T::BaseClip)("_outro", &T::OutroClip);
        f("_flipXAxis", &T::FlipXAxis)("_playbackSpeed", &T::PlaybackSpeed);
        f("_scaleMoveAnimSpeedByData", &T::ScaleMoveAnimSpeedByData)("_authoredMoveSpeed",
                                                                     &T::AuthoredMoveSpeed);
    }
};

// How one clip is played.
struct RunTimeAnimDefinition {
    std::shared_ptr<const Engine::Clip> Clip;
    PuppetAnimationType Type = PuppetAnimationType::Idle;
    AnimationPlayMode PlayMode = AnimationPlayMode::PlayOnce;
    float LoopSeconds = 0, PlaybackSpeed = 1;
    bool ShouldScaleAnimationSpeed = false, FlipXAxis = false;
    int32_t AuthoredMoveSpeed = 0;  // 0: the unit's speed does not affect the clip
    // For a BaseClip with FitAllClipsInScale: the intro and the outro together, in seconds. Otherwise 0.
    float SurroundingClipLengths = 0;

    float CalculateRealtimeClipLengthAtTime(float time) const { return time / PlaybackSpeed; }
    float CalculateRealtimeClipLength() const { return CalculateRealtimeClipLengthAtTime(Clip->length); }
};

// The clips for one type and facing. The inherited members hold the clips for state id 0.
struct AnimMapping : AnimClipMapping {
    PuppetAnimationType Type = PuppetAnimationType::Idle;
    AnimationDirection Direction = AnimationDirection::East;
    bool WaitForNextAnimationOnComplete = false;
    std::vector<AnimClipMapping> OtherStates;
    AnimationPlayMode PlayMode = AnimationPlayMode::PlayOnce;
    float LoopSeconds = 0;
    bool ScaleToSimulationSpeed = false, FitAllClipsInScale = false;
    float ProgrammaticMovementHeight = 0, ProgrammaticMovementZOffset = 0;  // used only for a lunge
    bool UseProgrammaticAnimation = false;
    ProgrammaticPuppetAnimationDefinition ProgrammaticAnimation;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        AnimClipMapping::Fields(f);
        f("_type", &T::Type)("_direction", &T::Direction)("_states", &T::OtherStates);
        f("_waitForNextAnimationOnComplete", &T::WaitForNextAnimationOnComplete);
        f("_playMode", &T::PlayMode)("_loopSeconds", &T::LoopSeconds);
        f("_scaleToSimulationSpeed", &T::ScaleToSimulationSpeed)("_fitAllClipsInScale",
                                                                 &T::FitAllClipsInScale);
        f("_programmaticMovementHeight", &T::ProgrammaticMovementHeight);
        f("_programmaticMovementZOffset", &T::ProgrammaticMovementZOffset);
        f("_useProgrammaticAnimation", &T::UseProgrammaticAnimation);
        f("_programmaticAnimation", &T::ProgrammaticAnimation);
    }

    std::vector<AnimClipMapping> States() const;  // begins with the clips for state id 0
    RunTimeAnimDefinition CreateIntroClipDefinition(const AnimClipMapping& clips) const;
    RunTimeAnimDefinition CreateClipDefinition(const AnimClipMapping& clips) const;
    RunTimeAnimDefinition CreateOutroClipDefinition(const AnimClipMapping& clips) const;
    std::string CreateNameForAnimationState(std::string_view prefix) const;
};

struct BlendMapping {
    PuppetAnimationType From = PuppetAnimationType::Idle, To = PuppetAnimationType::Idle;
    float BlendSeconds = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("From", &T::From)("To", &T::To)("BlendSeconds", &T::BlendSeconds);
    }
};

struct PuppetAnimatorConfig {
    AnimationDirection DefaultFacting = AnimationDirection::East;
    bool WalkWhenMovingToAdjacentLanes = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("DefaultFacting", &T::DefaultFacting)("WalkWhenMovingToAdjacentLanes",
                                                &T::WalkWhenMovingToAdjacentLanes);
    }
};

struct BossAnimationConfig {
    bool IsBoss = false;
    float DefeatWalkSpeed = 0, WalkTimeInSeconds = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("IsBoss", &T::IsBoss)("DefeatWalkSpeed", &T::DefeatWalkSpeed)("WalkTimeInSeconds",
                                                                        &T::WalkTimeInSeconds);
    }
};

// The animation state ids of a unit while it pushes another, and afterwards.
struct PushingAnimationConfig {
    int32_t AttachedAnimationStateId = 0, DetachedAnimationStateId = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_attachedAnimationStateId", &T::AttachedAnimationStateId);
        f("_detachedAnimationStateId", &T::DetachedAnimationStateId);
    }
};

// The clips that one look of a puppet plays. A configuration that names a "base" inherits the base's
// behaviour, blends and mappings. Its own mapping for a type and facing replaces the base's, and mappings of
// the types under "without" are not inherited.
class PuppetAnimationConfig final : public Engine::Asset {
  public:
    Tallow::BossAnimationConfig BossAnimationConfig;
    bool ForceTransformationOnDeath = false;
    int32_t ForcedTransformationId = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("base", &T::_base)("without", &T::_without)("Animations", &T::_animations);
        f("_masterBlendTime", &T::_masterBlendTime)("Blends", &T::_blends)("BehaviourConfig", &T::_behaviour);
        f("BossAnimationConfig", &T::BossAnimationConfig);
        f("_forceTransformationOnDeath", &T::ForceTransformationOnDeath);
        f("_forcedTransformationId", &T::ForcedTransformationId);
    }
    void ReadFrom(const Engine::AuthoredValue& value);

    std::vector<const AnimMapping*> Animations(PuppetAnimationType type) const;
    bool HasAnimation(PuppetAnimationType type) const { return !Animations(type).empty(); }
    const PuppetAnimatorConfig& BehaviourConfig() const;
    float MasterBlendTime() const;
    float BlendSeconds(PuppetAnimationType from, PuppetAnimationType to) const;

  private:
    std::shared_ptr<const PuppetAnimationConfig> _base;
    std::vector<PuppetAnimationType> _without;
    std::vector<AnimMapping> _animations;
    std::vector<BlendMapping> _blends;
    PuppetAnimatorConfig _behaviour;
    float _masterBlendTime = 0.1f;
    bool _hasOwnBehaviour = false, _hasOwnBlendTime = false;
};

}  // namespace Tallow
