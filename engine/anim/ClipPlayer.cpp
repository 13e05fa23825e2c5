#include "engine/anim/ClipPlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/anim/ClipStep.h"
#include "engine/core/Lifecycle.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Engine {

AUTHORED(ClipPlayer);

// ---- ClipState

void ClipState::SetTime(float seconds) {
    _time = seconds > 0 ? seconds : 0;
    _hasEnded = false;
    _isTimeNew = true;
    ++_jumps;
}

void ClipState::AddEvent(ClipEvent event) {
    if (_ownEvents.empty()) _ownEvents = _clip->events;
    event.time = std::clamp(event.time, 0.0f, Length());
    auto place = std::ranges::upper_bound(_ownEvents, event.time, {}, &ClipEvent::time);
    _ownEvents.insert(place, std::move(event));
}

float ClipState::TimeInClip() const {
    return _clip->loops ? std::fmod(_time, Length()) : std::min<double>(_time, Length());
}

// ---- States

void ClipPlayer::AddAuthoredClips() {
    if (std::exchange(_hasAuthoredStates, true)) return;
    if (_defaultClip) AddClip(_defaultClip);
    for (const ClipPointer& clip : _authoredClips)
        if (clip) AddClip(clip);
}

ClipState& ClipPlayer::AddClip(ClipPointer clip, std::string_view name) {
    if (name.empty()) name = clip->name;
    ClipState* state = State(name);
    if (!state) {
        state = &_states.emplace_back();
        state->_name = name;
    }
    if (state->_clip != clip) {
        Stop(*state);
        state->_clip = std::move(clip);
        state->_ownEvents.clear();
        state->_parts.clear();
    }
    return *state;
}

ClipState* ClipPlayer::State(std::string_view name) {
    AddAuthoredClips();
    auto found = std::ranges::find(_states, name, &ClipState::_name);
    return found == _states.end() ? nullptr : &*found;
}

// ---- Playing

bool ClipPlayer::Play(std::string_view name) {
    ClipState* state = State(name);
    if (!state) return false;
    for (ClipState& other : _states)
        if (&other != state && (other._isPlaying || other._weight > 0)) Stop(other);
    if (state->_hasEnded) state->SetTime(0);
    state->_isPlaying = true;
    state->_weight = 1;
    _current = state;
    _fadeLeft = 0;
    Sample();
    return true;
}

void ClipPlayer::PlayFromStart() {
    StopAll();
    Play();
}

bool ClipPlayer::CrossFade(std::string_view name, float seconds) {
    ClipState* state = State(name);
    if (!state) return false;
    if (!state->_isPlaying || !state->_clip->loops) state->SetTime(0);
    if (!(seconds > 0)) return Play(name);

    for (ClipState& each : _states)
        each._weightBeforeFade = each._weight;
    state->_isPlaying = true;
    _current = state;
    _fadeSeconds = _fadeLeft = seconds;
    return true;
}

void ClipPlayer::Stop(ClipState& state) {
    state.SetTime(0);
    state._isPlaying = false;
    state._weight = state._weightBeforeFade = 0;
    if (&state == _current) _fadeLeft = 0;
}

void ClipPlayer::Stop(std::string_view name) {
    ClipState* state = State(name);
    if (!state) return;
    // If this state is still fading in, the states that fade out for it must stop, too. Otherwise they would
    // play on for good, at part of their weight.
    if (state == _current && IsFading()) return StopAll();
    Stop(*state);
}

void ClipPlayer::StopAll() {
    for (ClipState& state : _states)
        Stop(state);
}

bool ClipPlayer::IsPlaying() const { return std::ranges::any_of(_states, &ClipState::_isPlaying); }

bool ClipPlayer::IsPlaying(std::string_view name) {
    ClipState* state = State(name);
    return state && state->_isPlaying;
}

void ClipPlayer::OnEnabled() {
    ClipStep::Join(*this);
    if (PlaysOnEnable && !IsPlaying()) Play();
}

void ClipPlayer::OnDisabled() { StopAll(); }

// ---- The step

void ClipPlayer::Step(float dt) {
    dt *= Speed;
    if (!IsFading() && !IsPlaying()) return;
    if (IsFading()) Fade(dt);

    // Ends the loop if the receiver of an event starts another state or sets the time, because the new state
    // must not advance by the time of this frame.
    ClipState* current = _current;
    int jumps = current->_jumps;
    for (size_t i = 0; i < _states.size() && _current == current && current->_jumps == jumps; ++i)
        if (_states[i]._isPlaying) Advance(_states[i], dt * _states[i].Speed);
    if (IsActive() && std::ranges::any_of(_states, [](ClipState& state) { return state._weight > 0; }))
        Sample();
}

void ClipPlayer::Fade(float dt) {
    _fadeLeft = std::max(_fadeLeft - std::max(dt, 0.0f), 0.0f);
    float left = _fadeLeft / _fadeSeconds;
    for (ClipState& state : _states) {
        state._weight = state._weightBeforeFade * left + (&state == _current ? 1 - left : 0);
        if (left == 0 && &state != _current && state._isPlaying) Stop(state);
    }
}

void ClipPlayer::Advance(ClipState& state, float dt) {
    // A tolerance for rounding errors: fifty frames of 1/50 s add up to slightly less than a second.
    constexpr double kTolerance = 1e-5;

    double from = state._time, to = from + std::max(dt, 0.0f);
    bool ends = !state._clip->loops && to + kTolerance >= state.Length();
    if (ends) to = std::max<double>(from, state.Length());
    state._time = to;
    if (ends) {
        state._isPlaying = false;
        state._hasEnded = true;
    }
    if (!state.Events().empty()) SendEvents(state, from, to);
}

void ClipPlayer::SendEvents(ClipState& state, double from, double to) {
    bool includesFrom = std::exchange(state._isTimeNew, false);
    int jumps = state._jumps;
    double length = state.Length();
    bool loops = state._clip->loops;
    for (double loop = loops ? std::floor(from / length) : 0; loop * length <= to; ++loop) {
        for (size_t i = 0; i < state.Events().size(); ++i) {
            double at = loop * length + state.Events()[i].time;
            if (at > to) break;
            if (at < from || (at == from && !includesFrom)) continue;
            ClipEvent(state.Events()[i]).Send(Object());  // sends a copy, because the receiver may add events
            if (state._jumps != jumps || !IsActive()) return;
        }
        if (!loops) break;
    }
}

// ---- The pose

void ClipPlayer::Sample() {
    bool isAnyShown = IsFading();
    for (ClipState& state : _states) {
        if (state._weight <= 0) continue;
        AddToPose(state, state._weight);
        isAnyShown = true;
    }
    if (isAnyShown) return WritePose();
    if (ClipState* state = _current ? _current : DefaultState()) Sample(*state);
}

void ClipPlayer::Sample(ClipState& state) {
    AddToPose(state, 1);
    WritePose();
}

void ClipPlayer::AddToPose(ClipState& state, float weight) {
    const std::vector<Clip::Track>& tracks = state._clip->tracks;
    while (state._parts.size() < tracks.size())
        state._parts.push_back(FindPart(tracks[state._parts.size()].part));

    float time = state.TimeInClip();
    for (size_t i = 0; i < tracks.size(); ++i)
        if (PosedPart* part = state._parts[i]) part->Add(tracks[i].channel, tracks[i].At(time), weight);
}

void ClipPlayer::WritePose() {
    // Keeps this player in memory until all parts are written: activating or deactivating a part runs hooks,
    // which may destroy the player.
    Lifecycle::Scope scope;
    for (size_t i = 0; i < _parts.size(); ++i)
        _parts[i].Write();
}

PosedPart* ClipPlayer::FindPart(const std::string& name) {
    SceneObject* object = name == "@" ? &Object() : Object().Find(name, Include::Inactive);
    if (!object) return nullptr;
    auto found = std::ranges::find(_parts, object, &PosedPart::Object);
    return found == _parts.end() ? &_parts.emplace_back(*object) : &*found;
}

}  // namespace Engine
