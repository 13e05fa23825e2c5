#include "client/meta/store/data/StoreDataSource.h"

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/StringUtils.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/StateType.proto.h"

namespace Tallow {

bool StoreDataSource::DoesOfferExistOfType(const std::string& offerType) const {
    return std::ranges::count(_offers, offerType, &StoreOffer::OfferType) > 0;
}

bool StoreDataSource::DoesOfferExistWithAlias(const std::string& offerAlias) const {
    return std::ranges::count(_offers, offerAlias, &StoreOffer::OfferAlias) > 0;
}

std::vector<std::string> StoreDataSource::GetOfferAliasesOfType(const std::string& offerType) const {
    std::vector<std::string> aliases;
    for (const StoreOffer& offer : _offers)
        if (offer.OfferType() == offerType) aliases.push_back(offer.OfferAlias());
    return aliases;
}

void StoreDataSource::Override(const StoreOfferList& offers) {
    _offers.clear();
    Append(offers);
}

void StoreDataSource::Update(const StoreOfferList& offers) {
    for (const StoreOffer& offer : offers) {
        if (StringExtensions::IsNullOrWhiteSpace(offer.OfferAlias())) continue;
        const auto known = std::ranges::find(_offers, offer.OfferAlias(), &StoreOffer::OfferAlias);
        (known == _offers.end() ? _offers.emplace_back() : *known) = offer;
        AddUpdatedItem(offer.OfferAlias());
    }
}

void StoreDataSource::ReplaceSections(const StoreOfferList& offers) {
    std::erase_if(_offers, [&](const StoreOffer& old) {
        const bool isReplaced = std::ranges::count(offers, old.OfferType(), &StoreOffer::OfferType) > 0;
        if (isReplaced) AddUpdatedItem(old.OfferAlias());
        return isReplaced;
    });
    Append(offers);
}

void StoreDataSource::Append(const StoreOfferList& offers) {
    for (const StoreOffer& offer : offers)
        if (!StringExtensions::IsNullOrWhiteSpace(offer.OfferAlias()))
            AddUpdatedItem(_offers.emplace_back(offer).OfferAlias());
}

INJECT_FIELDS(StoreGameStateParser, Larkhill::Object, _storeDataSource)

void StoreGameStateParser::ParseGameState(const ::GameState& state) {
    const StoreGameState& store = state.StoreGameState();
    switch (store.Type()) {
        case StateType::REPLACE:
            return _storeDataSource->ReplaceSections(store.StoreOffers());
        case StateType::RESET:
            return _storeDataSource->Override(store.StoreOffers());
        case StateType::UPDATE:
            return _storeDataSource->Update(store.StoreOffers());
        default:
            TallowLog::Exception(LogCategory::Store, std::logic_error(std::to_string(store.Type()) +
                                                                      " Behavior is not implemented"));
    }
}

}  // namespace Tallow
