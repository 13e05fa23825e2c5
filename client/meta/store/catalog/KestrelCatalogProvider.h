#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/time/DateTime.h"
#include "client/sdkbridge/purchases/KestrelBridge_MTXRecords.h"

namespace Tallow {

class GameEventManager;
class ILocalizationManager;
class INamedValueService;
class IServerClock;
class KestrelMtxServiceWrapper;
class MtxDataSource;

enum class CatalogRefreshStatus : int32_t { Unknown, InProgress, Succeeded, Failed };
using CatalogResponseCallback =
    Larkhill::Callback<CatalogRefreshStatus, const std::vector<CatalogItemHandle>&>;

// Fetches what the platform sells for real money, with its prices.
class KestrelCatalogProvider final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    // Calls back at once if the last refresh was successful and recent. Otherwise refreshes the catalogue
    // first.
    void GetKestrelCatalog(CatalogResponseCallback onCompletion);
    void RefreshCatalog();
    CatalogRefreshStatus RefreshStatus() const { return _refreshStatus; }

  private:
    bool IsRefreshDue() const;
    void OnRefreshFinished(const KestrelDictionary& userData);
    void NotifyListeners();

    KestrelMtxServiceWrapper* _kestrelMtxWrapper = nullptr;
    const IServerClock* _serverClock = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    CatalogRefreshStatus _refreshStatus = CatalogRefreshStatus::Unknown;
    std::vector<CatalogResponseCallback> _refreshListeners;
    DateTime _refreshTime;
};

// Fills the MtxDataSource at the start. If that fails, tries again at each visit to the store, until it
// succeeds.
class KestrelCatalogService final : public Larkhill::Object {
    INJECTABLE();

  public:
    void InitializeCatalog();
    void RefreshAvailableCatalogItems();

  private:
    KestrelCatalogProvider* _catalogProvider = nullptr;
    MtxDataSource* _mtxDataSource = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    const ILocalizationManager* _localization = nullptr;
};

// The boot step after which the catalogue can be fetched. Before it, the KestrelCatalogProvider doesn't
// listen to the SDK.
class KestrelMtxInitialization final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    KestrelMtxServiceWrapper* _kestrelMtxWrapper = nullptr;
    KestrelCatalogProvider* _kestrelCatalogProvider = nullptr;
};

}  // namespace Tallow
