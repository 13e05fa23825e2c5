#pragma once

#include "client/network/responses/GameApiResponseParser.h"

class CheckpointResponse;

namespace Tallow {

class CheckpointStateDataSource;
class InventoryResponseParser;
class IPlayerDataManager;

// Updates the CheckpointStateDataSource with the checkpoints from a response. Ignores a response without
// checkpoints.
class CheckpointResponseParser final : public Larkhill::Object, public IGameStateParser {
    INJECTABLE();

  public:
    void ParseGameState(const ::GameState& state) override;
    // Stores what the player gets for passing a checkpoint.
    void ParseCheckpointResponse(const CheckpointResponse& response);

  private:
    CheckpointStateDataSource* _dataSource = nullptr;
    IPlayerDataManager* _playerData = nullptr;
    InventoryResponseParser* _inventoryParser = nullptr;
};

}  // namespace Tallow
