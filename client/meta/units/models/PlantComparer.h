#pragma once

#include "client/content/localisation/LocStrings.h"

namespace Tallow {

class ModelBase;
class PlantModel;

// The order of plants' cards, for ListModelCollection::Sort: usable ones first and locked ones by their
// unlock level, then by rarity, cost and name. What is no card with a plant comes last.
class PlantComparer {
  public:
    enum Order {
        kDefault,
        kByRequirements,  // before all that: required, then suggested by priority; then those that help
    };

    explicit PlantComparer(const ILocalizationManager& localization, Order order = kDefault)
        : _names(localization, true), _order(order) {}

    bool operator()(ModelBase& x, ModelBase& y) const;

  private:
    bool IsBefore(const PlantModel& x, const PlantModel& y) const;

    LocalizedStringComparer _names;
    Order _order;
};

}  // namespace Tallow
