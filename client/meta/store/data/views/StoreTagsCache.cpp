/*
 * Keeps one protobuf message in memory and hands the whole message to the persister after a
 * change. Reads are answered from memory, so Initialize has to load the message before the other
 * calls. The message has two independent parts: image URLs, which are added or replaced one at a
 * time, and the fingerprints of offers, grouped by section, which are replaced as a whole.
 */
#include "client/meta/store/data/views/StoreTagsCache.h"

#include "client/foundation/time/TimeProviders.h"
#include "client/persistence/files/Persister.h"
#include "client/StoreTags.proto.h"

namespace Tallow {

INJECT_FIELDS(StoreTagsCache, Larkhill::Object, _storeTagsPersister, _serverClock)

StoreTagsCache::StoreTagsCache() : _tags(std::make_unique<StoreTags>()) {}
// Defined here because the header just declares StoreTags, and unique_ptr needs the complete type
// to delete it.
StoreTagsCache::~StoreTagsCache() = default;

void StoreTagsCache::Initialize(Larkhill::Callback<> onInitialized) {
    *_tags = _storeTagsPersister->LoadOrCreate();
    onInitialized();
}

void StoreTagsCache::MapImageUrlToOffer(const std::string& offerAlias, const std::string& bgImgUrl) {
    auto& pairs = *_tags->MutableStoreOfferImageMap();
    const auto known = std::ranges::find(pairs, offerAlias, &OfferAliasUrlPair::OfferAlias);
    // Reusing the pair of a known alias keeps one pair for each alias mapped here, so the lookup,
    // which stops at the first match, finds the latest URL.
    OfferAliasUrlPair& pair = known == pairs.end() ? *pairs.Add() : *known;
    pair.SetOfferAlias(offerAlias);
    pair.SetUrl(bgImgUrl);
    _storeTagsPersister->Write(*_tags);
}

std::string StoreTagsCache::GetImageUrlForOffer(const std::string& offerAlias) const {
    for (const OfferAliasUrlPair& pair : _tags->StoreOfferImageMap())
        if (pair.OfferAlias() == offerAlias) return pair.Url();
    return {};
}

StoreTagsCache::Fingerprints StoreTagsCache::GetAllPersistedStoreOffers() const {
    Fingerprints all;
    // Flattens the sections into one map. If an alias occurs in two sections, emplace keeps the
    // first fingerprint.
    for (const SectionFingerprint& section : _tags->PersistedStoreState())
        for (const OfferFingerprint& offer : section.OfferFingerprints())
            all.emplace(offer.OfferAlias(), offer.UniqueOfferIdentifier());
    return all;
}

void StoreTagsCache::PersistStoreState(const std::vector<Section>& storeState) {
    // Without this, the sections of the previous state would stay beside the new ones.
    _tags->MutablePersistedStoreState()->Clear();
    for (const Section& section : storeState) {
        SectionFingerprint& stored = *_tags->MutablePersistedStoreState()->Add();
        stored.SetOfferType(section.OfferType);
        stored.SetLastUpdatedTimestamp(_serverClock->ToTimestampSeconds());
        for (const auto& [alias, identifier] : section.Offers) {
            OfferFingerprint& offer = *stored.MutableOfferFingerprints()->Add();
            offer.SetOfferAlias(alias);
            offer.SetUniqueOfferIdentifier(identifier);
        }
    }
    _storeTagsPersister->Write(*_tags);
}

}  // namespace Tallow
