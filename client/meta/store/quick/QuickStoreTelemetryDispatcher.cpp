#include "client/meta/store/quick/QuickStoreTelemetryDispatcher.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/meta/economy/currency/CurrencyKeys.h"
#include "client/telemetry/beacon/BeaconEvents.h"

namespace Tallow {

INJECT_FIELDS(QuickStoreTelemetryDispatcher, BaseTelemetryDispatcher, _gameEventManager)

void QuickStoreTelemetryDispatcher::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&QuickStoreTelemetryDispatcher::OnCancelled>(_gameEventManager,
                                                           GameEvents::OnQuickStoreCancelled, this);
    Subscribe<&QuickStoreTelemetryDispatcher::OnNavigatedToStore>(
        _gameEventManager, GameEvents::OnQuickStoreNavigatedToStore, this);
    Subscribe<&QuickStoreTelemetryDispatcher::OnCompletedPurchase>(
        _gameEventManager, GameEvents::OnQuickStoreCompletedPurchase, this);
    onInitialized();
}

void QuickStoreTelemetryDispatcher::OnCompletedPurchase(const QuickStoreUserPurchaseEventArgs& purchase) {
    const bool isForAd = purchase.CurrencyAliasUsedForPurchase == CurrencyKeys::AdCostAlias;
    Dispatch({purchase.QuickStoreType, purchase.QuickStoreContent},
             isForAd ? "purchase_with_ads" : "purchase_with_currency");
}

void QuickStoreTelemetryDispatcher::Dispatch(const QuickStoreUserActionEventArgs& visit, const char* option) {
    const bool isPersistent = visit.QuickStoreType == QuickStoreType::Persistent;
    Tracking::BeaconMessageEvent event(isPersistent ? "persistent_quickstore" : "out_of_currency_quickstore",
                                       "ui_system", "received");
    event.setContent(visit.QuickStoreContent);
    event.setMessageId(std::to_string(TimeConversion::FromDateTimeToFileTime(DateTime::UtcNow())));
    event.setOption(option);
    LogEvent(event);
}

}  // namespace Tallow
