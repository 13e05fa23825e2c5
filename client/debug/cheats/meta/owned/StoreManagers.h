#pragma once

#include "client/debug/menu/DebugManager.h"

namespace Tallow {

class GameEventManager;
class QuickStoreController;
class TransactionCheatController;

// Decides how the next purchase for real money fails.
class StoreDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;

    TransactionCheatController* _transactionCheatController = nullptr;
};

// Opens the quick stores.
class QuickStoreDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    void ShowPersistent(std::string_view currencyAlias);
    void ShowOutOfCurrency(const std::string& currencyAlias, int32_t amountNeeded);

    const QuickStoreController* _quickStoreController = nullptr;
    GameEventManager* _gameEventManager = nullptr;
};

}  // namespace Tallow
