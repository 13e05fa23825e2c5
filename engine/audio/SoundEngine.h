#pragma once

#include <map>
#include <memory>
#include <random>

#include "engine/audio/Mixer.h"
#include "engine/audio/SoundId.h"

namespace Engine::Audio {

struct Clip;
struct Media;
struct SoundEvent;

// Sets the device for all sound engines that are created from now on. Without a device they are silent. Call
// this only when the program starts, and in tests.
void SetDevice(Device* device);
// Opens the computer's audio device. If that device is unplugged while the program runs, the sound moves to
// another one. While there is no device, nothing is heard.
std::unique_ptr<Device> OpenSpeakers();

// Plays the events of the loaded banks. An emitter is a source of sounds with its own switches and
// parameters; the caller chooses its number. A switch or parameter that isn't set for an emitter has its
// value for kGlobal. Use the engine only on the main thread. Changes are heard after the next RenderUpdate,
// but SetSuspended has its effect at once.
class SoundEngine {
  public:
    static constexpr int32_t kGlobal = 0;

    // The parameters and the switch that the engine itself uses. Volumes go from 0 to 100, the pan from 0
    // (left) to 100.
    static constexpr uint32_t kMusicVolume = IdOf("OPTIONS_VOLUME_MUSIC"),
                              kEffectsVolume = IdOf("OPTIONS_VOLUME_SFX");
    static constexpr uint32_t kPan = IdOf("COMBAT_PANNING_LOCATION");
    static constexpr uint32_t kMuteGroup = 23111038, kMuted = 3791155954, kUnmuted = 3763503965;

    SoundEngine();
    SoundEngine(const SoundEngine&) = delete;
    ~SoundEngine();

    // Plays an event on the emitter, and ends the sounds that the event stops. If the emitter is already
    // playing this event as a loop, the loop just goes on. `name` is only for the device, which may record
    // it.
    void PostEvent(uint32_t id, int32_t emitter, std::string_view name);
    // Sets a switch. Loops whose clip depends on it fade over to the clip for the new value. To set a state,
    // pass kGlobal as the emitter.
    void SetSwitch(uint32_t group, uint32_t value, int32_t emitter);
    void SetParameter(uint32_t id, float value, int32_t emitter) {
        _emitters[emitter].parameters[id] = value;
    }

    void ResetEmitter(int32_t emitter) { _emitters.erase(emitter); }
    void ResetEmitters();  // resets all emitters but kGlobal
    void SetSuspended(bool isSuspended) { _mixer.isSuspended = isSuspended; }

    void RenderUpdate(float seconds);  // call this once in each frame

  private:
    struct Emitter {
        std::map<uint32_t, uint32_t> switches;
        std::map<uint32_t, float> parameters;
    };

    // What the main thread knows about one voice of the mixer. A voice and its Playing have the same index.
    struct Playing {
        std::shared_ptr<const Media> media;  // null while the voice is free
        std::unique_ptr<Stream> stream;
        std::weak_ptr<const SoundEvent> event;
        int32_t emitter = kGlobal;
        uint32_t when = 0;
        bool loops = false, isStarted = false;
        float fadeStep = 0;
    };

    template <class Value>
    Value Find(std::map<uint32_t, Value> Emitter::* table, uint32_t id, int32_t emitter,
               Value fallback) const;
    bool IsHeardEnough(const SoundEvent& event, int32_t emitter) const;
    uint32_t ChooseCase(const SoundEvent& event, int32_t emitter) const;
    const Clip* ChooseVariant(const SoundEvent& event, uint32_t when);  // null if no clip fits
    void Play(const std::shared_ptr<const SoundEvent>& event, int32_t emitter);
    static void FadeOut(Playing& playing, float seconds);

    Device* const _device;
    Mixer _mixer;
    std::array<Playing, Mixer::kVoices> _playing;
    std::map<int32_t, Emitter> _emitters;
    std::minstd_rand _random;
};

}  // namespace Engine::Audio
