#include "engine/audio/SoundEngine.h"

#include <algorithm>
#include <utility>

#include "engine/audio/Bank.h"
#include "engine/audio/Stream.h"
#include "engine/core/Log.h"

namespace Engine::Audio {

namespace {

constexpr int kMostVoicesOfAnEvent = 5;
constexpr int kVoicesForMusic = 4;      // reserved for music
constexpr float kShortestFade = 0.01f;  // in seconds; a shorter fade would click

Device* currentDevice = nullptr;

}  // namespace

void SetDevice(Device* device) { currentDevice = device; }

SoundEngine::SoundEngine() : _device(currentDevice) {
    if (_device) _device->Start(_mixer);
}

SoundEngine::~SoundEngine() {
    if (_device) _device->Stop();
}

template <class Value>
Value SoundEngine::Find(std::map<uint32_t, Value> Emitter::* table, uint32_t id, int32_t emitter,
                        Value fallback) const {
    for (int32_t each : {emitter, kGlobal})
        if (auto found = _emitters.find(each);
            found != _emitters.end() && (found->second.*table).contains(id))
            return (found->second.*table).at(id);
    return fallback;
}

void SoundEngine::PostEvent(uint32_t id, int32_t emitter, std::string_view name) {
    if (!_device) return;
    const auto event = Bank::FindEvent(id);
    _device->OnEvent(name, event != nullptr);
    if (!event) return;

    for (Playing& playing : _playing) {
        const auto other = playing.event.lock();
        if (!other || other == event) continue;
        if ((event->stopsMusic && other->isMusic) || std::ranges::count(event->stops, other->id))
            FadeOut(playing, event->fade);
    }
    Play(event, emitter);
}

uint32_t SoundEngine::ChooseCase(const SoundEvent& event, int32_t emitter) const {
    for (const uint32_t group : event.groups) {
        const uint32_t value = Find(&Emitter::switches, group, emitter, 0u);
        if (value != 0 && std::ranges::count(event.clips, value, &Clip::when)) return value;
    }
    return 0;
}

const Clip* SoundEngine::ChooseVariant(const SoundEvent& event, uint32_t when) {
    std::vector<const Clip*> variants;
    for (const Clip& clip : event.clips)
        if (clip.when == when) variants.push_back(&clip);
    return variants.empty() ? nullptr : variants[_random() % variants.size()];
}

bool SoundEngine::IsHeardEnough(const SoundEvent& event, int32_t emitter) const {
    int voices = 0;
    for (const Playing& playing : _playing) {
        if (playing.event.lock().get() != &event || playing.fadeStep > 0) continue;
        // If a voice hasn't started yet, the event was already posted in this frame. A second voice would
        // only make it louder.
        if (++voices == kMostVoicesOfAnEvent || !playing.isStarted ||
            (playing.loops && playing.emitter == emitter))
            return true;
    }
    return false;
}

void SoundEngine::Play(const std::shared_ptr<const SoundEvent>& event, int32_t emitter) {
    if (IsHeardEnough(*event, emitter)) return;
    const auto end = _playing.end() - (event->isMusic ? 0 : kVoicesForMusic);
    const auto free =
        std::find_if(_playing.begin(), end, [](const Playing& playing) { return !playing.media; });
    if (free == end) return;
    const uint32_t when = ChooseCase(*event, emitter);
    const Clip* clip = ChooseVariant(*event, when);
    if (!clip) return;

    std::unique_ptr<Stream> stream;
    try {
        if (clip->frames.empty()) stream = std::make_unique<Stream>(clip->media->bytes, clip->loops);
    } catch (const std::exception& error) {
        return Log::Error(std::string("Music is damaged: ") + error.what());
    }
    *free = {clip->media, std::move(stream), event, emitter, when, clip->loops};
    Mixer::Voice& voice = _mixer.voices[free - _playing.begin()];
    voice.frames = clip->frames;
    voice.stream = free->stream.get();
    voice.channels = voice.stream ? voice.stream->Channels() : 1;
    voice.loops = clip->loops;
    voice.isMusic = event->isMusic;
    voice.position = 0;
    voice.level = 1;
}

void SoundEngine::FadeOut(Playing& playing, float seconds) {
    playing.fadeStep = std::max(playing.fadeStep, 1 / (std::max(seconds, kShortestFade) * kSampleRate));
}

void SoundEngine::SetSwitch(uint32_t group, uint32_t value, int32_t emitter) {
    _emitters[emitter].switches[group] = value;
    for (Playing& playing : _playing) {
        const auto event = playing.event.lock();
        if (!event || !std::ranges::count(event->groups, group) || !playing.loops || playing.fadeStep > 0)
            continue;
        if (ChooseCase(*event, playing.emitter) == playing.when) continue;
        FadeOut(playing, event->fade);
        Play(event, playing.emitter);
    }
}

void SoundEngine::ResetEmitters() {
    std::erase_if(_emitters, [](const auto& emitter) { return emitter.first != kGlobal; });
}

void SoundEngine::RenderUpdate(float seconds) {
    if (!_device) return;
    const bool isMuted = Find(&Emitter::switches, kMuteGroup, kGlobal, kUnmuted) == kMuted;
    auto gainOf = [&](uint32_t volume) {
        const float share = Find(&Emitter::parameters, volume, kGlobal, 100.0f) / 100;
        // Squared, because ears hear ratios: so equal steps of the setting sound about equal.
        return isMuted || !(share > 0) ? 0 : std::min(share * share, 1.0f);
    };
    _mixer.musicGain = gainOf(kMusicVolume);
    _mixer.effectsGain = gainOf(kEffectsVolume);

    for (int i = 0; i < Mixer::kVoices; ++i) {
        Playing& playing = _playing[i];
        Mixer::Voice& voice = _mixer.voices[i];
        if (playing.isStarted && !voice.isPlaying) playing = {};
        if (!playing.media) continue;
        // When a bank is unloaded, its events expire, and its sounds end at once. A sound that is already
        // fading out finishes its fade. `media` keeps the samples until a sound has ended.
        if (playing.event.expired() && playing.fadeStep == 0) FadeOut(playing, 0);
        voice.fadeStep = playing.fadeStep;
        // No sound comes from one side alone, because that is unpleasant with earphones.
        if (!playing.isStarted || playing.loops)
            voice.pan = 0.6f * std::clamp(Find(&Emitter::parameters, kPan, playing.emitter, 50.0f) / 50 - 1,
                                          -1.0f, 1.0f);
        if (!std::exchange(playing.isStarted, true)) voice.isPlaying = true;
    }
    _device->OnFrame(seconds);
}

}  // namespace Engine::Audio
