#include "client/meta/store/catalog/KestrelCatalogProvider.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/steps/Initializer.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/meta/store/catalog/MtxDataManager.h"
#include "client/meta/store/mtx/KestrelMtxServiceWrapper.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/sdkbridge/environment/KestrelBridge_ApplicationEnvironment.h"
#include "client/sdkbridge/notifications/KestrelBridge_NotificationCenter.h"
#include "client/sdkbridge/purchases/KestrelBridge_MTX.h"

namespace Tallow {

namespace {

std::string NoticeText(const KestrelDictionary& entries, const std::string& key) {
    const auto entry = entries.find(key);
    return entry != entries.end() && entry->second.Text() ? *entry->second.Text() : "";
}

}  // namespace

INJECT_FIELDS(KestrelCatalogProvider, Larkhill::Object, _kestrelMtxWrapper, _serverClock, _namedValueService)

void KestrelCatalogProvider::Initialize(Larkhill::Callback<> onInitialized) {
    using KestrelBridge_MTX::NOTIFICATION_REFRESH_CATALOG_FINISHED;
    _refreshStatus = CatalogRefreshStatus::Unknown;
    NotificationCallback onNotice = [this](const std::string& name, const KestrelDictionary& userData,
                                           const NotificationListenerHandle&) {
        if (name == NOTIFICATION_REFRESH_CATALOG_FINISHED) return OnRefreshFinished(userData);
        TallowLog::Error(LogCategory::Mtx,
                         "KestrelCatalogProvider notified with " + name + ", not expected.");
    };
    KestrelBridge_NotificationCenter::RegisterListener(
        NOTIFICATION_REFRESH_CATALOG_FINISHED,
        std::make_shared<KestrelBridge_NotificationListener>(std::move(onNotice)));
    onInitialized();
}

void KestrelCatalogProvider::GetKestrelCatalog(CatalogResponseCallback onCompletion) {
    _refreshListeners.push_back(std::move(onCompletion));
    if (_refreshStatus == CatalogRefreshStatus::InProgress) return;
    if (IsRefreshDue())
        RefreshCatalog();
    else
        NotifyListeners();
}

bool KestrelCatalogProvider::IsRefreshDue() const {
    return _refreshStatus != CatalogRefreshStatus::Succeeded ||
           (_serverClock->Now() - _refreshTime).TotalMinutes() >
               _namedValueService->IntValue(NamedInts::CatalogRefreshInterval);
}

void KestrelCatalogProvider::RefreshCatalog() {
    _refreshStatus = CatalogRefreshStatus::InProgress;
    _kestrelMtxWrapper->RefreshAvailableCatalogItems();
}

void KestrelCatalogProvider::OnRefreshFinished(const KestrelDictionary& userData) {
    const bool hasSucceeded = NoticeText(userData, "result") == "1";
    if (const auto error = userData.find("error"); !hasSucceeded && error != userData.end())
        if (const auto* details = std::get_if<KestrelDictionary>(&error->second))
            TallowLog::Error(LogCategory::Mtx, "Refresh Catalog Failed : " + NoticeText(*details, "reason"));

    _refreshStatus = hasSucceeded ? CatalogRefreshStatus::Succeeded : CatalogRefreshStatus::Failed;
    _refreshTime = _serverClock->Now();
    NotifyListeners();
}

void KestrelCatalogProvider::NotifyListeners() {
    const std::vector<CatalogItemHandle> items = _kestrelMtxWrapper->GetAvailableCatalogItems();
    for (CatalogResponseCallback& listener : std::exchange(_refreshListeners, {}))
        listener(_refreshStatus, items);
}

INJECT_FIELDS(KestrelCatalogService, Larkhill::Object, _catalogProvider, _mtxDataSource, _gameEventManager,
              _localization)

void KestrelCatalogService::InitializeCatalog() {
    // Tell the SDK the player's language, because the SDK formats the prices for it.
    const std::string& locale = _localization->CurrentLocale();
    KestrelBridge_ApplicationEnvironment::SetApplicationLanguageCode(locale.substr(0, locale.find('-')));
    Subscribe<&KestrelCatalogService::RefreshAvailableCatalogItems>(_gameEventManager,
                                                                    GameEvents::Store::StoreEntry, this);
    RefreshAvailableCatalogItems();
}

void KestrelCatalogService::RefreshAvailableCatalogItems() {
    _catalogProvider->GetKestrelCatalog(
        [this](CatalogRefreshStatus status, const std::vector<CatalogItemHandle>& items) {
            if (status != CatalogRefreshStatus::Succeeded) return;
            _mtxDataSource->Override(items);
            _gameEventManager->Unsubscribe(this);
        });
}

INJECT_FIELDS(KestrelMtxInitialization, Larkhill::Object, _kestrelMtxWrapper, _kestrelCatalogProvider)

void KestrelMtxInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Chain({_kestrelMtxWrapper, _kestrelCatalogProvider}, std::move(onInitialized));
}

}  // namespace Tallow
