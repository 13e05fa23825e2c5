#pragma once

#include <deque>

#include "client/foundation/events/Callback.h"
#include "client/meta/store/data/StoreOfferInfo.h"

namespace Tallow {

class StoreDataManager;
class StoreTagsCache;
class LagoonDataManager;
class WebImageCacheController;

// Knows the address of an offer's background.
class StoreBgImageProvider final : public Larkhill::Object {
    INJECTABLE();

  public:
    std::string GetBgImgUrl(const std::string& offerAlias);  // empty if it has none

  private:
    StoreTagsCache* _storeTagsCache = nullptr;
    const LagoonDataManager* _lagoonDataManager = nullptr;
};

// Downloads the backgrounds of offers, one after the other, and gives them to their offers.
class StoreViewLoadManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    using OnLoadComplete = Larkhill::Callback<const std::vector<StoreOfferInfoPtr>&>;

    // They join the queue. When that is empty, all who have asked hear which offers have got a picture.
    void LoadViewsForOffers(const std::vector<std::string>& offerAliases, OnLoadComplete onLoadComplete);

  private:
    void LoadNext();
    void OnImageLoaded(const std::string& offerAlias, std::shared_ptr<WebImage> image);

    Larkhill::Provider<StoreDataManager> _storeDataManager;  // it needs this service
    WebImageCacheController* _webImageCacheController = nullptr;
    StoreBgImageProvider* _storeBgImageProvider = nullptr;

    std::deque<std::string> _offersQueue;
    std::vector<StoreOfferInfoPtr> _completedOfferList;
    std::vector<OnLoadComplete> _listeners;  // there are some for as long as it runs
};

}  // namespace Tallow
