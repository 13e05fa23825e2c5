#include "client/meta/store/boosts/BoostOfferModel.h"

#include <fmt/format.h>

#include "client/content/gameassets/AssetNames.h"
#include "client/foundation/log/TallowLog.h"
#include "client/meta/units/PlantStaticDataProvider.h"
#include "client/ui/binders/ImageModels.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "store/schemas/shared/StoreConfig.proto.h"

namespace Tallow {

BoostOfferModel::BoostOfferModel(std::string_view name, const grovenova::Offer& offer,
                                 const UnitDefinition& unit)
    : TallowModelBase(name),
      UnitId(unit.Id()),
      Quantity(offer.Reward().Boost().Quantity()),
      Cost(offer.Cost().Coins().Quantity()) {
    AddModel(StringModel::Create("DisplayName", offer.Name()));
    AddModel(SimpleImageModel::Create("Icon", SpriteAtlasPaths::GetIconForBoost(unit.Alias())));
    AddModel(StringModel::Create("Description", offer.Description()));
    AddModel(IntModel::Create("Quantity", Quantity));
    AddModel(IntModel::Create("Cost", Cost));
}

ModelRef<BoostOfferModel> BoostOfferModelFactory::Create(const grovenova::Offer& offerDef,
                                                         std::string_view modelName,
                                                         const PlantStaticDataProvider& units) {
    if (!offerDef.Reward().HasBoost()) {
        TallowLog::Error(LogCategory::Mtx, "This is not an offer for a boost");
        return nullptr;
    }
    const int32_t unitId = offerDef.Reward().Boost().BoostId();
    if (const UnitDefinition* unit = units.GetDefinition(unitId))
        return NewModel<BoostOfferModel>(modelName, offerDef, *unit);
    TallowLog::Error(LogCategory::System, fmt::format("No definition found for unit ID {0}", unitId));
    return nullptr;
}

}  // namespace Tallow
