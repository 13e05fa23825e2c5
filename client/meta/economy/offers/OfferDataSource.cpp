/*
 * Holds the server's offer list and passes the whole list on after each replacement or removal.
 */
#include "client/meta/economy/offers/OfferDataSource.h"

#include <algorithm>

namespace Tallow {

void OfferDataSource::Override(const OfferList& offers) {
    _offers.assign(offers.begin(), offers.end());
    AddUpdatedItemRange(_offers);
}

void OfferDataSource::ApplyDelta(const OfferList&) { throw std::logic_error("Offers have no deltas"); }

void OfferDataSource::Remove(std::string_view offerAlias) {
    const auto found = std::ranges::find(_offers, offerAlias, &::Offer::OfferAlias);
    // An unknown alias changes nothing, so nothing is announced.
    if (found == _offers.end()) return;
    _offers.erase(found);
    AddUpdatedItemRange(_offers);
}

}  // namespace Tallow
