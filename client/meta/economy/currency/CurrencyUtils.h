#pragma once

#include "client/foundation/events/InstantDooberEventData.h"
#include "client/meta/economy/currency/CurrencyInfo.h"
#include "shared/meta/CurrencyDefinition.proto.h"
#include "shared/meta/InventoryResource.proto.h"

namespace Tallow {

namespace CurrencyDatabaseUtils {

using Definitions = google::protobuf::RepeatedPtrField<CurrencyDefinition>;
const Definitions& GameDefinitions();  // returns the definitions in the shared game data

// Returns the first definition with this alias. For an unknown alias, returns a definition that has only the
// icon for unknown currencies.
const CurrencyDefinition& FindCurrencyDefinition(std::string_view currencyAlias,
                                                 const Definitions& currencyList = GameDefinitions());
std::string GetCurrencyIcon(std::string_view currencyAlias,
                            const Definitions& currencyList = GameDefinitions());
std::string GetScaledCurrencyIcon(std::string_view currencyAlias, int64_t value,
                                  const Definitions& currencyList = GameDefinitions());

DooberType GetCurrencyDooberType(std::string_view currencyAlias);
std::string GetCurrencyLocId(std::string_view currencyAlias);
std::string GetCurrencyDescriptionLocId(std::string_view currencyAlias);

}  // namespace CurrencyDatabaseUtils

namespace CurrencyBalanceUtils {

CurrencyBalance BuildCurrency(const std::string& alias, int64_t balance);
// Fills the list with the currencies of the price, in the order in which currencies are shown.
void SetCurrenciesFromPrice(const google::protobuf::RepeatedPtrField<InventoryResource>& priceList,
                            std::vector<CurrencyInfo>& balanceList);

}  // namespace CurrencyBalanceUtils
}  // namespace Tallow
