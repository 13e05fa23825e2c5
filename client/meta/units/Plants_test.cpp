#include <fmt/format.h>

#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/economy/offers/OfferDataSource.h"
#include "client/meta/economy/offers/UpgradeOffers.h"
#include "client/meta/progression/features/FeatureUnlockDataSource.h"
#include "client/meta/units/info/StatValues.h"
#include "client/meta/units/info/UnitStatInfoFactory.h"
#include "client/meta/units/models/PlantComparer.h"
#include "client/meta/units/models/PlantModel.h"
#include "client/meta/units/plants/FixedPlantLevels.h"
#include "client/meta/units/Units_testing.h"
#include "client/meta/units/zombies/ZombieDataManager.h"
#include "client/meta/units/zombies/ZombieTeamController.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/Range.proto.h"
#include "combat/schemas/shared/ZombiePool.proto.h"
#include "shared/meta/FixedPlantLevels.proto.h"
#include "shared/meta/InventoryResource.proto.h"
#include "shared/meta/PlantDetailDefinition.proto.h"

namespace Tallow {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Units : UnitsTest {
    static std::string Tables(const std::map<std::string, std::string>& tables) {
        std::string text;
        for (const auto& [name, values] : tables)
            text += fmt::format(R"(CustomData {{ key: "{}" value {{ Values: [{}] }} }})", name, values);
        return text;
    }

    // An upgrade offer for plant 1.
    static std::string Upgrade(const char* type, int level, int seeds, int coins) {
        return fmt::format(
            R"(Offers {{ OfferAlias: "{}{}" OfferType: "plant_upgrade" Price {{ Type: ItemMeta Quantity: {} }}
                         Price {{ Type: CurrencyAlias Value: "Coins" Quantity: {} }} {} }})",
            type, level, seeds, coins,
            Attributes("Attributes", {{"clientVersionMin", ""},
                                      {"requiredPlantLevel", "1"},
                                      {"requiredTownLevel", "0"},
                                      {"level", std::to_string(level)},
                                      {"plantId", "1"},
                                      {"upgradeType", type},
                                      {"rarity", "Common"}}));
    }
};

TEST_F(Units, StatsFollowTheRuleOfTheirAlias) {
    AddPlant(1, "UnitProperties { Plant { CooldownInMs: 6000 } }" + Tables({{"Damage", "20, 23"},
                                                                            {"AttackSpeed", "1500"},
                                                                            {"Range", "125, 175"},
                                                                            {"Cooldown", "9000"},
                                                                            {"ArmingTime", "2000, 1500"},
                                                                            {"ChillSpeedReduction", "-40"},
                                                                            {"SplashDamagePercent", "-50"},
                                                                            {"PF_DamagePercent", "50, 100"},
                                                                            {"ReloadSpeed", "40"},
                                                                            {"TotalShots", "77"},
                                                                            {"SpecialValueMin", "2"},
                                                                            {"SpecialValueMax", "5"},
                                                                            {"Wit", "7"}}));
    Begin();
    Own({{1}});
    const std::tuple<const char*, int32_t, float> cases[] = {
        {"DPS", 1, 13.3f},          {"Range", 1, 1.2f}, {"Range", 2, 1.8f},
        {"Cooldown", 1, 6},         {"dAmAgE", 9, 23},  {"ChillSpeedReduction", 1, 40},
        {"SplashDamage", 2, 11.5f}, {"Wit", 1, 7},      {"Nothing", 1, 0},
        {"PF_Damage", 2, 40},        // calculated from the damage at the plant's own level
        {"DPSKernelCorn", 1, 1000},  // the reload time of 0.04 s must not be rounded to 0
    };
    for (const auto& [alias, level, value] : cases)
        EXPECT_FLOAT_EQ(GetNumberValueForLevel(alias, *Plant(1), level).Min, value) << alias;
    EXPECT_EQ(GetNumberValueForLevel("PigeonsSpawned", *Plant(1), 1).Max, 5);

    const auto row = [](const char* alias) {
        const UnitStatInfo stat = Get<UnitStatInfoFactory>().Create(alias, *Plant(1), 1);
        return stat.ValueDisplay + "|" + stat.ValueDeltaDisplay;
    };
    EXPECT_EQ(row("DPS"), "13.3|+2");
    EXPECT_EQ(row("ArmingTime"), "2\u00a0s|−0.5");
    EXPECT_EQ(row("Wit"), "7|");
    EXPECT_EQ(row("DPSKernelCorn"), "1K|+150");
}

TEST_F(Units, APlantKeepsInStepWithItemsOffersAndFeatures) {
    BeginWithPlants(2);
    const PlantInfo& plant = *Plant(1);
    EXPECT_EQ(plant.UnlockStatus(), UnlockStatus::Locked);
    EXPECT_FALSE(plant.BaseLevelInfo.IsAtMaxLevel);
    Get<OfferDataSource>().Update(
        Parse<OffersResponse>(Upgrade("Level", 2, 10, 100) + Upgrade("PlantFoodLevel", 2, 0, 50)).Offers());

    for (const auto& [seeds, coins, status] : {std::tuple{9, 100, PlantUpgradableStatus::NeedsSeeds},
                                               {10, 99, PlantUpgradableStatus::NeedsCoins},
                                               {10, 100, PlantUpgradableStatus::CanUpgrade}}) {
        Own({{1, 1, seeds, "Epic"}}, coins);
        const auto card = NewModel<PlantModel>("", &plant, false);
        EXPECT_EQ(card->TryGetModel<EnumModel<PlantUpgradableStatus>>("UpgradableStatus")->Get(), status);
    }
    EXPECT_EQ(plant.Rarity(), Rarity::Epic);
    EXPECT_EQ(plant.BaseLevelInfo.CostToLevelUp.size(), 1u);
    EXPECT_TRUE(plant.TacobilityLevelInfo.IsAtMaxLevel);
    EXPECT_FALSE(plant.PlantFoodLevelInfo.CanLevelUp);
    Get<FeatureUnlockDataSource>().ParseFeatureUnlockData(
        std::vector{static_cast<int32_t>(UnlockableFeature::PlantFood)});
    Settle(2);
    EXPECT_TRUE(plant.PlantFoodLevelInfo.CanLevelUp);
    Own({{1, 1, 10}}, 49);
    EXPECT_TRUE(plant.PlantFoodLevelInfo.IsNextLevelOnOffer && !plant.PlantFoodLevelInfo.CanLevelUp);

    Own({{1, 2, 0}}, 100);
    EXPECT_TRUE(plant.BaseLevelInfo.IsAtMaxLevel);
    const auto grown = NewModel<PlantModel>("", &plant, false);
    EXPECT_EQ(grown->TryGetModel<FloatModel>("UpgradeProgress")->AsFloat(), 1) << "its bar is full";
    EXPECT_EQ(PlantPowerUtils::CalculateTeamPower(Team({1, 2})), (160 + 100) / 2);

    auto& plants = Get<PlantDataManager>();
    EXPECT_EQ(plants.GetPlantInfoBySeedItemAlias("plant2_seed"), Plant(2));
    EXPECT_EQ(plants.GetPlantInfoBySeedItemAlias("plant2"), nullptr);
    EXPECT_EQ(plants.GetPlantInfoByPlantItemAlias("item1"), &plant);
    EXPECT_EQ(Plant(77), nullptr);
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("(77) not found")));
}

TEST_F(Units, APlantThatHasGrownHasThePriceOfItsNextLevelEvenIfNoBalanceHasChanged) {
    BeginWithPlants(1);
    Get<OfferDataSource>().Update(
        Parse<OffersResponse>(Upgrade("Level", 2, 0, 100) + Upgrade("Level", 3, 0, 200)).Offers());
    Own({{1, 1}});
    InventoryItem grown;
    *grown.MutableStatic() = Plant(1)->PlantItem().Static;
    *grown.MutableDynamic() = Plant(1)->PlantItem().Dynamic;
    grown.SetItemId("p1");
    grown.SetItemType("PLANT");
    grown.SetItemCount(1);
    for (Attribute& attribute : *grown.MutableDynamic())
        if (attribute.Key() == "level") attribute.SetValue("2");
    Get<InventoryDataSource>().Update(InventoryItemList(&grown, &grown + 1));
    Settle(2);
    EXPECT_EQ(Plant(1)->CurrentLevel(), 2);
    EXPECT_EQ(Plant(1)->BaseLevelInfo.CostToLevelUp.at(0).Balance, 200);
}

TEST_F(Units, CardsAreSortedByUseRarityCostAndName) {
    for (const auto& [id, cost] : {std::pair{1, 0}, {2, 0}, {3, 0}, {4, 100}, {5, 50}, {6, 50}})
        AddPlant(id, fmt::format("UnitProperties {{ Plant {{ SunCost: {} }} }}", cost));
    meta.MutablePlantDetailDatabase()->MutablePlantDetails()->at(0).MutableUnlockDefinition()->SetLevelId(9);
    meta.MutablePlantDetailDatabase()->MutablePlantDetails()->at(1).MutableUnlockDefinition()->SetLevelId(4);
    AddTexts({{"UNIT_NAME_PLANT6", "Aster"}});
    Begin();
    Own({{3, 1, 0, "Rare"}, {4}, {5}, {6}});

    const auto list = ListModelCollection::Create("");
    list->Add(NewModel<PlantModel>("", nullptr, false));
    for (const PlantInfo* plant : Get<PlantDataManager>().GetAllPlants())
        list->Add(NewModel<PlantModel>("", plant, false));
    const auto sorted = [&](PlantComparer::Order order) {
        list->Sort(PlantComparer(Texts(), order));
        std::string ids;
        for (int i = 0; i < list->Count(); ++i)
            ids += std::to_string(list->ItemAs<PlantModel>(i)->PlantId());
        return ids;
    };
    EXPECT_EQ(sorted(PlantComparer::kDefault), "6543210");

    using Helps = RequirementFulfillmentStatus;
    using Is = RequirementSuggestionStatus;
    const auto mark = [&](int index, Helps helps, Is is, int32_t priority) {
        list->ItemAs<PlantModel>(index)->SetRequirementStatuses({nullptr, helps, is, priority});
    };
    mark(0, Helps::DisqualifiesRequirement, Is::None, 0);
    mark(3, Helps::None, Is::Suggested, 2);
    mark(4, Helps::None, Is::Suggested, 1);
    mark(5, Helps::None, Is::Required, 9);
    EXPECT_EQ(sorted(PlantComparer::kByRequirements), "1235460");
}

TEST_F(Units, ACardIsEmptyUntilItGetsAPlant) {
    BeginWithPlants(1);
    Own({{1, 3}});
    const auto card = NewModel<PlantModel>("", nullptr, false);
    const auto level = [&] { return card->TryGetModel<IntModel>("CurrentLevel")->AsInt(); };
    EXPECT_EQ(card->TryGetModel<StringModel>("Description")->Value(), "");
    EXPECT_EQ(level(), 0);
    AddTexts({{"UNIT_DESCRIPTION_PLANT1", "Green"}});
    card->SetValue(Plant(1));
    EXPECT_EQ(card->TryGetModel<StringModel>("Description")->Value(), "Green");
    EXPECT_EQ(level(), 3);
    EXPECT_GT(NewModel<PlantModel>("", nullptr, false)->GetAllModels(true).size(), 40u);
}

TEST_F(Units, FixedLevelsOverrideThePlayersLevels) {
    using namespace FixedPlantLevelUtils;
    BeginWithPlants(2);
    Own({{1, 3}, {2, 3}});
    const std::array records = {
        Parse<PlantLevelOverride>("OverridePlantLevel: true PlantLevel: 5 PlantFoodLevel: 9"),
        Parse<PlantLevelOverride>("PlantId: 2 OverridePlantFoodLevel: true PlantFoodLevel: 4")};
    const FixedPlantLevelSet levels = ConsolidateFixedPlantLevels(
        std::array{CreateFixedPlantLevelSet(records), FixedPlantLevelSet{{{2, 7}}}});
    EXPECT_THAT(levels.FixedPlantLevels, ElementsAre(FixedPlantLevel{0, 5}, FixedPlantLevel{2, 7, 0, 4}));

    const auto card = NewModel<PlantModel>("", Plant(1), false);
    TrySetLevelOverrides(levels, *card);
    EXPECT_EQ(card->TryGetModel<IntModel>("CurrentLevel")->AsInt(), 5);
    EXPECT_FALSE(card->TryGetModel<BoolModel>("OverridePlantFoodLevel")->AsBool());
    auto unit = Parse<UnitInstance>("UnitId: 2 Level: 3 PromotionLevel: 2");
    TrySetLevelOverrides(levels, unit);
    EXPECT_EQ(std::tuple(unit.Level(), unit.PromotionLevel(), unit.PlantFoodLevel()), std::tuple(7, 2, 4));
}

TEST_F(Units, SleepwalkersAreListedNewFirstThenByTheirTypeAndScore) {
    for (const auto& [id, score] : {std::pair{1, 10}, {2, 30}, {3, 5}, {4, 20}})
        AddZombie(id, fmt::format("UnitProperties {{ Zombie {{ Score: {} }} }}", score));
    Begin();
    auto& zombies = Get<ZombieDataManager>();
    zombies.GetZombieInfoById(3)->IsNewToPlayer = true;
    ZombieTeamController controller;
    const auto list = controller.CreateTeamModel("Team", zombies.GetAllZombies(), 4);
    const auto shown = [&] {
        std::string text;
        for (int i = 0; i < list->Count(); ++i)
            text += fmt::format("{}@{} ", list->ItemAs<ZombieModel>(i)->UnitId(),
                                list->ItemAs<ZombieModel>(i)->CurrentLevel());
        return text;
    };
    EXPECT_EQ(shown(), "3@4 2@4 4@4 1@4 ");
    zombies.GetZombieInfoById(3)->IsNewToPlayer = false;
    controller.UpdateZombies({zombies.GetZombieInfoById(3)});
    EXPECT_EQ(shown(), "2@4 4@4 1@4 3@1 ");

    ZombieInfo& first = zombies.GetZombieInfoByIdSafeDefault(99);
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("(99) not found")));
    AddTexts({{"ZOMBIE_POOLS_ALSO_APPEARS_IN", "Also: "}, {"ZOMBIE_POOL_B", "Bee"}});
    const std::array pools = {Parse<ZombiePoolDefinition>(R"(Alias: "a")"),
                              Parse<ZombiePoolDefinition>(R"(Alias: "b")"),
                              Parse<ZombiePoolDefinition>(R"(Alias: "c")")};
    for (const ZombiePoolDefinition& pool : pools)
        first.AddPool(pool);
    EXPECT_EQ(first.UnitId(), 1);
    EXPECT_EQ(first.GetLocalizedAdditionalPools(), "Also: Bee, ZOMBIE_POOL_C");
}

}  // namespace

}  // namespace Tallow
