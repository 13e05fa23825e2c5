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

// For the program's start, and for tests: where the engines that are made from now on sound. Without one they
// are silent.
void SetDevice(Device* device);
// The computer's loudspeakers, or what takes their place while the program runs; silent while there are none.
std::unique_ptr<Device> OpenSpeakers();

// Plays the events of the banks that are loaded. An emitter is any number that switches and parameters are
// kept under; what is not set for it is taken from kGlobal. All is for the main thread, and is heard after
// the next RenderUpdate.
class SoundEngine {
  public:
    static constexpr int32_t kGlobal = 0;

    // What the mixer itself follows: the volumes go from 0 to 100, the pan from 0, left, to 100.
    static constexpr uint32_t kMusicVolume = IdOf("OPTIONS_VOLUME_MUSIC"),
                              kEffectsVolume = IdOf("OPTIONS_VOLUME_SFX");
    static constexpr uint32_t kPan = IdOf("COMBAT_PANNING_LOCATION");
    static constexpr uint32_t kMuteGroup = 23111038, kMuted = 3791155954, kUnmuted = 3763503965;

    SoundEngine();
    SoundEngine(const SoundEngine&) = delete;
    ~SoundEngine();

    // A loop that this emitter plays already just goes on. The name is for the device's record.
    void PostEvent(uint32_t id, int32_t emitter, std::string_view name);
    // Loops that were chosen by this group change over. A state is a switch of kGlobal.
    void SetSwitch(uint32_t group, uint32_t value, int32_t emitter);
    void SetParameter(uint32_t id, float value, int32_t emitter) {
        _emitters[emitter].parameters[id] = value;
    }

    void ResetEmitter(int32_t emitter) { _emitters.erase(emitter); }
    void ResetEmitters();  // but kGlobal
    void SetSuspended(bool isSuspended) { _mixer.isSuspended = isSuspended; }

    void RenderUpdate(float seconds);  // once a frame

  private:
    struct Emitter {
        std::map<uint32_t, uint32_t> switches;
        std::map<uint32_t, float> parameters;
    };

    // The main thread's side of the voice of the same index.
    struct Playing {
        std::shared_ptr<const Media> media;  // none while the voice is free
        std::unique_ptr<Stream> stream;
        std::weak_ptr<const SoundEvent> event;
        int32_t emitter = kGlobal;
        uint32_t when = 0;
        bool loops = false, isStarted = false;
        float fadeStep = 0;
    };

    template <class Value>
    Value Find(std::map<uint32_t, Value> Emitter::*table, uint32_t id, int32_t emitter, Value fallback) const;
    bool IsHeardEnough(const SoundEvent& event, int32_t emitter) const;
    uint32_t ChooseCase(const SoundEvent& event, int32_t emitter) const;
    const Clip* ChooseVariant(const SoundEvent& event, uint32_t when);  // may be none
    void Play(const std::shared_ptr<const SoundEvent>& event, int32_t emitter);
    static void FadeOut(Playing& playing, float seconds);

    Device* const _device;
    Mixer _mixer;
    std::array<Playing, Mixer::kVoices> _playing;
    std::map<int32_t, Emitter> _emitters;
    std::minstd_rand _random;
};

}  // namespace Engine::Audio
