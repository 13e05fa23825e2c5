#pragma once

#include "client/content/localization/LocStrings.h"

namespace Tallow {

class ModelBase;
class PlantModel;

// The order of plant cards, for ListModelCollection::Sort. Usable plants come first. Locked ones are sorted
// by their unlock level. After that, rarity, cost and name decide. Models without a plant come last.
class PlantComparer {
  public:
    enum Order {
        kDefault,
        // Required plants come first, then suggested plants by their priority, then plants that help to meet
        // the requirements. Among equal plants the order is kDefault.
        kByRequirements,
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
