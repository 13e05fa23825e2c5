#include "client/content/audio/GameSoundManager.h"

#include "client/content/audio/AudioModule.h"
#include "client/content/audio/AuthoringTables.h"
#include "client/content/audio/GameSoundSettingsDataPersister.h"
#include "client/content/gameassets/Assets_testing.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "engine/audio/Bank.h"
#include "engine/audio/Recording_testing.h"
#include "engine/audio/Stream.h"
#include "engine/content/Installation.h"
#include "engine/fields/Template.h"

namespace Tallow {
namespace {

using testing::ElementsAre, testing::HasSubstr;

struct GameSoundManagerTest : AssetsTest {
    GameSoundManagerTest() { Reboot(); }
    ~GameSoundManagerTest() override { Stop(); }

    void Reboot() {
        Start([](Larkhill::TestModule& module) { module.Install<AudioModule>(); });
        Initialize<AudioInitialization>();
        Settle();
    }
    float PeakOf(const char* sound) {
        Sound().PlayTallowAudioEvent(AudioId(sound));
        Settle(15);
        return device.TakePeak();
    }
    static GameSoundManager& Sound() { return Get<GameSoundManager>(); }
    static UserAudioSettings Stored() { return Get<GameSoundSettingsDataPersister>().LoadOrCreate(); }

    Engine::Audio::RecordingDevice device;
};

TEST_F(GameSoundManagerTest, ATapIsHeardUnlessThePlayerHasMutedTheGame) {
    EXPECT_GT(PeakOf("ui_tap"), 0.2f);
    Sound().SetMuted(true);
    Reboot();
    EXPECT_EQ(PeakOf("ui_tap"), 0);
    Sound().SetMuted(false);
    Settle(1);
    EXPECT_GT(PeakOf("ui_tap"), 0.2f);
}

TEST_F(GameSoundManagerTest, MusicPlaysForAsLongAsItsBankIsHeld) {
    EXPECT_EQ(PeakOf("music_town"), 0);
    auto request = Get<IAssetManager>().GetAssets(AssetSet::TownAudio, {});
    Settle();
    EXPECT_GT(PeakOf("music_town"), 0.05f);
    EXPECT_THAT(device.events, ElementsAre("music_town (no bank)", "music_town"));
    EXPECT_FALSE(std::filesystem::is_empty(dataFolder.Path() + "/EngineCache/ExtractedAssets"));

    request.Collection().ReleaseAll();
    Settle();
    device.TakePeak();
    Settle();
    EXPECT_EQ(device.TakePeak(), 0);
}

TEST_F(GameSoundManagerTest, ABurstOfChangesIsWrittenOnceAndNeverLost) {
    for (float volume : {10, 20, 30}) {
        Sound().SetMusicVolume(volume);
        Settle(2);
        EXPECT_EQ(Stored().MusicVolume(), 100);
    }
    Settle(3);
    EXPECT_EQ(Stored().MusicVolume(), 30);

    Sound().SetSfxVolume(40);
    Get<IFrameEventNotifierSystem>().OnApplicationPaused(true);
    EXPECT_EQ(Stored().SFXVolume(), 40);
    Sound().SetSfxVolume(50);
    Get<IFrameEventNotifierSystem>().OnApplicationExit();
    EXPECT_EQ(Stored().SFXVolume(), 50);
}

TEST_F(GameSoundManagerTest, SoundsThatCannotBePlayedAreLogged) {
    Sound().PlayOptionalTallowAudioEvent(-1);
    Sound().SetSwitchByEngineId(0);
    Sound().SetStateByTallowAlias(UIAudioState::GroupEngineId, "no such state");
    Sound().PlayOptionalTallowAudioEvent(5);
    Sound().SetStateByTallowAlias(6, "None");
    Sound().KillSoundEngine();
    Sound().PlayTallowAudioEvent(AudioId("ui_tap"));
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("with id 5"), "Group not found: \"6\"",
                                                       "SoundEngine is not initialized"));
}

TEST_F(GameSoundManagerTest, TemplatesNameSoundsByName) {
    Engine::Assets::AddJson("test.Door",
                            R"({"components": [{"type": "PlaySoundOnEnable", "_tallowAudioEvent": "ui_tap"},
        {"type": "PlaySoundOnDisable", "_tallowAudioEvent": "ui_back", "_playOnce": true}]})");
    auto door = Engine::Instantiate(Engine::Assets::Load<Engine::Template>("test.Door")->Root());
    for (bool isActive : {false, true, false}) {
        Settle(1);
        door->SetActive(isActive);
    }
    EXPECT_THAT(device.events, ElementsAre("ui_tap", "ui_back", "ui_tap"));

    Engine::Assets::AddJson(
        "test.Mute", R"({"components": [{"type": "PlaySoundOnEnable", "_tallowAudioEvent": "ui_tpa"}]})");
    EXPECT_THROW(Engine::Assets::Load("test.Mute"), Engine::ContentError);
}

std::pair<std::vector<int16_t>, size_t> Decode(const Engine::Audio::Clip& clip) {
    if (!clip.frames.empty()) return {{clip.frames.begin(), clip.frames.end()}, 1};
    Engine::Audio::Stream stream(clip.media->bytes, /*loops=*/false);
    std::vector<int16_t> frames;
    for (auto next = stream.Next(); !next.empty(); next = stream.Next())
        frames.insert(frames.end(), next.begin(), next.end());
    return {frames, stream.Channels()};
}

TEST_F(GameSoundManagerTest, NoSoundOfTheGameClipsOrClicksAtItsEnds) {
    for (const auto& location : Engine::Content::CurrentCatalog().All()) {
        if (location->ending != ".bank") continue;
        const auto bank = Engine::Assets::Load<Engine::Audio::Bank>(location->address);
        for (const auto& event : bank->events) {
            for (const auto& clip : event.clips) {
                SCOPED_TRACE(location->address + ", event " + std::to_string(event.id));
                const auto [frames, channels] = Decode(clip);
                // The loops of our music last a multiple of 0.2 s. If the encoder added samples to a loop,
                // the music would stumble when it repeats.
                const size_t unit = clip.loops && clip.frames.empty() ? Engine::Audio::kSampleRate / 5 : 1;
                EXPECT_EQ(frames.size() / channels % unit, 0u);
                int loudest = 0, steepest = 0;
                for (size_t i = channels; i < frames.size(); ++i) {
                    loudest = std::max(loudest, std::abs(frames[i]));
                    steepest = std::max(steepest, std::abs(frames[i] - frames[i - channels]));
                }
                EXPECT_LT(loudest, INT16_MAX);
                if (clip.loops)
                    EXPECT_LE(std::abs(frames.front() - frames[frames.size() - channels]), steepest / 2);
                else
                    EXPECT_LT(std::abs(frames.front()) + std::abs(frames.back()), 100);
            }
        }
    }
}

using AuthoringTables = ClientTest;

TEST_F(AuthoringTables, FindAndMoveTheirEntries) {
    AuralEventData events{{{"ui", 1, {{"tap", 7}, {"back", 8}}}, {"Battle", 2, {{"bite", 7}}}}};
    EXPECT_EQ(events.GetAudioEvents().at(7).Name, "tap");
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("ID - 7, Name - bite")));
    events.MoveEventToNewGroup(2, 1, 8);
    events.SortGroupsAndEvents();
    EXPECT_EQ(events.GetEventId(2, 0), 8);
    EXPECT_EQ(events.GetEventId(3, 0), -1);
    EXPECT_THAT(events.GetGroupIds(), ElementsAre(2, 1));
    EXPECT_THAT(events.GetEventGroup(8).GetNames(), ElementsAre("back", "bite"));

    const AuralSwitchData switches{{{"music", 10, 1, {{"calm", 11}}}, {"music", 20, 2, {{"wild", 21}}}}};
    EXPECT_EQ(switches.GetMemberAuralId(&AuralSwitchData::Group::Name, "music", "wild"), 21u);
    EXPECT_EQ(switches.GetMemberAuralId(&AuralSwitchData::Group::EngineId, 1, "wild"), 0u);
    EXPECT_EQ(switches.GetMemberAlias(2, 0), "wild");
    EXPECT_EQ(switches.GetMemberAlias(3, 0), "");
}

}  // namespace
}  // namespace Tallow
