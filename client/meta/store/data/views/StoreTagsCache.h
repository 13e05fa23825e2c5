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

// Stores what this device remembers about the store. Every change is written to disk.
class StoreTagsCache final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    using Fingerprints = std::map<std::string, std::string>;  // the keys are offer aliases
    struct Section {
        std::string OfferType;
        Fingerprints Offers;
    };

    StoreTagsCache();
    ~StoreTagsCache() override;
    void Initialize(Larkhill::Callback<> onInitialized) override;

    void MapImageUrlToOffer(const std::string& offerAlias, const std::string& bgImgUrl);
    std::string GetImageUrlForOffer(const std::string& offerAlias) const;  // empty if there is none

    // The fingerprints of the offers as the player saw them last.
    Fingerprints GetAllPersistedStoreOffers() const;
    void PersistStoreState(const std::vector<Section>& storeState);

  private:
    GenericProtobufPersister<StoreTags>* _storeTagsPersister = nullptr;
    const IServerClock* _serverClock = nullptr;
    std::unique_ptr<StoreTags> _tags;
};

}  // namespace Tallow
