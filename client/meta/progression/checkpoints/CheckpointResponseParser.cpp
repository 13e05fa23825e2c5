#include "client/meta/progression/checkpoints/CheckpointResponseParser.h"

#include "client/meta/economy/api/InventoryParsers.h"
#include "client/meta/progression/checkpoints/CheckpointStateDataSource.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "shared/dto/CheckpointDTO.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"

namespace Tallow {

INJECT_FIELDS(CheckpointResponseParser, Larkhill::Object, _dataSource, _playerData, _inventoryParser)

void CheckpointResponseParser::ParseGameState(const ::GameState& state) {
    if (!state.CheckpointsGameState().Checkpoints().empty())
        _dataSource->Override(state.CheckpointsGameState());
}

void CheckpointResponseParser::ParseCheckpointResponse(const CheckpointResponse& response) {
    for (const auto& [flag, isSet] : response.TutorialFlags())
        _playerData->SetTutorialFlag(flag, isSet);
    for (const auto& [counter, count] : response.TutorialCounters())
        _playerData->SetTutorialStat(counter, count);
    _inventoryParser->ParseCurrencies(response.Currencies());
    _inventoryParser->ParseInventoryItems(response.Inventory());
}

}  // namespace Tallow
