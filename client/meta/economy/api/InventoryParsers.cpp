#include "client/meta/economy/api/InventoryParsers.h"

#include "client/meta/economy/offers/OfferDataSource.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/inventory/InventoryGameState.proto.h"

namespace Tallow {

INJECT_FIELDS(InventoryResponseParser, Larkhill::Object, _currencyDataSource, _inventoryDataSource)

void InventoryResponseParser::ParseInventoryResponse(const InventoryResponse& response) {
    _currencyDataSource->Override(response.Currencies());
    _inventoryDataSource->Override(response.Items());
}

INJECT_FIELDS(InventoryGameStateParser, Larkhill::Object, _currencyDataSource, _inventoryDataSource,
              _offerDataSource)

void InventoryGameStateParser::ParseGameState(const ::GameState& state) {
    const InventoryGameState& inventory = state.InventoryGameState();
    _inventoryDataSource->Update(inventory.Items());
    _currencyDataSource->Update(inventory.Currencies());
    if (!inventory.Offers().empty()) _offerDataSource->Update(inventory.Offers());
}

}  // namespace Tallow
