#include <SDL.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <vector>

#include "engine/audio/SoundEngine.h"

namespace Engine::Audio {

namespace {

// Plays on the computer's default device. While there is none, this still renders the mix and throws it away:
// otherwise all the sounds of that time would be heard at once when a device comes.
class Speakers final : public Device {
  public:
    Speakers() {
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
        _isReady = true;
        Open();
        SDL_AddEventWatch(Notice, this);
    }
    ~Speakers() override {
        SDL_DelEventWatch(Notice, this);
        Close();
        if (_isReady) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    void Start(Mixer& mixer) override {
        _mixer = &mixer;
        SDL_PauseAudioDevice(_id, 0);
    }
    void Stop() override {
        // Fades all sounds out in 0.1 s, or else they would end with a crack. Waits for longer than that,
        // because the device fetches the sound in pieces, and may be late with the last piece of the fade.
        for (Mixer::Voice& voice : _mixer->voices)
            voice.fadeStep = 10.0f / kSampleRate;
        if (_id) SDL_Delay(200);
        SDL_PauseAudioDevice(_id, 1);  // first waits until a running Fill has returned
        _mixer = nullptr;
    }

    void OnFrame(float seconds) override {
        // Closes the device while the game is suspended, because an open one keeps waking the computer, even
        // for silence.
        if (_mixer->isSuspended) {
            if (_id) _isLost = true;  // the next frame that isn't suspended opens a device
            return Close();
        }
        if (_isLost.exchange(false)) {
            Close();
            Open();  // looks for another device
            _searchPause = _untilSearch = 2;
        }
        if (_hasNew.exchange(false) && !_id) Open();
        if (!_id && _searchPause > 0 && (_untilSearch -= seconds) <= 0) Search();
        if (_id) return;
        _unheard.resize(2 * std::lround(seconds * kSampleRate));
        _mixer->Render(_unheard);
    }

  private:
    void Open() {
        SDL_AudioSpec wanted{.freq = kSampleRate,
                             .format = AUDIO_F32SYS,
                             .channels = 2,
                             .samples = 1024,
                             .callback = Fill,
                             .userdata = this};
        _id = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
        if (_mixer) SDL_PauseAudioDevice(_id, 0);
    }

    // Restarts SDL's audio to find a device. When a sound server ends, SDL loses its connection, and isn't
    // told when the server is back. Each search may cost a frame, so the pauses between them get longer.
    void Search() {
        constexpr float kLongestPause = 60;
        _untilSearch = _searchPause = std::min(2 * _searchPause, kLongestPause);
        if (_isReady) SDL_QuitSubSystem(SDL_INIT_AUDIO);
        _isReady = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
        if (_isReady) Open();
    }

    void Close() {
        if (_id) SDL_CloseAudioDevice(_id);
        _id = 0;
    }

    static void Fill(void* self, Uint8* bytes, int count) {
        static_cast<Speakers*>(self)->_mixer->Render(
            {reinterpret_cast<float*>(bytes), count / sizeof(float)});
    }

    // Notes when an audio device is added or lost. SDL calls this on any thread.
    static int Notice(void* self, SDL_Event* event) {
        auto& speakers = *static_cast<Speakers*>(self);
        if (event->type == SDL_AUDIODEVICEADDED && !event->adevice.iscapture) speakers._hasNew = true;
        if (event->type == SDL_AUDIODEVICEREMOVED && event->adevice.which == speakers._id)
            speakers._isLost = true;
        return 0;
    }

    bool _isReady = false;
    std::atomic<SDL_AudioDeviceID> _id = 0;  // 0 while there is no device
    std::atomic<bool> _isLost = false, _hasNew = false;
    // The seconds between two searches for a device, and until the next search. Both are 0 until a device is
    // closed or lost.
    float _searchPause = 0, _untilSearch = 0;
    Mixer* _mixer = nullptr;
    std::vector<float> _unheard;
};

}  // namespace

std::unique_ptr<Device> OpenSpeakers() { return std::make_unique<Speakers>(); }

}  // namespace Engine::Audio
