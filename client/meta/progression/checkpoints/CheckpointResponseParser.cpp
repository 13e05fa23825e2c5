#include "client/meta/progression/checkpoints/CheckpointResponseParser.h"

#include "client/meta/progression/checkpoints/CheckpointStateDataSource.h"
#include "shared/dto/gamestate/GameState.pb.h"

namespace Tallow {

INJECT_FIELDS(CheckpointResponseParser, Larkhill::Object, _dataSource)

void CheckpointResponseParser::ParseGameState(const ::GameState& state) {
    if (!state.CheckpointsGameState().Checkpoints().empty())
        _dataSource->Override(state.CheckpointsGameState());
}

}  // namespace Tallow
