#pragma once

#include "client/foundation/propagation/NonPropagatingGameController.h"
#include "client/meta/economy/costs/CostInfo.h"

class QuickStoreConfiguration;

namespace Tallow {

class GameEventManager;
class INamedValueService;
class StoreOfferInfo;

// Says when a quick store may open, and opens the one for a player who is short of a currency.
class QuickStoreController final : public NonPropagatingGameController {
    INJECTABLE();

  public:
    bool QuickStoreIsEnabled() const;
    bool OutOfCurrencyQuickStoreIsEnabled() const;
    bool PersistentQuickStoreIsEnabled() const;
    bool CanShowCurrencyStore(std::string_view currencyAlias) const;
    const QuickStoreConfiguration& GetQuickStoreConfig() const;

    // Each says whether something was missing, and so has asked for it.
    bool TryShowQuickStore(const StoreOfferInfo& storeOffer);
    bool TryShowQuickStore(const CostInfo& costInfo, bool hideGoToStoreButton);
    bool TryShowQuickStore(const std::vector<CostInfoPtr>& costInfos, bool hideGoToStoreButton);  // the first
    bool TryShowQuickStore(const std::string& currencyAlias, int64_t price, bool hideGoToStoreButton);

  private:
    const INamedValueService* _namedValueService = nullptr;
    const CurrencyDataManager* _currencyDataManager = nullptr;
    GameEventManager* _gameEventManager = nullptr;
};

}  // namespace Tallow
