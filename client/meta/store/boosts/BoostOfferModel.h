#pragma once

#include "client/ui/models/PrimitiveModels.h"

class UnitDefinition;
namespace grovenova {
class Offer;
}

namespace Tallow {

class PlantStaticDataProvider;

// The model of an offer of boosts, for the popup that sells it.
class BoostOfferModel final : public TallowModelBase {
  public:
    BoostOfferModel(std::string_view name, const grovenova::Offer& offer, const UnitDefinition& unit);

    const int32_t UnitId, Quantity, Cost;
};

namespace BoostOfferModelFactory {
// Creates the model of an offer. Returns null and logs an error if the offer is not for a boost, or if its
// unit is unknown.
ModelRef<BoostOfferModel> Create(const grovenova::Offer& offerDef, std::string_view modelName,
                                 const PlantStaticDataProvider& units);
}  // namespace BoostOfferModelFactory

}  // namespace Tallow
