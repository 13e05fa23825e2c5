#pragma once

#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/network/responses/GameApiResponseParser.h"

namespace Tallow {

class OfferDataSource;

// Updates the data sources with the inventory from a response. Use it only for responses that don't contain
// the player's state: the InventoryGameStateParser handles that state.
class InventoryResponseParser final : public Larkhill::Object {
    INJECTABLE();

  public:
    void ParseInventoryResponse(const InventoryResponse& response);  // replaces the whole inventory
    void ParseCurrencies(const CurrencyBalanceList& currencies) { _currencyDataSource->Update(currencies); }
    void ParseInventoryItems(const InventoryItemList& items) { _inventoryDataSource->Update(items); }

  private:
    CurrencyDataSource* _currencyDataSource = nullptr;
    InventoryDataSource* _inventoryDataSource = nullptr;
};

// Updates the data sources with the inventory from the player's state.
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
