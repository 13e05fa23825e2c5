#pragma once

#include "client/debug/menu/DebugManager.h"

namespace Tallow {

class GameEventManager;
class QuickStoreController;
class TransactionCheatController;

// Debug commands that make the next purchase for real money fail with a chosen error, or leave it pending.
class StoreDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;

    TransactionCheatController* _transactionCheatController = nullptr;
};

// Debug commands that open the quick stores.
class QuickStoreDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    void ShowPersistent(std::string_view currencyAlias);
    void ShowOutOfCurrency(const std::string& currencyAlias, int32_t amountNeeded);

    const QuickStoreController* _quickStoreController = nullptr;
    GameEventManager* _gameEventManager = nullptr;
};

}  // namespace Tallow
