#pragma once

#include "client/network/responses/GameApiResponseParser.h"

class CheckpointResponse;

namespace Tallow {

class CheckpointStateDataSource;
class InventoryResponseParser;
class IPlayerDataManager;

// Takes the checkpoints of an answer to their source. A section without any is no news.
class CheckpointResponseParser final : public Larkhill::Object, public IGameStateParser {
    INJECTABLE();

  public:
    void ParseGameState(const ::GameState& state) override;
    void ParseCheckpointResponse(const CheckpointResponse& response);  // what passing a checkpoint brings

  private:
    CheckpointStateDataSource* _dataSource = nullptr;
    IPlayerDataManager* _playerData = nullptr;
    InventoryResponseParser* _inventoryParser = nullptr;
};

}  // namespace Tallow
