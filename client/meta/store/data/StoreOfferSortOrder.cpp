#include "client/meta/store/data/StoreOfferSortOrder.h"

#include "client/foundation/log/TallowLog.h"
#include "client/meta/store/data/StoreOfferInfo.h"
#include "client/ui/database/UIDatabaseProvider.h"

namespace Tallow {

namespace {

// Fills a table for sorting with the rows from the UI database. If there are no rows, the table keeps its
// default.
template <class Key, class Row>
void ReadSortTable(std::map<Key, int32_t>& table, const std::vector<Row>& rows, Key Row::* key) {
    if (!rows.empty()) table.clear();
    for (const Row& row : rows)
        table.emplace(row.*key, row.SortOrder);
}

void LogInvalidSortData(const std::string& what) {
    TallowLog::Error(LogCategory::Store,
                     "Error parsing the store offer sort data from ui meta data: Invalid " + what);
}

}  // namespace

bool StoreOfferSortOrder::IsBefore(const StoreOfferInfo* left, const StoreOfferInfo* right) const {
    if (!left || !right) return left && !right;
    const bool areCurrencies =
        left->OfferCostType() == CostType::Currency && right->OfferCostType() == CostType::Currency;
    const auto placeIn = [](const auto& table, const auto& key) {
        return table.contains(key) ? table.at(key) : INT32_MAX;
    };
    const auto placeOf = [&](const StoreOfferInfo& offer) {
        const float cost = offer.GetOfferCostForSorting();
        return std::tuple(placeIn(ViewStatusSortOrder, offer.ViewStatus()),
                          placeIn(ContentTypeOrder, offer.ContentType()),
                          areCurrencies ? placeIn(CurrencySortOrder, offer.OfferCostCurrencyAlias())
                                        : placeIn(CostTypeOrder, offer.OfferCostType()),
                          CostSortOrder == Tallow::CostSortOrder::Ascending ? cost : -cost);
    };
    return placeOf(*left) < placeOf(*right);
}

INJECT_FIELDS(StoreOffersSortOrderProvider, Larkhill::Object, _uiDatabaseProvider)

void StoreOffersSortOrderProvider::Initialize(Larkhill::Callback<> onInitialized) {
    for (const SectionSlotSortData& data : _uiDatabaseProvider->GetSectionSlotSortData()) {
        if (data.OfferType.empty()) {
            LogInvalidSortData("offer type");
            continue;
        }
        StoreOfferSortOrder& order = _orders[data.OfferType];
        ReadSortTable(order.ViewStatusSortOrder, data.ViewStatusSortOrderData,
                      &ViewStatusSortOrder::ViewStatus);
        ReadSortTable(order.ContentTypeOrder, data.ContentSortOrderData, &ContentSortOrder::ContentType);
        ReadSortTable(order.CostTypeOrder, data.CostTypeSortOrderData, &CostTypeSortOrder::Type);
        ReadSortTable(order.CurrencySortOrder, data.CurrencySortOrderData, &CurrencySortOrder::CurrencyAlias);
        if (order.CurrencySortOrder.erase("")) LogInvalidSortData("currency alias");
        order.CostSortOrder = data.CostSortOrder;
    }
    onInitialized();
}

StoreOfferSortOrder StoreOffersSortOrderProvider::GetSectionOfferSortOrderForOfferType(
    const std::string& offerType) const {
    const auto found = _orders.find(offerType);
    return found == _orders.end() ? StoreOfferSortOrder() : found->second;
}

}  // namespace Tallow
