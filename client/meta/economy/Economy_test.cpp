#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/timers/IBattleState.h"
#include "client/foundation/timers/TimerManager.h"
#include "client/Lives.proto.h"
#include "client/meta/economy/EconomyModule.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/network/calls/PlayerStanding.h"
#include "client/persistence/files/Persister.h"
#include "client/persistence/records/Records_testing.h"
#include "client/PlayerInventory.proto.h"
#include "playerInventory/schemas/shared/LivesConfig.proto.h"
#include "playerInventory/schemas/shared/NewPlayerConfig.proto.h"

namespace Tallow {
namespace {

constexpr int64_t kStart = 1'700'000'000;
constexpr int32_t kBoost = 7;
const ResourceChangeContext kCheat{BackendResourceChangeType::Cheat, BackendResourceChangeSource::Cheat};

// Stands in for the clock, the battle and the analytics.
struct Surroundings final : Larkhill::Object,
                            IServerClock,
                            ICombatPresence,
                            IBattleState,
                            ICoinChangeObserver {
    DateTime Now() const override { return TimeConversion::FromTimestampToDateTime(now); }
    DateTime ServerTimeAtLastServerCall() const override { return Now(); }
    void SetServerTimeAtLastServerCall(DateTime) override {}
    int64_t ToTimestampSeconds() const override { return now; }
    bool IsInAnyCombat() const override { return isInBattle; }
    bool IsInBattle() const override { return isInBattle; }
    void OnCoinsChanged(int64_t, int64_t, const ResourceChangeContext& context) override {
        changes.push_back(context);
    }
    void OnUpdated() { ++updates; }

    int64_t now = kStart;
    bool isInBattle = false;
    std::vector<ResourceChangeContext> changes;
    int updates = 0;
};

struct Economy : RecordsTest {
    ~Economy() override { Stop(); }

    // Starts the game. A second call restarts it with the same records.
    void Begin(int32_t maximum = 5, int32_t period = 1800) {
        Start([&](Larkhill::TestModule& module) {
            module.Install<EconomyModule>();
            module.BindConcreteType<GameDataModelProvider>().AndShareBindingWith<INewPlayerValues>();
            module.BindInterfaceToInstance<IServerClock>(world)
                .AndShareBindingWith<ITimeProvider>()
                .AndShareBindingWith<ICombatPresence>()
                .AndShareBindingWith<IBattleState>()
                .AndShareBindingWith<ICoinChangeObserver>();
        });
        auto lives = std::make_shared<grovenova::LivesConfig>();
        lives->SetMaximumAvailable(maximum);
        lives->SetNewPlayerStartingCount(5);
        lives->SetTimeToRestoreLifeInSeconds(period);
        auto newPlayer = std::make_shared<grovenova::NewPlayerConfig>();
        newPlayer->SetCoins(100);
        GameDataModel model;
        model.LivesConfig = lives;
        model.NewPlayerConfig = newPlayer;
        Get<GameDataModelProvider>().Publish(model);
        Inventory().Initialize({});
        Hearts().Initialize({});
        Subscribe<&Surroundings::OnUpdated>(Inventory().InventoryUpdated, &world);
    }

    static IPlayerInventoryDataManager& Inventory() { return Get<IPlayerInventoryDataManager>(); }
    static IPlayerLivesDataManager& Hearts() { return Get<IPlayerLivesDataManager>(); }
    static int64_t NextRestore() { return TimeConversion::FromDateTimeToTimestamp(Hearts().NextRestore()); }
    template <class Record>
    static Record Stored() {
        return Get<IdentityBasedPersister<Record>>().LoadOrCreate();
    }

    Surroundings world;
};

TEST_F(Economy, ADeductionBelowZeroChangesNothing) {
    Begin();
    Inventory().DeductCoins(101, kCheat);
    Inventory().PurchaseBoost(kBoost, 3, 101);
    EXPECT_FALSE(Inventory().TryConsumeBoost(kBoost, 1));
    EXPECT_EQ(Inventory().Coins(), 100);
    EXPECT_EQ(Inventory().BoostsOnHand(kBoost), 0);
    EXPECT_EQ(world.updates, 0);
    EXPECT_TRUE(world.changes.empty());
}

TEST_F(Economy, APurchaseIsOneWriteOfCoinsAndBoosts) {
    Begin();
    world.isInBattle = true;
    Inventory().PurchaseBoost(kBoost, 2, 100);
    EXPECT_EQ(world.updates, 1);
    ASSERT_EQ(world.changes.size(), 1u);
    EXPECT_EQ(world.changes[0].ExchangeFor, "2 BoostWithId:7");
    EXPECT_EQ(world.changes[0].ChangeSource, BackendResourceChangeSource::InCombatBoostPurchase);

    Begin();
    EXPECT_EQ(Inventory().Coins(), 0);
    EXPECT_EQ(Inventory().BoostsOnHand(kBoost), 2);
}

TEST_F(Economy, ABoostThatRanOutIsListedButNotStored) {
    Begin();
    Inventory().AddBoost(kBoost, 2);
    EXPECT_TRUE(Inventory().TryConsumeBoost(kBoost, 1));
    Inventory().AddBoost(kBoost, -5);
    EXPECT_EQ(world.updates, 3) << "the screens are told of each";
    ASSERT_EQ(Inventory().BoostsOnHand().size(), 1u);
    EXPECT_EQ(Inventory().BoostsOnHand()[0].Quantity, 0);
    EXPECT_TRUE(Stored<PlayerInventory>().Boosts().empty());
}

TEST_F(Economy, CoinsAndBoostsUsedInABattleComeBackUnlessTheBattleEnds) {
    Begin();
    Inventory().AddBoost(kBoost, 2);
    const auto take = [&] {
        EXPECT_TRUE(Inventory().TryConsumeBoost(kBoost, 1) && Inventory().TryConsumeBoost(kBoost, 1));
        Inventory().DeductCoins(
            60, {BackendResourceChangeType::Spend, BackendResourceChangeSource::LossAversion});
        Inventory().DeductCoins(10, kCheat);
    };
    take();
    // The next start gives back the coins and boosts that the interrupted battle has used, and reports the coins.
    for (const size_t reports : {1, 0}) {
        world.changes.clear();
        Begin();
        EXPECT_EQ(world.changes.size(), reports);
        EXPECT_EQ(Inventory().Coins(), 90);
        EXPECT_EQ(Inventory().BoostsOnHand(kBoost), 2);
    }
    take();
    // When the game is closed, it calls EndBattle.
    Get<IFrameEventNotifierSystem>().OnApplicationExit();
    Begin();
    EXPECT_EQ(Inventory().Coins(), 20);
    EXPECT_EQ(Inventory().BoostsOnHand(kBoost), 0);
}

TEST_F(Economy, DamagedRecordsGiveWhatANewPlayerHas) {
    Begin();
    Inventory().AddCoins(5, kCheat);
    Hearts().ConsumeOneLife();
    for (const char* damaged : {"\xff\xff\xff garbled", ""}) {
        for (const char* record : {"/inventory", "/lives"})
            PlayerFiles::Write(playerFolder + record, damaged);
        Begin();
        EXPECT_EQ(Inventory().Coins(), 100);
        EXPECT_EQ(Hearts().AvailableLives(), 5);
        EXPECT_EQ(std::exchange(errors, {}).size(), 2u);
    }
}

TEST_F(Economy, APlayerWithoutCoinsStillHasNoneAfterARestart) {
    Begin();
    Inventory().DeductCoins(100, kCheat);
    Begin();
    EXPECT_EQ(Inventory().Coins(), 0);
}

TEST_F(Economy, ThePlayerCanEarnMoreWhateverAmountIsStored) {
    for (const auto& [stored, afterEarning] :
         {std::pair<int64_t, int64_t>{-500, 5}, {INT64_MAX, INT64_MAX}}) {
        Begin();
        PlayerInventory record;
        record.SetCoins(stored);
        IntIdItemCount& boost = *record.MutableBoosts()->Add();
        boost.SetId(kBoost);
        boost.SetQuantity(stored);
        Get<IdentityBasedPersister<PlayerInventory>>().Write(record);

        Begin();
        Inventory().AddCoins(5, kCheat);
        Inventory().AddBoost(kBoost, 5);
        EXPECT_EQ(Inventory().Coins(), afterEarning);
        EXPECT_EQ(Inventory().BoostsOnHand(kBoost), afterEarning);
    }
}

TEST_F(Economy, LivesComeBackWhileTheGameIsClosed) {
    using enum LivesStatus;
    const struct {
        int64_t later;
        int32_t maximum, period, lives;
        int64_t next;
        LivesStatus status;
    } cases[] = {
        {1799, 5, 1800, 3, kStart + 1800, Earning},
        {2000, 5, 1800, 4, kStart + 3600, Earning},
        {86'400, 5, 1800, 5, 0, Full},
        {-1800, 5, 1800, 3, kStart + 1800, Earning},  // the clock was set back by a period or less
        // The clock was set back by more than a period, so the period starts again.
        {-1801, 5, 1800, 3, kStart - 1801 + 1800, Earning},
        {9000, 2, 1800, 3, 0, Earning},  // the lowered maximum takes no lives away
        {9000, 5, 0, 3, 0, Earning},
        {-9000, 5, -60, 3, 0, Earning},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        world.now = kStart;
        Begin();
        Hearts().RefillLives();
        Hearts().ConsumeOneLife();
        world.now += 600;  // the second loss must not restart the period
        Hearts().ConsumeOneLife();

        world.now = kStart + each.later;
        Begin(each.maximum, each.period);
        EXPECT_EQ(Hearts().AvailableLives(), each.lives);
        EXPECT_EQ(NextRestore(), each.next);
        EXPECT_EQ(Hearts().Status(), each.status);
    }
}

TEST_F(Economy, AClockThatIsSetBackDoesNotDelayTheNextLife) {
    Begin();
    Hearts().ConsumeOneLife();
    Get<TimerManager>().Initialize({});
    Get<IFrameEventNotifierSystem>().OnUpdated();
    world.now -= 30 * 86'400;
    Get<IFrameEventNotifierSystem>().OnUpdated();
    EXPECT_EQ(NextRestore(), world.now + 1800);
}

TEST_F(Economy, ALostBattleDoesNotDelayTheNextLife) {
    Begin();
    Hearts().ConsumeOneLife();
    Get<TimerManager>().Initialize({});
    world.isInBattle = true;
    Get<IFrameEventNotifierSystem>().OnUpdated();
    world.now += 2000;
    Get<IFrameEventNotifierSystem>().OnUpdated();
    Hearts().ConsumeOneLife();
    EXPECT_EQ(Hearts().AvailableLives(), 4);
    EXPECT_EQ(NextRestore(), kStart + 3600);
}

TEST_F(Economy, TheLastLifeIsLostOnceAndARefillIsStoredBeforeItIsPaid) {
    Begin();
    for (int loss = 0; loss < 6; ++loss)
        Hearts().ConsumeOneLife();
    EXPECT_EQ(Hearts().AvailableLives(), 0);
    EXPECT_EQ(std::exchange(errors, {}).size(), 1u);

    Subscribe<&Surroundings::OnUpdated>(Hearts().LivesUpdated, &world);
    std::pair<int, int> atPayment;
    Hearts().RefillLives([&] { atPayment = {Stored<Lives>().Available(), world.updates}; });
    EXPECT_EQ(atPayment, std::pair(5, 0));
    EXPECT_EQ(world.updates, 1);
}

}  // namespace
}  // namespace Tallow
