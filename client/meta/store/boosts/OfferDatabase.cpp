#include "client/meta/store/boosts/OfferDatabase.h"

#include "client/config/gamedata/GameDataModelProvider.h"
#include "store/schemas/shared/StoreConfig.proto.h"

namespace GroveNova {

INJECT_FIELDS(OfferDatabase, Larkhill::Object, _gameData)

const grovenova::Offer* OfferDatabase::TryGetOfferForBoost(int32_t unitId) const {
    for (const grovenova::BoostOfferMapping& mapping : Config().BoostOfferMappings())
        if (mapping.BoostUnitId() == unitId) return TryGetOffer(mapping.OfferId());
    return nullptr;
}

const grovenova::Offer* OfferDatabase::TryGetOffer(int32_t offerId) const {
    for (const grovenova::Offer& offer : Config().Offers())
        if (offer.Id() == offerId) return &offer;
    return nullptr;
}

const grovenova::StoreConfig& OfferDatabase::Config() const {
    const auto& config = _gameData->Model().StoreConfig;
    return config ? *config : grovenova::StoreConfig::default_instance();
}

}  // namespace GroveNova
