/*
 * Plays clips on an object, and turns clip events into new objects and listener calls. Playing a
 * clip sets a flag, and a later rewind takes effect only while that flag is set. A clip event
 * arrives with a text, which selects an entry of the authored list and is then passed on to the
 * listeners.
 */
#include "client/ui/animation/AnimationTriggers.h"

#include <algorithm>

#include "engine/anim/ClipPlayer.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(AnimationCodeHook);
AUTHORED(AnimationTrigger);
AUTHORED(AnimationTriggers);
AUTHORED(AnimationEventIgnorer);

Engine::ClipPlayer* AnimationTrigger::Player() const { return Object().Get<Engine::ClipPlayer>(); }

void AnimationTrigger::Play(const std::string& clipName) {
    if (!Player()) return;
    Player()->Play(clipName);
    _hasPlayed = true;
}

void AnimationTrigger::PlayDefault() {
    if (!Player()) return;
    Player()->Play();
    _hasPlayed = true;
}

void AnimationTrigger::Stop(bool reset) {
    if (Player()) Player()->StopAll();
    // Must run before _hasPlayed is cleared, because Reset does nothing without that flag.
    if (reset) Reset();
    _hasPlayed = false;
}

bool AnimationTrigger::IsPlaying() const { return Player() && Player()->IsPlaying(); }

bool AnimationTrigger::IsPlayingClip(std::string_view clipName) const {
    return Player() && Player()->IsPlaying(clipName);
}

void AnimationTrigger::Reset() {
    Engine::ClipPlayer* player = _hasPlayed ? Player() : nullptr;
    if (!player) return;
    player->StopAll();
    if (Engine::ClipState* first = player->DefaultState()) player->Sample(*first);
}

void AnimationTriggers::AnimationTrigger(const std::string& name) {
    // The first entry with this name wins, so a later duplicate is never used. Without an entry
    // nothing is created, but the listeners still get the name.
    auto config = std::ranges::find(triggers, name, &AnimationTriggerConfig::triggerName);
    if (config != triggers.end())
        Engine::Instantiate(*config->prefab, config->locator ? config->locator.Get() : &Object());
    OnAnimationTrigger(name);
}

bool AnimationTriggers::SupportsTrigger(std::string_view name) const {
    auto isThatEvent = [&](const Engine::ClipEvent& event) {
        // Null if the event carries something other than a text; such an event never matches.
        const auto* text = std::get_if<std::string>(&event.value);
        return event.call == TriggerEvent && text && *text == name;
    };
    return std::ranges::any_of(animator->Graph()->nodes, [&](const auto& node) {
        return node.clip && std::ranges::any_of(node.clip->events, isThatEvent);
    });
}

void AnimatorProperty::ReadFrom(const Engine::AuthoredValue& value) { Name = value.Text(); }

}  // namespace Tallow
