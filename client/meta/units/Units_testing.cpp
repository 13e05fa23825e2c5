#include "client/meta/units/Units_testing.h"

#include <fmt/format.h>

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/propagation/DataPropagationEventDispatcher.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/economy/offers/OfferDataManager.h"
#include "client/meta/economy/offers/OfferDataSource.h"
#include "client/meta/liveops/badges/BadgeInfoUtil.h"
#include "client/meta/progression/features/FeatureUnlockDataSource.h"
#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/meta/units/PlantStaticDataProvider.h"
#include "client/meta/units/UnitsModule.h"
#include "client/meta/units/zombies/ZombieDataManager.h"
#include "client/ui/database/UIDatabaseModule.h"
#include "shared/meta/CurrencyDefinition.proto.h"
#include "shared/meta/PlantAcquisitionProperties.proto.h"
#include "shared/meta/PlantAvailabilityProperties.proto.h"
#include "shared/meta/PlantDetailDefinition.proto.h"
#include "shared/meta/PlantStatDefinition.proto.h"
#include "shared/meta/ZombieDetailDefinition.proto.h"
#include "sim/database/Databases_testing.h"

namespace Tallow {

UnitsTest::UnitsTest(const Larkhill::TestModule::Configuration& configure)
    : KitTest([&](Larkhill::TestModule& module) {
          module.Install<UnitsModule>();
          module.Install<UIDatabaseModule>();
          module.BindInterfaceFromTo<IDataPropagationEventDispatcher, DataPropagationEventDispatcher>()
              .AndShareBindingWith<DataPropagationEventDispatcher>();
          module.BindConcreteType<GameDataModelProvider>();
          module.BindConcreteType<InventoryDataSource>();
          module.BindConcreteType<CurrencyDataSource>();
          module.BindConcreteType<CurrencyDataManager>();
          module.BindConcreteType<OfferDataSource>();
          module.BindConcreteType<OfferDataManager>();
          module.BindConcreteType<FeatureUnlockDataSource>();
          module.BindConcreteType<PlayerProgressionDataManager>();
          module.BindConcreteType<BadgeInfoUtil>();
          if (configure) configure(module);
      }) {
    *meta.MutablePlantStatDatabase() = MetaContent::Get().PlantStatDatabase();
    *meta.MutableCurrencyDatabase() = MetaContent::Get().CurrencyDatabase();
    _replacement.emplace(meta);
}

void UnitsTest::AddPlant(int32_t id, const std::string& more) {
    auto unit = Parse<UnitDefinition>(more);
    unit.SetId(id);
    unit.SetAlias(fmt::format("plant{}", id));
    unit.MutableUnitProperties()->MutablePlant()->SetIsSelectableInLoadout(true);
    _units.push_back(unit);
    meta.MutablePlantDetailDatabase()->MutablePlantDetails()->Add()->SetId(id);
    meta.MutablePlantAcquisitionPropertiesList()->MutablePlantAcquisitionProperties()->Add()->SetId(id);
    meta.MutablePlantAvailabilityPropertiesList()->MutablePlantAvailabilityProperties()->Add()->SetId(id);
    AddTexts({{fmt::format("UNIT_NAME_PLANT{}", id), fmt::format("Plant {}", id)}});
}

void UnitsTest::AddZombie(int32_t id, const std::string& more) {
    auto unit = Parse<UnitDefinition>(more);
    unit.SetId(id);
    unit.SetAlias("sheephopper");
    unit.MutableUnitProperties()->MutableZombie();
    _units.push_back(unit);
    ZombieDetailDefinition& detail = *meta.MutableZombieDetailDatabase()->MutableZombieDetails()->Add();
    detail.SetId(id);
    detail.SetRoleType("WALKER");
}

void UnitsTest::Begin() {
    CombatDatabase database = TallowSimCoreLib::Game::MakeSoundDatabase();
    auto& units = *database.MutableUnits();
    units.Assign(_units.begin(), _units.end());
    GameDataModel model;
    TallowSimCoreLib::Game::DataFaults faults;
    model.CombatData = TallowSimCoreLib::Game::CombatData::Load(database.SerializeAsString(), faults);
    ASSERT_TRUE(model.CombatData) << testing::PrintToString(faults);
    Get<GameDataModelProvider>().Publish(model);

    Initialize<UIDatabaseInitializer>();
    Initialize<DataPropagationEventDispatcher>();
    Initialize<InventoryDataSource>();
    Initialize<CurrencyDataSource>();
    Initialize<CurrencyDataManager>();
    Initialize<OfferDataSource>();
    Initialize<OfferDataManager>();
    Initialize<FeatureUnlockDataSource>();
    Initialize<PlantStaticDataProvider>();
    Initialize<PlantDataManager>();
    Initialize<ZombieDataManager>();
}

void UnitsTest::BeginWithPlants(int32_t count) {
    for (int32_t id = 1; id <= count; ++id)
        AddPlant(id);
    Begin();
}

std::string UnitsTest::Attributes(const char* field, const std::map<std::string, std::string>& values) {
    std::string text;
    for (const auto& [key, value] : values)
        text += fmt::format(R"({} {{ Key: "{}" Value: "{}" }} )", field, key, value);
    return text;
}

void UnitsTest::Own(const std::vector<Owned>& plants, int64_t coins) {
    std::string text = fmt::format(R"(Currencies {{ CurrencyAlias: "Coins" Balance: {} }})", coins);
    for (const auto& [id, level, seeds, rarity] : plants)
        text += fmt::format(
            R"(Items {{ ItemId: "p{0}" ItemAlias: "item{0}" ItemType: "PLANT" ItemCount: 1 {1} {2} }}
               Items {{ ItemId: "s{0}" ItemType: "SEED" ItemCount: {3} {1} }})",
            id, Attributes("Static", {{"id", std::to_string(id)}, {"rarity", rarity}}),
            Attributes("Dynamic", {{"level", std::to_string(level)},
                                   {"plantFoodLevel", "1"},
                                   {"tacoAbilityLevel", "1"},
                                   {"unlockStatus", "Usable"}}),
            seeds);
    const auto owned = Parse<InventoryResponse>(text);
    Get<InventoryDataSource>().Update(owned.Items());
    Get<CurrencyDataSource>().Update(owned.Currencies());
    Settle(2);
}

PlantInfos UnitsTest::Team(std::initializer_list<int32_t> ids) {
    PlantInfos team;
    for (int32_t id : ids)
        team.push_back(Plant(id));
    return team;
}

}  // namespace Tallow
