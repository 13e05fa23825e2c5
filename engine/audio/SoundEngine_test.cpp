#include <SDL.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <optional>
#include <thread>

#include "engine/audio/Bank.h"
#include "engine/audio/Recording_testing.h"
#include "engine/core/Scene_testing.h"

namespace Engine::Audio {
namespace {

// Returns a bank with a tap (event 1), a loop (2), and an event that stops the loop (3). The loop has half of
// the full volume if a switch has the value 7. All other clips have a quarter of it. Each clip lasts 0.1 s.
std::string TestBank() {
    auto event = [](int id, const std::string& clips,
                    const std::string& more = R"("isMusic": false, "stops": [])") {
        return R"({"id": )" + std::to_string(id) +
               R"(, "groups": [9, 8], "stopsMusic": false, "fade": 0.5, "clips": [)" + clips + "], " + more +
               "}";
    };
    auto clip = [](int index, int when, const char* loops) {
        return R"({"frames": 3200, "start": )" + std::to_string(index * 3200) + R"(, "when": )" +
               std::to_string(when) + R"(, "loops": )" + loops + "}";
    };
    std::vector<int16_t> samples(3200, 8192);
    samples.resize(6400, 16384);
    return "[" + event(1, clip(0, 0, "false")) + "," +
           event(2, clip(0, 0, "true") + "," + clip(1, 7, "true") + "," + clip(0, 6, "true"),
                 R"("isMusic": true, "stops": [])") +
           "," + event(3, "", R"("isMusic": false, "stops": [2])") + "]\n" +
           std::string(reinterpret_cast<char*>(samples.data()), 12800);
}

struct SoundEngineTest : SceneTest {
    SoundEngineTest() { PeakAfter(0.05f); }

    // Renders `seconds` of sound, and returns the loudest sample of the short moment after them.
    float PeakAfter(float seconds) {
        engine.RenderUpdate(seconds);
        device.TakePeak();
        engine.RenderUpdate(0.001f);
        return std::round(device.TakePeak() * 100) / 100;
    }

    RecordingDevice device;
    SoundEngine engine;
    std::shared_ptr<Bank> bank = Bank::Load(TestBank());
};

TEST_F(SoundEngineTest, ASoundEndsByItselfAndFreesItsVoice) {
    for (int i = 0; i < 2 * Mixer::kVoices; ++i) {
        engine.PostEvent(1, 5, "tap");
        ASSERT_EQ(PeakAfter(0.05f), 0.25f);
        ASSERT_EQ(PeakAfter(0.06f), 0);
    }
}

TEST_F(SoundEngineTest, ALoopFollowsItsSwitchAndFadesWhenItIsStopped) {
    engine.PostEvent(2, 5, "music");
    EXPECT_EQ(PeakAfter(1), 0.25f);
    engine.PostEvent(2, 5, "music");
    engine.SetSwitch(9, 7, 6);
    EXPECT_EQ(PeakAfter(1), 0.25f);
    engine.SetSwitch(9, 7, SoundEngine::kGlobal);
    EXPECT_EQ(PeakAfter(1), 0.5f);
    engine.PostEvent(3, 6, "stop");
    EXPECT_EQ(PeakAfter(0.25f), 0.25f);
    EXPECT_EQ(PeakAfter(0.26f), 0);
}

TEST_F(SoundEngineTest, TheFirstSwitchWithAClipForItsValueDecides) {
    engine.SetSwitch(8, 7, 5);
    engine.PostEvent(2, 5, "music");
    EXPECT_EQ(PeakAfter(1), 0.5f);
    engine.SetSwitch(9, 6, 5);
    EXPECT_EQ(PeakAfter(1), 0.25f);
    engine.SetSwitch(9, 1, 5);
    EXPECT_EQ(PeakAfter(1), 0.5f);
    engine.SetSwitch(8, 1, 5);
    EXPECT_EQ(PeakAfter(1), 0.25f);
}

TEST_F(SoundEngineTest, FollowsVolumesMutePanAndSuspension) {
    engine.SetParameter(SoundEngine::kPan, 100, 5);
    engine.PostEvent(2, 5, "music");
    engine.SetParameter(SoundEngine::kEffectsVolume, 0, SoundEngine::kGlobal);
    engine.RenderUpdate(0.01f);
    const auto [left, right] = device.TakePeaks();
    EXPECT_LT(left, right / 2);
    engine.SetParameter(SoundEngine::kMusicVolume, 50, SoundEngine::kGlobal);
    EXPECT_EQ(PeakAfter(0.01f), 0.06f);
    engine.SetSwitch(SoundEngine::kMuteGroup, SoundEngine::kMuted, SoundEngine::kGlobal);
    EXPECT_EQ(PeakAfter(0.01f), 0);
    engine.SetSwitch(SoundEngine::kMuteGroup, SoundEngine::kUnmuted, SoundEngine::kGlobal);
    EXPECT_EQ(PeakAfter(0.01f), 0.06f);
    engine.SetSuspended(true);
    EXPECT_EQ(PeakAfter(0.01f), 0);
}

TEST_F(SoundEngineTest, VoicesEndWithTheirBank) {
    engine.PostEvent(2, 5, "music");
    EXPECT_EQ(PeakAfter(0.01f), 0.25f);
    bank.reset();
    engine.PostEvent(1, 5, "tap");
    EXPECT_EQ(PeakAfter(0.02f), 0);
    EXPECT_THAT(device.events, testing::ElementsAre("music", "tap (no bank)"));
}

TEST_F(SoundEngineTest, AFadeGoesOnIfItsBankIsUnloaded) {
    engine.SetSwitch(9, 7, 5);
    engine.PostEvent(2, 5, "music");
    EXPECT_EQ(PeakAfter(1), 0.5f);
    engine.PostEvent(3, 5, "stop");
    bank.reset();
    EXPECT_EQ(PeakAfter(0.25f), 0.25f);
    EXPECT_EQ(PeakAfter(0.26f), 0);
}

TEST_F(SoundEngineTest, ADamagedBankPlaysNothing) {
    const std::string whole = TestBank();
    for (size_t length : {size_t{0}, size_t{40}, whole.find('\n'), whole.size() - 2}) {
        bank = Bank::Load(whole.substr(0, length));
        engine.PostEvent(2, 5, "music");
        EXPECT_EQ(PeakAfter(0.01f), 0);
    }
    EXPECT_EQ(std::exchange(errors, {}).size(), 4u);
}

// Audio devices that write their sound into a file. A device can only be opened if its file's folder exists.
struct SpeakersTest : SceneTest {
    SpeakersTest() {
        std::filesystem::remove_all(folder);
        SDL_setenv("SDL_AUDIODRIVER", "disk", 1);
        SDL_setenv("SDL_DISKAUDIODELAY", "1", 1);
        PlugIn("none/sound");
    }
    ~SpeakersTest() override { std::filesystem::remove_all(folder); }

    void PlugIn(const std::string& name) { SDL_setenv("SDL_DISKAUDIOFILE", (folder / name).c_str(), 1); }

    static void Tell(uint32_t what) {
        SDL_Event event{};
        event.type = what;
        for (event.adevice.which = 1; event.adevice.which < 16; ++event.adevice.which)
            SDL_PushEvent(&event);
    }

    static bool IsOpen() {
        for (SDL_AudioDeviceID id = 1; id < 16; ++id)
            if (SDL_GetAudioDeviceStatus(id) != SDL_AUDIO_STOPPED) return true;
        return false;
    }

    // Returns the loudest sample when the device has played for a while. On a busy machine, the device may be
    // silent at first. Rounds to 0.05, because samples get a little louder if SDL changes the sample rate.
    float LoudestOf(const std::string& name) {
        std::vector<float> samples(20'000);
        for (int i = 0; i < 2000; ++i, std::this_thread::sleep_for(std::chrono::milliseconds(5))) {
            std::ifstream file(folder / name);
            for (float loudest = 0; file.read(reinterpret_cast<char*>(samples.data()), 80'000);) {
                const bool hasBegun = loudest > 0;
                loudest = std::max(loudest, std::ranges::max(samples));
                if (hasBegun) return std::round(loudest * 20) / 20;
            }
        }
        return -1;
    }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("speakers" + std::to_string(getpid()));
};

TEST_F(SpeakersTest, FollowTheDevicesAsTheyComeAndGo) {
    const auto speakers = OpenSpeakers();
    SetDevice(speakers.get());
    auto bank = Bank::Load(TestBank());
    {
        SoundEngine engine;
        engine.PostEvent(1, 5, "tap");
        engine.RenderUpdate(0.2f);
        engine.RenderUpdate(0.2f);
        engine.PostEvent(2, 5, "music");
        engine.RenderUpdate(0.01f);

        std::filesystem::create_directories(folder);
        PlugIn("first");
        Tell(SDL_AUDIODEVICEADDED);
        engine.RenderUpdate(0.01f);
        EXPECT_EQ(LoudestOf("first"), 0.25f) << "only the music: the tap is long over";

        PlugIn("second");
        Tell(SDL_AUDIODEVICEREMOVED);
        engine.RenderUpdate(0.01f);
        EXPECT_EQ(LoudestOf("second"), 0.25f);

        PlugIn("none/sound");
        Tell(SDL_AUDIODEVICEREMOVED);
        engine.RenderUpdate(1);
        PlugIn("third");  // SDL reports no new device, as when a sound server was restarted
        engine.RenderUpdate(1.5f);
        EXPECT_EQ(LoudestOf("third"), 0.25f);
    }
    SetDevice(nullptr);
}

TEST_F(SpeakersTest, AreClosedWhileTheGameIsSuspendedAndOpenWhenItGoesOnOrRestarts) {
    std::filesystem::create_directories(folder);
    PlugIn("start");
    const auto speakers = OpenSpeakers();
    SetDevice(speakers.get());
    auto bank = Bank::Load(TestBank());
    std::optional<SoundEngine> engine(std::in_place);
    for (const std::string next : {"goes on", "restarts"}) {
        EXPECT_TRUE(IsOpen());
        engine->SetSuspended(true);
        engine->RenderUpdate(0.01f);
        EXPECT_FALSE(IsOpen());
        PlugIn(next);
        if (next == "restarts")
            engine.emplace();
        else
            engine->SetSuspended(false);
        engine->PostEvent(2, 5, "music");
        engine->RenderUpdate(0.01f);
        EXPECT_EQ(LoudestOf(next), 0.25f) << next;
    }
    engine.reset();
    SetDevice(nullptr);
    std::ifstream file(folder / "restarts");
    file.seekg(-4, std::ios::end);
    float last = 1;
    file.read(reinterpret_cast<char*>(&last), 4);
    EXPECT_EQ(last, 0) << "the music fades out";
}

}  // namespace
}  // namespace Engine::Audio
