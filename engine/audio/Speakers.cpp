#include <SDL.h>

#include "engine/audio/SoundEngine.h"

namespace Engine::Audio {

namespace {

class Speakers final : public Device {
  public:
    Speakers() {
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
        SDL_AudioSpec wanted{.freq = kSampleRate,
                             .format = AUDIO_F32SYS,
                             .channels = 2,
                             .samples = 512,
                             .callback = Fill,
                             .userdata = this};
        _id = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    }
    ~Speakers() override {
        if (_id) SDL_CloseAudioDevice(_id);
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    bool IsOpen() const { return _id != 0; }

    void Start(Mixer& mixer) override {
        _mixer = &mixer;
        SDL_PauseAudioDevice(_id, 0);
    }
    void Stop() override { SDL_PauseAudioDevice(_id, 1); }  // waits for a Fill that is under way

  private:
    static void Fill(void* self, Uint8* bytes, int count) {
        static_cast<Speakers*>(self)->_mixer->Render(
            {reinterpret_cast<float*>(bytes), count / sizeof(float)});
    }

    SDL_AudioDeviceID _id = 0;
    Mixer* _mixer = nullptr;
};

}  // namespace

std::unique_ptr<Device> OpenSpeakers() {
    auto speakers = std::make_unique<Speakers>();
    return speakers->IsOpen() ? std::move(speakers) : nullptr;
}

}  // namespace Engine::Audio
