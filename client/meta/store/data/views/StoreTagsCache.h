#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "client/foundation/steps/IInitializable.h"

class StoreTags;

namespace Tallow {

template <class T>
class GenericProtobufPersister;
class IServerClock;

// Remembers on this device which offers the player has seen in the store, and the URLs of the offers' images.
// Every change is written to disk.
class StoreTagsCache final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    // Maps the alias of an offer to the offer's fingerprint, a text that changes when the offer changes.
    using Fingerprints = std::map<std::string, std::string>;
    struct Section {
        std::string OfferType;
        Fingerprints Offers;
    };

    StoreTagsCache();
    ~StoreTagsCache() override;
    void Initialize(Larkhill::Callback<> onInitialized) override;

    void MapImageUrlToOffer(const std::string& offerAlias, const std::string& bgImgUrl);
    std::string GetImageUrlForOffer(const std::string& offerAlias) const;  // empty if no URL is stored

    // Returns a fingerprint of each offer as the player saw it last. If the offer's current fingerprint is
    // different, the offer has changed since then.
    Fingerprints GetAllPersistedStoreOffers() const;
    void PersistStoreState(const std::vector<Section>& storeState);

  private:
    GenericProtobufPersister<StoreTags>* _storeTagsPersister = nullptr;
    const IServerClock* _serverClock = nullptr;
    std::unique_ptr<StoreTags> _tags;
};

}  // namespace Tallow
