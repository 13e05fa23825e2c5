#include "client/meta/store/quick/QuickStoreController.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/currency/CurrencyKeys.h"
#include "client/meta/store/data/StoreOfferInfo.h"
#include "client/namedvalues/INamedValueService.h"
#include "content/meta/MetaContent.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/InventoryResource.proto.h"
#include "shared/meta/QuickStoreConfiguration.proto.h"

namespace Tallow {

INJECT_FIELDS(QuickStoreController, NonPropagatingGameController, _namedValueService, _currencyDataManager,
              _gameEventManager)

bool QuickStoreController::QuickStoreIsEnabled() const {
    return _namedValueService->IsEnabled(NamedThrottles::QuickStoreEnabled);
}

bool QuickStoreController::OutOfCurrencyQuickStoreIsEnabled() const {
    return QuickStoreIsEnabled() &&
           _namedValueService->IsEnabled(NamedThrottles::QuickStoreOutOfCurrencyEnabled);
}

bool QuickStoreController::PersistentQuickStoreIsEnabled() const {
    return QuickStoreIsEnabled() &&
           _namedValueService->IsEnabled(NamedThrottles::QuickStorePersistentEnabled);
}

bool QuickStoreController::CanShowCurrencyStore(std::string_view currencyAlias) const {
    const bool needsGems =
        currencyAlias == CurrencyKeys::GemsAlias || currencyAlias == CurrencyKeys::CoinsAlias;
    return QuickStoreIsEnabled() &&
           (!needsGems || _namedValueService->IsEnabled(NamedThrottles::StoreGemsSectionEnabled));
}

const QuickStoreConfiguration& QuickStoreController::GetQuickStoreConfig() const {
    return MetaContent::Get().QuickStoreConfiguration();
}

// Opens the quick store if the player can't pay for the offer. If the offer costs several currencies, the
// quick store opens for the first currency that the player lacks.
bool QuickStoreController::TryShowQuickStore(const StoreOfferInfo& storeOffer) {
    return storeOffer.Status() == OfferStatus::NotEnoughBalance && storeOffer.HasPrice() &&
           TryShowQuickStore(*storeOffer.Prices(), true);
}

bool QuickStoreController::TryShowQuickStore(const CostInfo& costInfo, bool hideGoToStoreButton) {
    return QuickStoreIsEnabled() && costInfo.Type() == CostType::Currency &&
           TryShowQuickStore(costInfo.CurrencyAlias(), costInfo.WholeValue(), hideGoToStoreButton);
}

bool QuickStoreController::TryShowQuickStore(const std::vector<CostInfoPtr>& costInfos,
                                             bool hideGoToStoreButton) {
    return std::ranges::any_of(
        costInfos, [&](const CostInfoPtr& cost) { return TryShowQuickStore(*cost, hideGoToStoreButton); });
}

bool QuickStoreController::TryShowQuickStore(const std::string& currencyAlias, int64_t price,
                                             bool hideGoToStoreButton) {
    if (_currencyDataManager->CanAfford(currencyAlias, price)) return false;
    const int64_t missing =
        std::min<int64_t>(price - _currencyDataManager->GetCurrencyBalance(currencyAlias), INT32_MAX);
    _gameEventManager->Broadcast(GameEvents::OpenOutOfCurrencyQuickStore,
                                 {currencyAlias, static_cast<int32_t>(missing), hideGoToStoreButton});
    return true;
}

}  // namespace Tallow
