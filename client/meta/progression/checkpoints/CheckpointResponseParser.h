#pragma once

#include "client/network/responses/GameApiResponseParser.h"

namespace Tallow {

class CheckpointStateDataSource;

// Takes the checkpoints of an answer to their source. A section without any is no news.
class CheckpointResponseParser final : public Larkhill::Object, public IGameStateParser {
    INJECTABLE();

  public:
    void ParseGameState(const ::GameState& state) override;

  private:
    CheckpointStateDataSource* _dataSource = nullptr;
};

}  // namespace Tallow
