#pragma once

#include <deque>

#include "engine/anim/PosedPart.h"
#include "engine/core/Component.h"

namespace Engine {

// A clip under a name in one player, and how far that has come with it. It lives as long as the player.
class ClipState {
  public:
    float Speed = 1;  // multiplies the player's

    const std::string& Name() const { return _name; }
    const std::shared_ptr<const Engine::Clip>& Clip() const { return _clip; }
    float Length() const { return _clip->length; }
    bool IsPlaying() const { return _isPlaying; }

    // Both go on counting through the loops. Events that are jumped over are not sent.
    float Time() const { return static_cast<float>(_time); }
    void SetTime(float seconds);
    float NormalizedTime() const { return Length() > 0 ? Time() / Length() : _hasEnded; }
    void SetNormalizedTime(float share) { SetTime(share * Length()); }

    // The clip's, and those added for this player alone.
    const std::vector<ClipEvent>& Events() const { return _ownEvents.empty() ? _clip->events : _ownEvents; }
    void AddEvent(ClipEvent event);

  private:
    friend class ClipPlayer;

    float TimeInClip() const;

    std::string _name;
    std::shared_ptr<const Engine::Clip> _clip;
    std::vector<ClipEvent> _ownEvents;
    std::vector<PosedPart*> _parts;  // for each track; none where the figure lacks it
    double _time = 0;
    float _weight = 0, _weightBeforeFade = 0;
    bool _isPlaying = false, _hasEnded = false;
    bool _isTimeNew = true;  // an event at exactly this time is still to come
    int _jumps = 0;          // tells an event's sender that the receiver moved the time
};

// Plays clips on the parts of its object, by game time and while it is active; switched off, it stops. A clip
// that has ended leaves its last pose.
class ClipPlayer : public Component {
  public:
    using ClipPointer = std::shared_ptr<const Engine::Clip>;

    float Speed = 1;  // of all states, and of fades
    bool PlaysOnEnable = true;

    // Authored clips are states named by their address.
    template <class T>
    static void Fields(FieldList<T>& f) {
        f("clip", &T::_defaultClip)("clips", &T::_authoredClips);
        f("playsOnEnable", &T::PlaysOnEnable)("speed", &T::Speed);
        f("Play", &T::PlayFromStart)("Stop", &T::StopAll);
    }

    const ClipPointer& DefaultClip() const { return _defaultClip; }
    // A state of that name gets the new clip; without a name it is the clip's address.
    ClipState& AddClip(ClipPointer clip, std::string_view name = {});
    ClipState* State(std::string_view name);
    ClipState* DefaultState() { return _defaultClip ? State(_defaultClip->name) : nullptr; }

    // It alone plays, from where it stands or, if it has ended, from its start. Its pose shows at once; its
    // events wait for the clip step. False if there is no such state.
    bool Play(std::string_view name);
    bool Play() { return _defaultClip && Play(_defaultClip->name); }
    void PlayFromStart();
    // From its start, while what shows now fades away; a loop that is playing already goes on.
    bool CrossFade(std::string_view name, float seconds);
    // Rewinds, and leaves the pose as it is.
    void Stop(std::string_view name);
    void StopAll();

    bool IsPlaying() const;
    bool IsPlaying(std::string_view name);
    bool IsFading() const { return _fadeLeft > 0; }

    // Shows the pose of the present times; where nothing plays, that of the last or the default state.
    void Sample();
    // Shows that state's alone.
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
