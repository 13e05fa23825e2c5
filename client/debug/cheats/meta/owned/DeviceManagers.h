#pragma once

#include "client/debug/menu/DebugManager.h"

// Debug commands for the player's data that is stored on the device.

namespace Tallow {

class GameDataModelProvider;
class IPlayerInventoryDataManager;
class IPlayerLivesDataManager;
class MutableTimeProvider;

// Shows and changes the coins and the boosts.
class PlayerInventoryDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    std::string Info() const;

    IPlayerInventoryDataManager* _playerInventoryDataManager = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    std::vector<std::pair<int32_t, std::string>> _boostIdsToAliases;
};

// Debug commands that show the player's lives, take one of them, or refill them.
class PlayerLivesDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    std::string Info() const;

    IPlayerLivesDataManager* _playerLivesDataManager = nullptr;
    const MutableTimeProvider* _cheatableTimeProvider = nullptr;
};

}  // namespace Tallow
