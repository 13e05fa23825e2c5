#include "client/meta/units/models/PlantComparer.h"

#include <algorithm>
#include <tuple>

#include "client/meta/units/models/PlantModel.h"

namespace Tallow {

namespace {

template <class Enum>
ptrdiff_t RankIn(std::initializer_list<Enum> order, Enum value) {
    return std::ranges::find(order, value) - order.begin();
}

auto RequirementRanksOf(const PlantModel& card) {
    using Suggestion = RequirementSuggestionStatus;
    using Fulfillment = RequirementFulfillmentStatus;
    return std::tuple(
        RankIn({Suggestion::Required, Suggestion::Suggested}, card.SuggestionStatus()),
        card.SuggestionStatus() == Suggestion::Suggested ? card.SuggestionPriority() : 0,
        RankIn({Fulfillment::FulfillsRequirement, Fulfillment::None}, card.PreBattleRequirementsStatus()));
}

auto DefaultRanksOf(const PlantInfo& plant) {
    return std::tuple(
        RankIn({UnlockStatus::Usable, UnlockStatus::ViewOnly, UnlockStatus::Locked}, plant.UnlockStatus()),
        plant.UnlockStatus() == UnlockStatus::Locked ? plant.UnlockLevel : 0,
        RankIn({Rarity::Common, Rarity::Rare, Rarity::Epic, Rarity::Legendary, Rarity::Invalid},
               plant.Rarity()),
        plant.SunCost());
}

const PlantModel* CardWithPlant(ModelBase& model) {
    const auto* card = dynamic_cast<const PlantModel*>(&model);
    return card && card->Info() ? card : nullptr;
}

}  // namespace

bool PlantComparer::operator()(ModelBase& x, ModelBase& y) const {
    const PlantModel *left = CardWithPlant(x), *right = CardWithPlant(y);
    return left && (!right || IsBefore(*left, *right));
}

bool PlantComparer::IsBefore(const PlantModel& x, const PlantModel& y) const {
    if (_order == kByRequirements)
        if (const auto order = RequirementRanksOf(x) <=> RequirementRanksOf(y); order != 0) return order < 0;
    if (const auto order = DefaultRanksOf(*x.Info()) <=> DefaultRanksOf(*y.Info()); order != 0)
        return order < 0;
    return _names(x.Info()->NameLocId(), y.Info()->NameLocId());
}

}  // namespace Tallow
