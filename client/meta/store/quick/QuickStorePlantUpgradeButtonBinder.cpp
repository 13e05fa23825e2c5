#include "client/meta/economy/currency/CurrencyKeys.h"
#include "client/meta/economy/offers/UpgradeOffers.h"
#include "client/meta/store/quick/QuickStoreController.h"
#include "client/meta/units/models/PlantModel.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/ui/widgets/ActionSources.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// A binder for a button that upgrades a plant. A click opens the quick store for the first currency that is
// missing.
class QuickStorePlantUpgradeButtonBinder final : public ButtonBinderBase<PlantModel> {
    INJECTABLE(SmartBinderBase, _quickStoreController, _plantDataManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ButtonBinderBase::Fields(f);
        f("UpgradeType", &T::_upgradeType);
    }

  private:
    void Refresh() override {}

    void OnButtonClick() override {
        const PlantInfo* plant =
            DataContext() ? _plantDataManager->TryGetPlantInfoById(DataContext()->PlantId()) : nullptr;
        if (!plant || (_upgradeType == PlantUpgradeType::Level && plant->SeedCount < plant->SeedsNeeded))
            return;

        // If several currencies are missing, offer gems and coins last. The player can always buy gems and
        // coins, but they are of no use without the other currencies.
        std::vector<CurrencyInfo> costs = plant->LevelInfo(_upgradeType).CostToLevelUp;
        std::ranges::stable_partition(costs, [](const CurrencyInfo& cost) {
            return cost.Alias != CurrencyKeys::GemsAlias && cost.Alias != CurrencyKeys::CoinsAlias;
        });
        for (const CurrencyInfo& cost : costs)
            if (_quickStoreController->TryShowQuickStore(cost.Alias, cost.Balance, false)) return;
    }

    QuickStoreController* _quickStoreController = nullptr;
    PlantDataManager* _plantDataManager = nullptr;
    PlantUpgradeType _upgradeType = PlantUpgradeType::Level;
};
AUTHORED(QuickStorePlantUpgradeButtonBinder);

}  // namespace Tallow
