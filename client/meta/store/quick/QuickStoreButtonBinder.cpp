#include "client/meta/economy/costs/CostModel.h"
#include "client/meta/economy/costs/CurrencyModels.h"
#include "client/meta/store/quick/QuickStoreController.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/widgets/ActionSources.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// A binder for a button with one or more prices. A click opens the quick store for the first price that the
// player can't pay.
class QuickStoreButtonBinder final : public ButtonBinderBase<ModelBase> {
    INJECTABLE(SmartBinderBase, _quickStoreController);

    void Refresh() override {}

    void OnButtonClick() override {
        if (!DataContext()) return;
        if (const auto* prices = DataContext()->Cast<ListModelCollection>()) {
            for (ModelBase* price : prices->GetIndexedModels())
                if (TryShowQuickStore(*price)) return;
        } else {
            TryShowQuickStore(*DataContext());
        }
    }

    bool TryShowQuickStore(ModelBase& price) {
        if (const auto* cost = price.Cast<CostModel>())
            return cost->Info() && _quickStoreController->TryShowQuickStore(*cost->Info(), false);
        const auto* currency = price.Cast<CurrencyCostModel>();
        return currency && _quickStoreController->TryShowQuickStore(currency->CurrencyInfo().Alias,
                                                                    currency->BalanceNeeded(), false);
    }

    QuickStoreController* _quickStoreController = nullptr;
};
AUTHORED(QuickStoreButtonBinder);

}  // namespace Tallow
