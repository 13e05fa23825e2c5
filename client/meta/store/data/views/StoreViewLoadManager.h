#pragma once

#include <deque>

#include "client/foundation/events/Callback.h"
#include "client/meta/store/data/StoreOfferInfo.h"

namespace Tallow {

class StoreDataManager;
class StoreTagsCache;
class LagoonDataManager;
class WebImageCacheController;

// Finds the URL of an offer's background.
class StoreBgImageProvider final : public Larkhill::Object {
    INJECTABLE();

  public:
    std::string GetBgImgUrl(const std::string& offerAlias);  // empty if the offer has no background

  private:
    StoreTagsCache* _storeTagsCache = nullptr;
    const LagoonDataManager* _lagoonDataManager = nullptr;
};

// Downloads the backgrounds of offers, one after the other, and gives each offer its background.
class StoreViewLoadManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    using OnLoadComplete = Larkhill::Callback<const std::vector<StoreOfferInfoPtr>&>;

    // Queues the backgrounds of the offers for download. When the queue is empty, calls back all callers,
    // with all offers whose backgrounds have been loaded.
    void LoadViewsForOffers(const std::vector<std::string>& offerAliases, OnLoadComplete onLoadComplete);

  private:
    void LoadNext();
    void OnImageLoaded(const std::string& offerAlias, std::shared_ptr<WebImage> image);

    // A Provider, which looks up the StoreDataManager only when it is used, because the StoreDataManager
    // itself depends on this class.
    Larkhill::Provider<StoreDataManager> _storeDataManager;
    WebImageCacheController* _webImageCacheController = nullptr;
    StoreBgImageProvider* _storeBgImageProvider = nullptr;

    std::deque<std::string> _offersQueue;
    std::vector<StoreOfferInfoPtr> _completedOfferList;
    std::vector<OnLoadComplete> _listeners;  // not empty while the queue is being processed
};

}  // namespace Tallow
