#pragma once

#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/network/responses/GameApiResponseParser.h"

namespace Tallow {

class OfferDataSource;

// Takes the inventory of an answer that is no envelope to its data sources.
class InventoryResponseParser final : public Larkhill::Object {
    INJECTABLE();

  public:
    void ParseInventoryResponse(const InventoryResponse& response);  // the whole inventory
    void ParseCurrencies(const CurrencyBalanceList& currencies) { _currencyDataSource->Update(currencies); }
    void ParseInventoryItems(const InventoryItemList& items) { _inventoryDataSource->Update(items); }

  private:
    CurrencyDataSource* _currencyDataSource = nullptr;
    InventoryDataSource* _inventoryDataSource = nullptr;
};

// The same for the inventory's section of the player's state.
class InventoryGameStateParser final : public Larkhill::Object, public IGameStateParser {
    INJECTABLE();

  public:
    void ParseGameState(const ::GameState& state) override;

  private:
    CurrencyDataSource* _currencyDataSource = nullptr;
    InventoryDataSource* _inventoryDataSource = nullptr;
    OfferDataSource* _offerDataSource = nullptr;
};

}  // namespace Tallow
