#include "tools/compile-meta/MetaChecks.h"

#include <algorithm>
#include <functional>
#include <set>

#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/CurrencyDefinition.proto.h"
#include "shared/meta/EnergyConfig.proto.h"
#include "shared/meta/PlantChatterConfiguration.proto.h"
#include "shared/meta/PlantDetailDefinition.proto.h"
#include "shared/meta/PlantStatDefinition.proto.h"
#include "shared/meta/PointOfLossTipsConfiguration.proto.h"
#include "shared/meta/ZombieDetailDefinition.proto.h"
#include "store/schemas/shared/StoreConfig.proto.h"

namespace MetaChecks {
namespace {

void RequireUnique(const auto& list, auto keyOf, const std::string& what, Faults& faults) {
    std::set<std::string> seen;
    for (const auto& entry : list) {
        const std::string key = std::invoke(keyOf, entry);
        if (key.empty())
            faults.push_back("a " + what + " is empty");
        else if (!seen.insert(key).second)
            faults.push_back("the " + what + " " + key + " is there twice");
    }
}

void CheckCurrencies(const SharedGameData& data, const FilesByUnit&, Faults& faults) {
    const auto& currencies = data.CurrencyDatabase().Currencies();
    RequireUnique(currencies, &CurrencyDefinition::Alias, "currency alias", faults);
    RequireUnique(currencies, &CurrencyDefinition::MarketplaceDefinitionId, "currency id", faults);
    for (const CurrencyDefinition& currency : currencies)
        if (currency.IconName().empty())
            faults.push_back("the currency " + currency.Alias() + " has no icon");
}

void CheckEnergy(const SharedGameData& data, const FilesByUnit&, Faults& faults) {
    const auto& pools = data.EnergyConfig().EnergyDefinition();
    RequireUnique(pools, &EnergyDefinition::EnergyType, "energy type", faults);
    for (const EnergyDefinition& pool : pools) {
        const std::string name = "the energy " + pool.EnergyType();
        if (pool.SoftCap() < 1) faults.push_back(name + " has no cap");
        int32_t threshold = -1;
        for (const EnergyPrice& price : pool.GemPurchase().EnergyPrice()) {
            if (threshold < 0 ? price.PurchaseThreshold() != 0 : price.PurchaseThreshold() <= threshold)
                faults.push_back("the prices of " + name + " must have thresholds that rise from 0");
            if (price.Cost() < 0 || price.EnergyQuantity() < 1)
                faults.push_back(name + " has a price that gives nothing, or gives gems");
            threshold = price.PurchaseThreshold();
        }
    }
}

void CheckUnitDetails(const SharedGameData& data, const FilesByUnit& files, Faults& faults) {
    const auto idOf = [](const auto& entry) { return std::to_string(entry.Id()); };
    const auto& stats = data.PlantStatDatabase().StatDetails();
    const PointOfLossTipsConfiguration& tips = data.PointOfLossTipsConfiguration();
    RequireUnique(stats, &PlantStatDefinition::Alias, "stat", faults);
    RequireUnique(data.PlantDetailDatabase().PlantDetails(), idOf, "plant", faults);
    RequireUnique(data.ZombieDetailDatabase().ZombieDetails(), idOf, "sleepwalker", faults);
    RequireUnique(data.PlantChatterConfiguration().PlantChatterMessages(), idOf, "chatter line", faults);
    RequireUnique(tips.UnitSpecificTips(), idOf, "tip", faults);

    const auto check = [&](const auto& unit, const auto&... statLists) {
        const auto file = files.find(unit.Id());
        const std::string place = file != files.end() ? file->second : "unit " + idOf(unit);
        for (const auto* aliases : {&statLists...})
            for (const std::string& alias : *aliases)
                if (!std::ranges::count(stats, alias, &PlantStatDefinition::Alias))
                    faults.push_back(place + ": there is no stat " + alias);
        for (int32_t tipId : unit.PointOfLossTipIds())
            if (!std::ranges::count(tips.UnitSpecificTips(), tipId, &PointOfLossTipDefinition::Id))
                faults.push_back(place + ": there is no tip " + std::to_string(tipId));
    };
    for (const PlantDetailDefinition& plant : data.PlantDetailDatabase().PlantDetails())
        check(plant, plant.PrimaryStatAliases(), plant.PlantFoodStatAliases(), plant.TacobilityStatAliases());
    for (const ZombieDetailDefinition& zombie : data.ZombieDetailDatabase().ZombieDetails())
        check(zombie, zombie.StatAliases());
}

constexpr void (*kChecks[])(const SharedGameData&, const FilesByUnit&, Faults&) = {
    CheckCurrencies,
    CheckEnergy,
    CheckUnitDetails,
};

}  // namespace

Faults Check(const SharedGameData& data, const FilesByUnit& files) {
    Faults faults;
    for (const auto check : kChecks)
        check(data, files, faults);
    return faults;
}

}  // namespace MetaChecks
