/*
 * Finds background URLs and loads the images one at a time. LoadNext takes aliases from the queue
 * until one has a URL, starts that download and returns; OnImageLoaded stores the image and calls
 * LoadNext again. Once the queue is empty, the listeners get the offers completed in this run.
 */
#include "client/meta/store/data/views/StoreViewLoadManager.h"

#include "client/content/gameassets/WebImageCacheController.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/StringUtils.h"
#include "client/meta/liveops/triggers/LagoonDataManager.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/data/views/StoreTagsCache.h"

namespace Tallow {

INJECT_FIELDS(StoreBgImageProvider, Larkhill::Object, _storeTagsCache, _lagoonDataManager)

std::string StoreBgImageProvider::GetBgImgUrl(const std::string& offerAlias) {
    const LagoonTriggerInfo* trigger = _lagoonDataManager->GetFirstTriggerWithOfferAlias(offerAlias);
    // A URL from the trigger is stored first, so the lookup below returns it. Without one, the URL
    // stored earlier still serves.
    if (const auto url = LagoonUtils::TryGetLagoonOfferBgImageUrlForTrigger(trigger, offerAlias))
        _storeTagsCache->MapImageUrlToOffer(offerAlias, *url);
    return _storeTagsCache->GetImageUrlForOffer(offerAlias);
}

INJECT_FIELDS(StoreViewLoadManager, Larkhill::Object, _storeDataManager, _webImageCacheController,
              _storeBgImageProvider)

void StoreViewLoadManager::LoadViewsForOffers(const std::vector<std::string>& offerAliases,
                                              OnLoadComplete onLoadComplete) {
    // There is nothing to wait for, so this caller is answered at once, even during a run.
    if (offerAliases.empty()) return onLoadComplete({});
    _offersQueue.insert(_offersQueue.end(), offerAliases.begin(), offerAliases.end());
    _listeners.push_back(std::move(onLoadComplete));
    // If there are other listeners, a run is under way and will reach the new aliases too. A
    // second LoadNext would load two images at once.
    if (_listeners.size() == 1) LoadNext();
}

void StoreViewLoadManager::LoadNext() {
    while (!_offersQueue.empty()) {
        const std::string alias = _offersQueue.front();
        _offersQueue.pop_front();
        if (StringExtensions::IsNullOrWhiteSpace(alias)) {
            TallowLog::Error(LogCategory::Assets,
                             "StoreImageLoadManager received an empty string for offer alias");
        } else if (const std::string url = _storeBgImageProvider->GetBgImgUrl(alias); !url.empty()) {
            // Leaves the loop until the image arrives. Aliases that are blank or have no URL don't
            // get here, and the loop goes on with the next one.
            return _webImageCacheController->LoadImage(
                url, WebImageHandleType::Retain,
                [this, alias](std::shared_ptr<WebImage> image) { OnImageLoaded(alias, std::move(image)); });
        }
    }
    // Both lists are emptied before the calls, so a listener can call LoadViewsForOffers and start
    // a new run without changing the lists in use here.
    const std::vector<StoreOfferInfoPtr> completed = std::exchange(_completedOfferList, {});
    for (OnLoadComplete& listener : std::exchange(_listeners, {}))
        listener(completed);
}

void StoreViewLoadManager::OnImageLoaded(const std::string& offerAlias, std::shared_ptr<WebImage> image) {
    if (!image) {
        TallowLog::Error(LogCategory::Assets, "BG Image load failure for offer " + offerAlias);
    } else if (const StoreOfferInfoPtr offer = _storeDataManager->GetOfferInfoByAlias(offerAlias)) {
        offer->SetViewInfo(std::move(image));
        _completedOfferList.push_back(offer);
    }
    // Runs after a failure too; otherwise one missing image would stop the queue, and the
    // listeners would never be called.
    LoadNext();
}

}  // namespace Tallow
