#pragma once

#include <map>
#include <string>

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/ui/database/StoreTypes.h"

namespace Tallow {

class StoreOfferInfo;
class UIDatabaseProvider;

// The order of the offers in a section. The tables are applied one after the other: smaller numbers come
// first, and values that are missing in a table come last. After that, the cost decides.
struct StoreOfferSortOrder {
    std::map<OfferViewStatus, int32_t> ViewStatusSortOrder;
    std::map<OfferContentType, int32_t> ContentTypeOrder;
    std::map<CostType, int32_t> CostTypeOrder = {
        {CostType::Free, 0}, {CostType::Currency, 1}, {CostType::Mtx, 2}, {CostType::AdWatch, 3}};
    std::map<std::string, int32_t> CurrencySortOrder = {{"Coins", 0}, {"Gems", 1}, {"Brindles", 2}};
    Tallow::CostSortOrder CostSortOrder = Tallow::CostSortOrder::Ascending;

    bool IsBefore(const StoreOfferInfo* left, const StoreOfferInfo* right) const;  // null comes last
};

// Provides the sort orders that the UI database defines for sections.
class StoreOffersSortOrderProvider final : public Larkhill::Object,
                                           public IInitializable,
                                           public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnAppReset() override { _orders.clear(); }

    StoreOfferSortOrder GetSectionOfferSortOrderForOfferType(const std::string& offerType) const;

  private:
    const UIDatabaseProvider* _uiDatabaseProvider = nullptr;
    std::map<std::string, StoreOfferSortOrder> _orders;
};

}  // namespace Tallow
