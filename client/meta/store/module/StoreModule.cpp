#include "client/meta/store/module/StoreModule.h"

#include "client/meta/store/api/StoreApi.h"
#include "client/meta/store/catalog/KestrelCatalogProvider.h"
#include "client/meta/store/catalog/MtxDataManager.h"
#include "client/meta/store/catalog/StoreController.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/data/StoreDataSource.h"
#include "client/meta/store/data/StoreOfferSortOrder.h"
#include "client/meta/store/data/StoreOfferTypeUtils.h"
#include "client/meta/store/data/views/StoreTagsCache.h"
#include "client/meta/store/data/views/StoreViewLoadManager.h"
#include "client/meta/store/data/views/StoreViewStateManager.h"
#include "client/meta/store/flow/PendingTransactions.h"
#include "client/meta/store/flow/StoreTelemetryDispatcher.h"
#include "client/meta/store/flow/TransactionController.h"
#include "client/meta/store/mtx/CorvaneDrmDataBuilder.h"
#include "client/meta/store/mtx/KestrelMtxServiceWrapper.h"
#include "client/meta/store/mtx/KestrelPurchaseService.h"
#include "client/meta/store/mtx/MtxErrorHandler.h"
#include "client/meta/store/mtx/MtxOfferApi.h"
#include "client/meta/store/pinatas/PinataStaticDataProvider.h"
#include "client/meta/store/quick/QuickStoreController.h"
#include "client/meta/store/quick/QuickStoreTelemetryDispatcher.h"
#include "client/meta/store/upkeep/StoreBadgeHandler.h"
#include "client/meta/store/upkeep/StoreHandlers.h"
#include "client/meta/store/upkeep/StoreLocalNotificationScheduler.h"

namespace Tallow {

void StoreModule::Configure() {
    BindConcreteType<StoreApi>();
    BindConcreteType<StoreController>();

    BindConcreteType<KestrelMtxServiceWrapper>();
    BindConcreteType<KestrelPurchaseService>();
    BindConcreteType<MtxErrorHandler>();
    BindConcreteType<MtxOfferApi>();
    BindConcreteType<CorvaneDrmDataBuilder>();

    BindConcreteType<KestrelCatalogProvider>();
    BindConcreteType<KestrelCatalogService>();
    BindConcreteType<KestrelMtxInitialization>();
    BindConcreteType<MtxDataSource>();
    BindConcreteType<MtxDataManager>();

    BindInterfaceFromTo<IGameStateParser, StoreGameStateParser>(Scope::SINGLETON, "StoreGameState");
    BindConcreteType<StoreDataSource>();
    BindConcreteType<StoreDataManager>();
    BindConcreteType<StoreOfferTypeUtils>();
    BindConcreteType<StoreOffersSortOrderProvider>();
    BindConcreteType<StoreTagsCache>();
    BindConcreteType<StoreViewStateManager>();
    BindConcreteType<StoreViewLoadManager>();
    BindConcreteType<StoreBgImageProvider>();
    BindConcreteType<PinataStaticDataProvider>();

    BindConcreteType<TransactionController>();
    BindConcreteType<StoreTelemetryDispatcher>();
    BindConcreteType<PendingTransactionController>();
    BindConcreteType<PendingTransactionsProcessor>();
    BindConcreteType<PendingTransactionsInitialization>();
    BindConcreteType<QuickStoreController>();
    BindConcreteType<QuickStoreTelemetryDispatcher>();

    BindConcreteType<StoreRefreshHandler>();
    BindConcreteType<StoreNvsHandler>();
    BindConcreteType<StoreEvictionHandler>();
    BindConcreteType<StoreBadgeHandler>();
    BindConcreteType<StoreLocalNotificationScheduler>();
}

}  // namespace Tallow
