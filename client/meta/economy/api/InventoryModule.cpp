#include "client/meta/economy/api/InventoryModule.h"

#include "client/meta/economy/api/InventoryParsers.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/offers/OfferDataManager.h"
#include "client/meta/economy/offers/OfferDataSource.h"

namespace Tallow {

void InventoryModule::Configure() {
    BindConcreteType<InventoryDataSource>();
    BindConcreteType<CurrencyDataSource>();
    BindConcreteType<CurrencyDataManager>();
    BindConcreteType<OfferDataSource>();
    BindConcreteType<OfferDataManager>();
    BindConcreteType<InventoryResponseParser>();
    BindInterfaceFromTo<IGameStateParser, InventoryGameStateParser>(Scope::SINGLETON, "InventoryGameState");
}

}  // namespace Tallow
