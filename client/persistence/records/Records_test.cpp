/*
 * Tests the records together with their services, persisters and files. The fixture starts a
 * client and loads its caches, and Restart does so again over the same stored data, which shows
 * what outlives a client. Most tests change values through a service, run frames or restart, and
 * then look at what was stored. Services are fetched anew with Get after a restart.
 */
#include "client/DeviceTags.proto.h"
#include "client/foundation/util/StackTrace.h"
#include "client/KestrelTags.proto.h"
#include "client/Lives.proto.h"
#include "client/persistence/records/DeviceTagsCache.h"
#include "client/persistence/records/DeviceTagsExtension.h"
#include "client/persistence/records/FakeServerState.h"
#include "client/persistence/records/INewPlayerValues.h"
#include "client/persistence/records/LocalAccountSettings.h"
#include "client/persistence/records/LocalPersistenceReset.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "client/persistence/records/Records_testing.h"
#include "client/persistence/records/WinStreakDataManager.h"
#include "client/PlayerInventory.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "engine/platform/Input.h"
#include "playerInventory/schemas/shared/LivesConfig.proto.h"
#include "playerInventory/schemas/shared/NewPlayerConfig.proto.h"

namespace Tallow {
namespace {

class Records : public RecordsTest {
  protected:
    Records() { Restart(); }

    // Loads the caches by hand, since a service such as IPlayerDataManager may be used only
    // afterwards. The two tests that call Start themselves leave the new client without this step.
    void Restart() {
        Start();
        Get<DeviceTagsCache>().Initialize({});
        Get<FakeServerInitialization>().Initialize({});
        Get<LocalAccountSettingsInitialization>().Initialize({});
    }

    static IPlayerDataManager& Data() { return Get<IPlayerDataManager>(); }
    // Goes to the persister and past the DeviceTagsCache, so a change that is still waiting in the
    // cache does not show up.
    static DeviceTags Stored() { return Get<GenericProtobufPersister<DeviceTags>>().LoadOrCreate(); }

    // `count` must not be negative, because the loop ends only when it reaches 0.
    static void Frames(int count) {
        while (count--)
            Engine::Step(0.03f);
    }

    // Makes the smallest state that SaveBattleState accepts under a useful key: BattleData with
    // nothing but an id.
    static GameInitState Battle(const std::string& id) {
        GameInitState state;
        state.MutableBattleData()->SetBattleId(id);
        return state;
    }
};

TEST_F(Records, ANewPlayerGetsTheDefaults) {
    struct Values final : Larkhill::Object, INewPlayerValues {
        const grovenova::NewPlayerConfig& GetNewPlayerConfig() const override { return player; }
        const grovenova::LivesConfig& GetLivesConfig() const override { return lives; }
        grovenova::NewPlayerConfig player;
        grovenova::LivesConfig lives;
    } values;
    values.lives.SetNewPlayerStartingCount(4);
    values.player.SetCoins(300);
    grovenova::BoostCount& boost = *values.player.MutableInitialBoostsBalances()->Add();
    boost.SetBoostId(12);
    boost.SetCount(2);
    // Binds the values in place of any others, so the numbers expected below can come only from
    // this config.
    Start([&](Larkhill::TestModule& module) { module.BindInterfaceToInstance<INewPlayerValues>(values); });

    EXPECT_EQ(Get<IdentityBasedPersister<Lives>>().LoadOrCreate().Available(), 4);
    EXPECT_EQ(Get<IdentityBasedPersister<PlayerInventory>>().LoadOrCreate().ShortDebugString(),
              "Coins: 300 Boosts { Id: 12 Quantity: 2 }");
    // The text lists only fields that are set, so it also proves that AgeCompliance is present
    // although it is empty.
    EXPECT_EQ(Get<GenericProtobufPersister<KestrelTags>>().LoadOrCreate().ShortDebugString(),
              "AgeCompliance { } LocalNotificationsEnabled: true");
    EXPECT_EQ(Get<GenericProtobufPersister<KestrelTags>>().FullPath(), recordsFolder + "/device.local");
    EXPECT_EQ(Get<GenericProtobufPersister<DeviceTags>>().FullPath(), playerFolder + "/device.local");
}

TEST_F(Records, DeviceValuesAreWrittenInTheSixteenthFrameAfterTheLastChange) {
    // Returns the given default without storing it, so even 20 frames later there is no file.
    EXPECT_TRUE(Data().GetDeviceBool("Turbo", true));
    Frames(20);
    EXPECT_FALSE(PlayerFiles::Exists(playerFolder + "/device.local"));

    Data().SetDeviceBool("Turbo", false);
    // These 10 frames and the 15 after the second change make 25 without a write, which shows that
    // the second change restarted the count. The single frame further down is the sixteenth after
    // it.
    Frames(10);
    Data().SetDeviceInt("Floor", -3);
    Frames(15);
    EXPECT_FALSE(PlayerFiles::Exists(playerFolder + "/device.local"));
    Frames(1);
    EXPECT_EQ(DeviceTagsExtension::SafeToString(Stored()),
              "DeviceTags: {\n\tTurbo: False\n\tFloor: -3\n{ }\n}");
}

TEST_F(Records, DeviceValuesAreWrittenWhenThereMayBeNoMoreFrames) {
    using Kind = Engine::InputEvent::Kind;
    uint64_t value = 0;
    for (const Kind kind : {Kind::Paused, Kind::Quit}) {
        // Each pass stores a new number, so that the value found in the file can't be left over
        // from the pass before.
        Data().SetDeviceTimestamp("Seen", ++value);
        Engine::Input::Post({kind});
        // One frame is far too few for the delayed write, so the write must come from the event.
        Frames(1);
        EXPECT_THAT(PlayerFiles::Unsaved(playerFolder), testing::IsEmpty());
        EXPECT_EQ(Stored().NamedValues().Timestamps().at("Seen"), value);
        Engine::Input::Post({Kind::Resumed});
        Frames(1);
    }
    // The byte FF never occurs in valid UTF-8, and it comes back as the replacement character
    // U+FFFD. No frame runs before the restart, so this also shows that a restart writes pending
    // changes.
    Get<DeviceTagsCache>().AddCachedCompletedTutorial("first\xFF");
    Restart();
    EXPECT_EQ(Data().GetDeviceTimestamp("Seen"), 2u);
    EXPECT_THAT(Get<DeviceTagsCache>().GetCachedCompletedTutorials(), testing::ElementsAre("first\uFFFD"));
}

TEST_F(Records, SavedBattlesAreKeptByIdForEachPlayer) {
    // Saves "a" twice to show that the second save replaces the first, and mixes the order to show
    // that the result is sorted.
    for (const char* id : {"c", "a", "d", "b", "a"})
        Data().SaveBattleState(Battle(id));
    Data().RemoveBattleState("d");
    EXPECT_THROW(Data().SaveBattleState({}), Larkhill::Exception);
    Restart();
    // Compares pointers, not contents: both methods must lead to the same objects inside the
    // record.
    EXPECT_THAT(Data().GetSavedBattles(),
                testing::ElementsAre(Data().GetBattleState("a"), Data().GetBattleState("b"),
                                     Data().GetBattleState("c")));
    EXPECT_EQ(Data().GetBattleState("d"), nullptr);

    // Another persona has its own record, so the battles saved above must not appear for it.
    identity.personaId = "8";
    Restart();
    EXPECT_THAT(Data().GetSavedBattles(), testing::IsEmpty());
}

TEST_F(Records, TheAgreementIsAskedForAgainWhenItsVersionChanges) {
    EXPECT_FALSE(Get<LocalAccountSettingsDboCache>().HasAcceptedCurrentVersion());
    Overrides().Ints.SetValue(NamedInts::UserAgreementVersion, 2);
    Get<LocalAccountSettingsDboCache>().AcceptUserAgreement();
    Get<LocalAccountSettingsPersister>().WriteAllCacheData();
    Restart();
    // The agreement was accepted at version 2, so only 2 matches. Version 1 counts as not accepted
    // too: the versions must be equal, and a newer acceptance does not cover an older version.
    for (const int version : {1, 2, 3}) {
        Overrides().Ints.SetValue(NamedInts::UserAgreementVersion, version);
        EXPECT_EQ(Get<LocalAccountSettingsDboCache>().HasAcceptedCurrentVersion(), version == 2);
    }
}

TEST_F(Records, ChangesThroughTheFakeServersCachesAreWrittenTogether) {
    for (const char* id : {"1_100", "2_100"}) {
        Get<ServerEventDboCache>().CreateEvent(id, 1, 200);
        Get<ServerEventDboCache>().GetEventState(id)->SetProgress(7);
        RewardMomentNova reward;
        reward.SetId(id);
        Get<ServerRewardDboCache>().AddRewardMoment(reward);
    }
    // Creating an event under a known id starts it afresh: the progress of 7 is gone, and the text
    // expected below for this event has only its new EventId and EndTimeStamp.
    Get<ServerEventDboCache>().CreateEvent("2_100", 2, 300);
    Get<ServerRewardDboCache>().RemoveRewardMoment("1_100");
    // One call stores the changes of both caches, the events and the rewards.
    Get<FakeServerPersister>().WriteAllCacheData();
    Restart();
    const std::vector<EventProgressServerState*> events = Get<ServerEventDboCache>().GetAllEvents();
    ASSERT_EQ(events.size(), 2u);
    EXPECT_EQ(events[0]->Progress(), 7);
    EXPECT_EQ(events[1]->ShortDebugString(), "EventId: 2 EndTimeStamp: 300");
    EXPECT_THAT(Get<ServerRewardDboCache>().GetAllUnclaimedRewards(),
                testing::ElementsAre(Get<ServerRewardDboCache>().FindRewardMoment("2_100")));
}

TEST_F(Records, ALossEndsTheWinStreak) {
    for (const bool isWon : {true, true, false, true}) {
        // Fetched in each pass because the restart creates the service again. Its counts must then
        // come from the preferences, as it has no other source.
        IWinStreakDataManager& streak = Get<IWinStreakDataManager>();
        isWon ? streak.RecordWin() : streak.RecordLoss();
        Restart();
    }
    // The streak runs 1, 2, 0, 1, while the totals go on counting over the loss: 3 wins and 1
    // loss.
    const IWinStreakDataManager& streak = Get<IWinStreakDataManager>();
    EXPECT_EQ(std::tuple(streak.WinStreak(), streak.Wins(), streak.Losses()), std::tuple(1, 3, 1));
}

TEST_F(Records, AreWipedOnceIfTheyAreOlderThanAMinimumThatThisClientReaches) {
    // The rows build on each other. The first "1.0" wipes, and the same minimum in the next row
    // does not, because that wipe was recorded. Setting the record back to "0.9" makes "1.0" wipe
    // again, whereas a recorded "1.0" prevents it.
    const struct {
        const char* minimum;
        bool isWiped;
        // If set, stored as the version of the last wipe before this start.
        const char* lastWipe = nullptr;
    } starts[] = {{"15.0", false},   {"15.0", false},      {" ", false},
                  {"one", false},    {"1.0", true},        {"1.0", false},
                  {"1.0.15", false}, {"1.0", true, "0.9"}, {"1.0", false, "1.0"}};
    for (const auto& [minimum, isWiped, lastWipe] : starts) {
        // Puts a file and a preference in place for every row, since an earlier row may have wiped
        // them.
        PlayerFiles::Write(playerFolder + "/lives", "");
        Preferences::SetInt("Wins", 1);
        Start();
        if (lastWipe != nullptr)
            Get<LocalPersistenceVersionHelper>().WriteLocallyPersistedVersion(ClientVersionInfo(lastWipe));
        // Has to come after Start, which sets up the client whose layer is changed, and before
        // Initialize, which acts on the minimum.
        Overrides().Strings.SetValue(NamedStrings::MinimumLocalPersistenceVersion, minimum);
        Get<LocalPersistenceResetOnBoot>().Initialize({});
        PlayerFiles::Flush();
        EXPECT_EQ(PlayerFiles::Exists(playerFolder + "/lives"), !isWiped) << minimum;
        EXPECT_EQ(Preferences::Has("Wins"), !isWiped) << minimum;
    }
    // Only the row "one" may log an error; the blank minimum is passed over silently. The exchange
    // also leaves `errors` empty.
    EXPECT_THAT(std::exchange(errors, {}),
                testing::ElementsAre(testing::StartsWith("Failed to parse version info one. ")));
}

}  // namespace
}  // namespace Tallow
