#pragma once

#include "client/foundation/propagation/NonPropagatingGameController.h"
#include "client/meta/economy/costs/CostInfo.h"

class QuickStoreConfiguration;

namespace Tallow {

class GameEventManager;
class INamedValueService;
class StoreOfferInfo;

// Tells whether the quick stores may open. TryShowQuickStore opens the quick store for a currency of which
// the player has too little.
class QuickStoreController final : public NonPropagatingGameController {
    INJECTABLE();

  public:
    bool QuickStoreIsEnabled() const;
    bool OutOfCurrencyQuickStoreIsEnabled() const;
    bool PersistentQuickStoreIsEnabled() const;
    bool CanShowCurrencyStore(std::string_view currencyAlias) const;
    const QuickStoreConfiguration& GetQuickStoreConfig() const;

    // If "QuickStoreEnabled" is on and the player can't pay, these functions request the quick store for the
    // missing currency, and return true. Nothing opens if that store's own switch is off.
    bool TryShowQuickStore(const StoreOfferInfo& storeOffer);
    bool TryShowQuickStore(const CostInfo& costInfo, bool hideGoToStoreButton);
    // Opens the quick store for the first price that the player can't pay.
    bool TryShowQuickStore(const std::vector<CostInfoPtr>& costInfos, bool hideGoToStoreButton);
    // Unlike the others, returns true even if the quick stores are disabled. Then nothing opens.
    bool TryShowQuickStore(const std::string& currencyAlias, int64_t price, bool hideGoToStoreButton);

  private:
    const INamedValueService* _namedValueService = nullptr;
    const CurrencyDataManager* _currencyDataManager = nullptr;
    GameEventManager* _gameEventManager = nullptr;
};

}  // namespace Tallow
