/*
 * Checks the player's currency, current team and plants by asking the data managers anew each
 * time. The comparison string becomes an enum once, in the constructor. A check then puts the live
 * value on the left and the stored count on the right. Starting levels, once found, are kept per
 * rarity for the rest of the run.
 */
#include "client/meta/tutorial/conditions/PossessionConditions.h"

#include <algorithm>

#include "client/foundation/injection/Injector.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/offers/OfferDataManager.h"
#include "client/meta/tutorial/conditions/DefinedCondition.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/meta/units/teams/ITeamDataManager.h"

namespace Tallow {
namespace {

// Returns the plant's starting level: one less than the lowest level for which there is an upgrade offer. All
// plants of a rarity have the same starting level, so the first plant with offers decides for its rarity.
int32_t StartingLevelOf(const PlantInfo& plant) {
    static std::map<Rarity, int32_t> startingLevelByRarity;
    if (const auto known = startingLevelByRarity.find(plant.Rarity()); known != startingLevelByRarity.end())
        return known->second;

    // Stays INT32_MAX if the plant has no level offer. Offers for levels 4, 2 and 3 give 2, so the
    // starting level is 1.
    int32_t firstOffered = INT32_MAX;
    if (const auto* offers = Larkhill::Service<OfferDataManager>().GetUpgradeOffersForPlantId(plant.UnitId()))
        for (const PlantUpgradeOfferPtr& offer : *offers)
            if (offer->UpgradeType == PlantUpgradeType::Level)
                firstOffered = std::min(firstOffered, offer->OfferLevel);
    // Nothing is stored for a plant without level offers, so the next plant of its rarity is tried
    // instead.
    if (firstOffered != INT32_MAX) startingLevelByRarity[plant.Rarity()] = firstOffered - 1;
    // Without level offers this is INT32_MAX - 1, so the plant's own level doesn't count as
    // upgraded.
    return firstOffered - 1;
}

}  // namespace

TutorialConditionCurrencyCount::TutorialConditionCurrencyCount(std::string currencyAlias, int64_t count,
                                                               std::string_view comparison)
    : _currencyAlias(std::move(currencyAlias)),
      _count(count),
      _comparison(ComparisonTypeUtils::FromString(comparison)) {}

bool TutorialConditionCurrencyCount::CheckCondition() const {
    // With a balance of 50, "<" and a count of 100, this asks whether 50 < 100 and returns true.
    return CompareValues(Larkhill::Service<CurrencyDataManager>().GetCurrencyBalance(_currencyAlias),
                         _comparison, _count);
}

TutorialConditionPlantsOnTeamCount::TutorialConditionPlantsOnTeamCount(int32_t plantsCount,
                                                                       std::string_view comparison)
    : _count(plantsCount), _comparison(ComparisonTypeUtils::FromString(comparison)) {}

bool TutorialConditionPlantsOnTeamCount::CheckCondition() const {
    return CompareValues(std::ssize(Larkhill::Service<ITeamDataManager>().CurrentTeam()), _comparison,
                         _count);
}

bool TutorialConditionHasUpgradedPlant::CheckCondition() const {
    return std::ranges::any_of(
        Larkhill::Service<PlantDataManager>().GetAllPlants(), [](const PlantInfo* plant) {
            // Tacobility and plant food count as upgraded above level 1, but the plant's own level
            // is measured against its rarity's starting level.
            return plant->IsUsable() && (plant->CurrentLevel() > StartingLevelOf(*plant) ||
                                         plant->TacobilityLevelInfo.CurrentLevel() > 1 ||
                                         plant->PlantFoodLevelInfo.CurrentLevel() > 1);
        });
}

}  // namespace Tallow
