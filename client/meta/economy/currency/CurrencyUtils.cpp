#include "client/meta/economy/currency/CurrencyUtils.h"

#include "client/foundation/text/Unicode.h"
#include "client/meta/economy/currency/CurrencyKeys.h"
#include "content/meta/MetaContent.h"
#include "shared/dto/SharedGameData.proto.h"

namespace Tallow {

CurrencyInfo::CurrencyInfo(std::string alias, int64_t balance) : Alias(std::move(alias)), Balance(balance) {
    const CurrencyDefinition& definition = CurrencyDatabaseUtils::FindCurrencyDefinition(Alias);
    Id = definition.MarketplaceDefinitionId();
    Icon = definition.IconName();
    Cap = definition.Cap();
}

namespace CurrencyDatabaseUtils {

const Definitions& GameDefinitions() { return MetaContent::Get().CurrencyDatabase().Currencies(); }

const CurrencyDefinition& FindCurrencyDefinition(std::string_view currencyAlias,
                                                 const Definitions& currencyList) {
    for (const CurrencyDefinition& definition : currencyList)
        if (definition.Alias() == currencyAlias) return definition;
    static const CurrencyDefinition DefaultCurrencyDefinition = [] {
        CurrencyDefinition unknown;
        unknown.SetIconName("atlas.currencies.icon_unknown");
        unknown.MutableScaledIcon();
        return unknown;
    }();
    return DefaultCurrencyDefinition;
}

std::string GetCurrencyIcon(std::string_view currencyAlias, const Definitions& currencyList) {
    return FindCurrencyDefinition(currencyAlias, currencyList).IconName();
}

std::string GetScaledCurrencyIcon(std::string_view currencyAlias, int64_t value,
                                  const Definitions& currencyList) {
    const CurrencyDefinition& definition = FindCurrencyDefinition(currencyAlias, currencyList);
    for (const auto& icon : definition.ScaledIcon().IconList())
        if (icon.MinLimit() <= value && value <= icon.MaxLimit()) return icon.IconName();
    return definition.IconName();
}

DooberType GetCurrencyDooberType(std::string_view currencyAlias) {
    using enum DooberType;
    using namespace CurrencyKeys;
    constexpr std::pair<std::string_view, DooberType> kTypes[] = {
        {GemsAlias, Gems},       {CoinsAlias, Coins},         {HotSauceAlias, HotSauce},
        {BeakersAlias, Beakers}, {LaurelsAlias, Laurels},     {BrindlesAlias, Brindles},
        {SpinAlias, Spins},      {HappinessAlias, Happiness}, {HardHatsAlias, HardHats},
        {CluesAlias, Clues},
    };
    for (const auto& [alias, type] : kTypes)
        if (alias == currencyAlias) return type;
    return Unknown;
}

std::string GetCurrencyLocId(std::string_view currencyAlias) {
    return "CURRENCY_" + Vantor::Text::Unicode::ToUpper(currencyAlias);
}

std::string GetCurrencyDescriptionLocId(std::string_view currencyAlias) {
    return "TOOLTIP_" + Vantor::Text::Unicode::ToUpper(currencyAlias);
}

}  // namespace CurrencyDatabaseUtils

namespace CurrencyBalanceUtils {

CurrencyBalance BuildCurrency(const std::string& alias, int64_t balance) {
    CurrencyBalance currency;
    currency.SetCurrencyAlias(alias);
    currency.SetBalance(balance);
    return currency;
}

void SetCurrenciesFromPrice(const google::protobuf::RepeatedPtrField<InventoryResource>& priceList,
                            std::vector<CurrencyInfo>& balanceList) {
    balanceList.clear();
    for (const InventoryResource& resource : priceList)
        if (resource.Type() == ::CurrencyAlias)
            balanceList.emplace_back(resource.Value(), resource.Quantity());
    std::ranges::stable_sort(balanceList, {},
                             [](const CurrencyInfo& info) { return CurrencyKeys::IndexOf(info.Alias); });
}

}  // namespace CurrencyBalanceUtils
}  // namespace Tallow
