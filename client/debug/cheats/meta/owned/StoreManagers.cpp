#include "client/debug/cheats/meta/owned/StoreManagers.h"

#include "client/debug/cheats/meta/owned/MockPurchases.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/economy/currency/CurrencyKeys.h"
#include "client/meta/store/mtx/MtxErrorMappings.h"
#include "client/meta/store/quick/QuickStoreController.h"

namespace Tallow {

INJECT_FIELDS(StoreDebugManager, Larkhill::Object, _transactionCheatController)

void StoreDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::Store;
    const auto offerErrors = [this](const auto& codes) {
        for (const KestrelBridge_MTXError::Code code : codes)
            Register(this, Paths::MockErrors + Larkhill::EnumUtil::ToString(code), [this, code] {
                _transactionCheatController->MockPurchaseWithError(static_cast<int32_t>(code));
            });
    };
    offerErrors(PurchaseItemErrorUtility::ReturnErrorCodes);
    offerErrors(PurchaseItemErrorUtility::PurchaseCompleteErrorCodes);
    offerErrors(PurchaseItemErrorUtility::ItemGrantedErrorCodes);
    Register(this, Paths::PendingTransactions + "Leave Next Purchase Pending",
             [this] { _transactionCheatController->MakePendingPurchase(); });
}

INJECT_FIELDS(QuickStoreDebugManager, Larkhill::Object, _quickStoreController, _gameEventManager)

void QuickStoreDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::QuickStore;
    if (!_quickStoreController->QuickStoreIsEnabled()) return;
    Register(this, Paths::ShowPersistentGems, [this] { ShowPersistent(CurrencyKeys::GemsAlias); });
    Register(this, Paths::ShowPersistentCoins, [this] { ShowPersistent(CurrencyKeys::CoinsAlias); });
    const auto offerShortage = [this](const DebugPath& path, const char* alias) {
        Register(this, path, [this, alias](int32_t amountNeeded) { ShowOutOfCurrency(alias, amountNeeded); },
                 {.Min = 1, .DefaultValue = 50});
    };
    offerShortage(Paths::ShowOutOfCurrencyGems, CurrencyKeys::GemsAlias);
    offerShortage(Paths::ShowOutOfCurrencyCoins, CurrencyKeys::CoinsAlias);
    offerShortage(Paths::ShowOutOfCurrencyHotSauce, CurrencyKeys::HotSauceAlias);
}

void QuickStoreDebugManager::ShowPersistent(std::string_view currencyAlias) {
    _gameEventManager->Broadcast(GameEvents::OpenPersistentQuickStore, currencyAlias);
}

void QuickStoreDebugManager::ShowOutOfCurrency(const std::string& currencyAlias, int32_t amountNeeded) {
    _gameEventManager->Broadcast(GameEvents::OpenOutOfCurrencyQuickStore,
                                 {currencyAlias, amountNeeded, false});
}

}  // namespace Tallow
