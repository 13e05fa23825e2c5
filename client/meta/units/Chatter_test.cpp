#include "client/combat/definition/EndCombatConfig.h"
#include "client/meta/store/api/StoreApi.h"
#include "client/meta/units/chatter/PlantChatterSelector.h"
#include "client/meta/units/chatter/PointOfLossTipSelector.h"
#include "client/meta/units/Units_testing.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "shared/meta/PlantDetailDefinition.proto.h"
#include "shared/meta/ZombieDetailDefinition.proto.h"

namespace Tallow {

namespace {

template <class Message>
struct DrawBags : testing::Test {};
using DrawnMessages = testing::Types<PlantChatterMessageDefinition, PointOfLossTipDefinition>;
TYPED_TEST_SUITE(DrawBags, DrawnMessages);

TYPED_TEST(DrawBags, GiveTheFirstMessageOneRollMoreThanItsWeight) {
    TypeParam line, weightless;
    line.SetId(1);
    line.SetWeight(10);
    WeightedDrawBag<TypeParam> bag;
    bag.Reset(90);
    for (const TypeParam* message : {&weightless, &line, &line})
        bag.Add(*message);
    EXPECT_EQ(bag.TotalWeight(), 100);
    for (int32_t roll = 0; roll < 100; ++roll)
        EXPECT_EQ(bag.Draw(roll), roll <= 10 ? &line : nullptr) << roll;
}

// Stands in for the device, which stores the recent accomplishments.
struct DeedsOnDevice {
    struct : PlayerDataManager {
        int32_t GetDeviceInt(const std::string&) const override { return value; }
        void SetDeviceInt(const std::string&, int32_t newValue) override { value = newValue; }
        int32_t value = 0;
    } device;
    StoreApi storeApi;
};

struct Chatter : DeedsOnDevice, UnitsTest {
    Chatter()
        : UnitsTest([this](Larkhill::TestModule& module) {
              module.BindInterfaceToInstance<IPlayerDataManager>(device);
              module.BindInterfaceToInstance<StoreApi>(storeApi);
          }) {}
};

TEST_F(Chatter, AMessageNeedsItsPlantItsPlayerLevelAndItsAccomplishment) {
    *meta.MutablePlantChatterConfiguration() = Parse<PlantChatterConfiguration>(R"(
        ShowNoChatterWeight: 1000000000
        PlantChatterMessages { Id: 1 PlantId: 1 Weight: 5 MinimumPlayerLevel: 1 MaximumPlayerLevel: 9 }
        PlantChatterMessages { Id: 2 PlantId: 1 Weight: 5 }
        PlantChatterMessages { Id: 3 PlantId: 2 Weight: 5 RecentAccomplishment: RECENT_ACCOMPLISHMENT_TYPE_PLANT_LEVEL
                               SpecificRecentAccomplishmentValue: 2 })");
    auto& selector = Get<PlantChatterSelector>();
    EXPECT_EQ(selector.SelectPlantChatter({1}), nullptr);
    selector.SetNextSelectedMessage(selector.GetPotentialMessages({1}).at(0));
    EXPECT_EQ(selector.SelectPlantChatter({})->Id(), 1);
    selector.IsAlwaysSelectingMessage = true;
    EXPECT_EQ(selector.GetValidMessages({1}).size(), 1u);
    EXPECT_EQ(selector.SelectPlantChatter({1})->Id(), 2);
    EXPECT_EQ(selector.SelectPlantChatter({2}), nullptr);
    device.value = 2;
    selector.MarkChatterAsSelected(selector.SelectPlantChatter({2}));
    EXPECT_EQ(device.value, 0);
}

TEST_F(Chatter, TipsComeFromTheUnitsOfTheBattle) {
    AddPlant(1);
    AddZombie(2);
    meta.MutablePlantDetailDatabase()->MutablePlantDetails()->at(0).MutablePointOfLossTipIds()->Add(11);
    meta.MutableZombieDetailDatabase()->MutableZombieDetails()->at(0).MutablePointOfLossTipIds()->Add(12);
    *meta.MutablePointOfLossTipsConfiguration() = Parse<PointOfLossTipsConfiguration>(R"(
        ShowNoTipWeight: 1000000000
        GenericTips { Id: 10 Weight: 1 MinimumPlayerLevel: 3 MaximumPlayerLevel: 3 }
        UnitSpecificTips { Id: 11 Weight: 1 }
        UnitSpecificTips { Id: 12 Weight: 1 UnitConstraints { UnitId: 5 IsInStage: false } })");
    Begin();
    auto& selector = Get<PointOfLossTipSelector>();
    selector.ToggleAlwaysShowTip();

    using Ids = std::set<int32_t>;
    const std::tuple<int32_t, Ids, Ids, Ids, int32_t> cases[] = {{0, {}, {}, {}, 0},
                                                                 {3, {1}, {}, {}, 10},
                                                                 {0, {1, 99}, {}, {}, 11},
                                                                 {0, {}, {2}, {}, 12},
                                                                 {0, {}, {2}, {5}, 0}};
    for (const auto& [level, plants, zombies, all, expected] : cases) {
        EndCombatConfig battle;
        battle.TownLevel = level;
        battle.AllPlantsInGame = plants;
        battle.SpawnedZombies = zombies;
        battle.AllUnitsInGame = all;
        const auto* tip = selector.SelectTip(battle);
        EXPECT_EQ(tip ? tip->Id() : 0, expected);
    }
}

}  // namespace

}  // namespace Tallow
