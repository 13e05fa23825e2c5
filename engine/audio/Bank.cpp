#include "engine/audio/Bank.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/core/Log.h"

namespace Engine::Audio {

namespace {

struct MediaInMemory final : Media {
    std::vector<char> memory;
};

auto& loadedBanks = *new std::vector<std::weak_ptr<const Bank>>;

Clip ReadClip(const nlohmann::json& entry, const std::shared_ptr<const Media>& samples) {
    Clip clip{entry.at("when"), entry.at("loops"), {}, samples};
    if (entry.contains("stream")) {
        clip.media = Assets::Load<Media>(entry["stream"].get<std::string>());
        return clip;
    }
    const std::span all(reinterpret_cast<const int16_t*>(samples->bytes.data()), samples->bytes.size() / 2);
    const size_t start = entry.at("start"), count = entry.at("frames");
    if (count == 0 || start > all.size() || count > all.size() - start)
        throw std::out_of_range("a clip lies outside of the samples");
    clip.frames = all.subspan(start, count);
    return clip;
}

std::vector<SoundEvent> ReadEvents(std::string_view bytes) {
    const size_t lineEnd = bytes.find('\n');
    const auto samples = Media::Of(bytes.substr(lineEnd + 1));
    std::vector<SoundEvent> events;
    for (const auto& entry : nlohmann::json::parse(bytes.substr(0, lineEnd))) {
        SoundEvent event{entry.at("id"),    entry.at("isMusic"),    entry.at("groups"), {},
                         entry.at("stops"), entry.at("stopsMusic"), entry.at("fade")};
        for (const auto& clip : entry.at("clips"))
            event.clips.push_back(ReadClip(clip, samples));
        events.push_back(std::move(event));
    }
    return events;
}

const bool isBankLoaderSet = [] {
    Assets::SetLoader(
        ".bank", [](std::string bytes, const std::string&) { return Assets::Loaded{Bank::Load(bytes)}; });
    return true;
}();

}  // namespace

std::shared_ptr<Media> Media::Of(std::string_view bytes) {
    auto media = std::make_shared<MediaInMemory>();
    media->memory.assign(bytes.begin(), bytes.end());
    media->bytes = media->memory;
    return media;
}

std::shared_ptr<Bank> Bank::Load(std::string_view bytes) {
    auto bank = std::make_shared<Bank>();
    try {
        bank->events = ReadEvents(bytes);
    } catch (const ContentError&) {
        // A ContentError means that the media of a streamed clip can't be loaded. Then loading the bank
        // fails, too, so that it can be tried again. After any other error, the bank is loaded but empty.
        throw;
    } catch (const std::exception& error) {
        Log::Error(std::string("A sound bank is damaged: ") + error.what());
    }
    std::erase_if(loadedBanks, [](const auto& each) { return each.expired(); });
    loadedBanks.push_back(bank);
    return bank;
}

std::shared_ptr<const SoundEvent> Bank::FindEvent(uint32_t id) {
    for (const auto& each : loadedBanks)
        if (auto bank = each.lock())
            for (const SoundEvent& event : bank->events)
                if (event.id == id) return {bank, &event};
    return nullptr;
}

}  // namespace Engine::Audio
