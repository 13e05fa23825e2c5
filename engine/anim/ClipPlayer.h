#pragma once

#include <deque>

#include "engine/anim/PosedPart.h"
#include "engine/core/Component.h"

namespace Engine {

// A state of a ClipPlayer: a clip, the state's name, and the time that the clip has reached. A ClipState
// exists for as long as its ClipPlayer.
class ClipState {
  public:
    float Speed = 1;  // multiplied by ClipPlayer::Speed

    const std::string& Name() const { return _name; }
    const std::shared_ptr<const Engine::Clip>& Clip() const { return _clip; }
    float Length() const { return _clip->length; }
    bool IsPlaying() const { return _isPlaying; }

    // Time and NormalizedTime don't go back to 0 when the clip loops: after two loops, NormalizedTime is 2.
    // Setting Time or NormalizedTime skips the events in between.
    float Time() const { return static_cast<float>(_time); }
    void SetTime(float seconds);
    float NormalizedTime() const { return Length() > 0 ? Time() / Length() : _hasEnded; }
    void SetNormalizedTime(float share) { SetTime(share * Length()); }

    // Returns the clip's events, and those that AddEvent has added for this player alone.
    const std::vector<ClipEvent>& Events() const { return _ownEvents.empty() ? _clip->events : _ownEvents; }
    void AddEvent(ClipEvent event);

  private:
    friend class ClipPlayer;

    float TimeInClip() const;

    std::string _name;
    std::shared_ptr<const Engine::Clip> _clip;
    std::vector<ClipEvent> _ownEvents;
    std::vector<PosedPart*> _parts;  // the part that each track moves; null if there is none
    double _time = 0;
    float _weight = 0, _weightBeforeFade = 0;
    bool _isPlaying = false, _hasEnded = false;
    bool _isTimeNew = true;  // true: an event at exactly _time has not been sent yet
    int _jumps = 0;          // counts the calls of SetTime, to notice if the receiver of an event calls it
};

// Plays clips on its object and the parts below it, in game time, until it is disabled. When a clip has
// ended, the object stays in the last pose.
class ClipPlayer : public Component {
  public:
    using ClipPointer = std::shared_ptr<const Engine::Clip>;

    float Speed = 1;  // applies to all states, and to fades
    bool PlaysOnEnable = true;

    // Content files name the clips in "clip" and "clips". Each clip becomes a state that is named after the
    // clip's address.
    template <class T>
    static void Fields(FieldList<T>& f) {
        f("clip", &T::_defaultClip)("clips", &T::_authoredClips);
        f("playsOnEnable", &T::PlaysOnEnable)("speed", &T::Speed);
        f("Play", &T::PlayFromStart)("Stop", &T::StopAll);
    }

    const ClipPointer& DefaultClip() const { return _defaultClip; }
    // Adds a state that plays the clip. If there is a state of that name already, it gets the new clip.
    // Without a name, the state is named after the clip's address.
    ClipState& AddClip(ClipPointer clip, std::string_view name = {});
    ClipState* State(std::string_view name);
    ClipState* DefaultState() { return _defaultClip ? State(_defaultClip->name) : nullptr; }

    // Plays this state and stops all others. The state goes on from its present time or, if it has ended,
    // begins again. Its pose shows at once, but its events are only sent in the clip step of the frame.
    // Returns false if there is no such state.
    bool Play(std::string_view name);
    bool Play() { return _defaultClip && Play(_defaultClip->name); }
    void PlayFromStart();
    // Plays the state from its start, while the present pose fades away. If the state loops and is already
    // playing, it goes on from its present time.
    bool CrossFade(std::string_view name, float seconds);
    // Stops and rewinds the state, but leaves the pose as it is.
    void Stop(std::string_view name);
    void StopAll();

    bool IsPlaying() const;
    bool IsPlaying(std::string_view name);
    bool IsFading() const { return _fadeLeft > 0; }

    // Shows the pose of the playing states at their present times. If none is playing, shows the last state
    // that was played or, if there was none, the default state.
    void Sample();
    // Shows the pose of this state alone.
    void Sample(ClipState& state);

    void OnEnabled() override;
    void OnDisabled() override;

  private:
    friend struct ClipStep;

    void Step(float dt);
    void Fade(float dt);
    void Advance(ClipState& state, float dt);
    void SendEvents(ClipState& state, double from, double to);
    void Stop(ClipState& state);
    void AddAuthoredClips();
    void AddToPose(ClipState& state, float weight);
    void WritePose();
    PosedPart* FindPart(const std::string& name);

    ClipPointer _defaultClip;
    std::vector<ClipPointer> _authoredClips;
    bool _hasAuthoredStates = false, _isListed = false;

    std::deque<ClipState> _states;
    std::deque<PosedPart> _parts;
    ClipState* _current = nullptr;
    float _fadeSeconds = 0, _fadeLeft = 0;
};

}  // namespace Engine
