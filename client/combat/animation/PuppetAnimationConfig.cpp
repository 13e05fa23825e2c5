#include "client/combat/animation/PuppetAnimationConfig.h"

#include <algorithm>

#include "engine/fields/NamedClass.h"
#include "engine/math/Scalar.h"

namespace Tallow {

AUTHORED(PuppetAnimationConfig);

namespace {

template <class Enum>
std::string AuthoredName(Enum value) {
    using namespace Engine::EnumNames;
    static constexpr auto kNames = List<Enum>(std::make_index_sequence<kTried.size()>());
    return std::string(kNames.at(std::ranges::find(kTried, static_cast<int>(value)) - kTried.begin()));
}

}  // namespace

std::string NameOf(PuppetAnimationType type) { return AuthoredName(type); }
std::string NameOf(AnimationDirection direction) { return AuthoredName(direction); }

std::optional<PuppetAnimationType> PuppetAnimationTypeUtils::TryParse(std::string_view text,
                                                                      int classIncrement) {
    if (text != "Ability") return Engine::EnumNames::Find<PuppetAnimationType>(text);
    if (classIncrement < 0 || classIncrement > 4) return std::nullopt;
    return static_cast<PuppetAnimationType>(static_cast<int>(PuppetAnimationType::SpecialAbility) +
                                            classIncrement);
}

// ---- AnimMapping

std::vector<AnimClipMapping> AnimMapping::States() const {
    std::vector<AnimClipMapping> states{*this};
    states[0].StateId = 0;
    states.insert(states.end(), OtherStates.begin(), OtherStates.end());
    return states;
}

RunTimeAnimDefinition AnimMapping::CreateIntroClipDefinition(const AnimClipMapping& clips) const {
    constexpr float kUnnamedSpeed = 0.5f;
    auto isNamed = [](float speed) { return !Engine::Approximately(speed, 0); };
    const AnimClipMapping& moving = clips.ScaleMoveAnimSpeedByData ? clips : *this;
    return {.Clip = clips.IntroClip,
            .Type = Type,
            .PlaybackSpeed = isNamed(clips.PlaybackSpeed) ? clips.PlaybackSpeed
                             : isNamed(PlaybackSpeed)     ? PlaybackSpeed
                                                          : kUnnamedSpeed,
            .FlipXAxis = clips.FlipXAxis,
            .AuthoredMoveSpeed = moving.ScaleMoveAnimSpeedByData ? moving.AuthoredMoveSpeed : 0};
}

RunTimeAnimDefinition AnimMapping::CreateOutroClipDefinition(const AnimClipMapping& clips) const {
    RunTimeAnimDefinition definition = CreateIntroClipDefinition(clips);
    definition.Clip = clips.OutroClip;
    return definition;
}

RunTimeAnimDefinition AnimMapping::CreateClipDefinition(const AnimClipMapping& clips) const {
    RunTimeAnimDefinition definition = CreateIntroClipDefinition(clips);
    definition.Clip = clips.BaseClip;
    definition.PlayMode = PlayMode;
    definition.LoopSeconds = LoopSeconds;
    definition.ShouldScaleAnimationSpeed = ScaleToSimulationSpeed;
    for (const auto& clip : {clips.IntroClip, clips.OutroClip})
        if (clip && FitAllClipsInScale)
            definition.SurroundingClipLengths += definition.CalculateRealtimeClipLengthAtTime(clip->length);
    return definition;
}

std::string AnimMapping::CreateNameForAnimationState(std::string_view prefix) const {
    return "Anim" + std::string(prefix) + NameOf(Type) + NameOf(Direction);
}

// ---- PuppetAnimationConfig

void PuppetAnimationConfig::ReadFrom(const Engine::AuthoredValue& value) {
    Engine::FieldTable::Of<PuppetAnimationConfig>().Read(this, value);
    _hasOwnBehaviour = value.Has("BehaviourConfig");
    _hasOwnBlendTime = value.Has("_masterBlendTime");
    for (const PuppetAnimationConfig* base = _base.get(); base; base = base->_base.get()) {
        if (base != this) continue;
        _base = nullptr;
        value["base"].Fail("it is based on itself");
    }
}

std::vector<const AnimMapping*> PuppetAnimationConfig::Animations(PuppetAnimationType type) const {
    std::vector<const AnimMapping*> found;
    if (_base && !std::ranges::count(_without, type)) found = _base->Animations(type);
    for (const AnimMapping& own : _animations)
        if (own.Type == type)
            std::erase_if(found, [&](const AnimMapping* other) { return other->Direction == own.Direction; });
    for (const AnimMapping& own : _animations)
        if (own.Type == type) found.push_back(&own);
    return found;
}

const PuppetAnimatorConfig& PuppetAnimationConfig::BehaviourConfig() const {
    return _base && !_hasOwnBehaviour ? _base->BehaviourConfig() : _behaviour;
}

float PuppetAnimationConfig::MasterBlendTime() const {
    return _base && !_hasOwnBlendTime ? _base->MasterBlendTime() : _masterBlendTime;
}

float PuppetAnimationConfig::BlendSeconds(PuppetAnimationType from, PuppetAnimationType to) const {
    for (const PuppetAnimationConfig* config = this; config; config = config->_base.get())
        for (const BlendMapping& blend : config->_blends)
            if (blend.From == from && blend.To == to) return blend.BlendSeconds;
    return MasterBlendTime();
}

}  // namespace Tallow
