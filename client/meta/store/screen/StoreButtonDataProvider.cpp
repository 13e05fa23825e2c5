#include "client/meta/progression/features/FeatureUnlockDataManager.h"
#include "client/meta/progression/features/FeatureUnlockModel.h"
#include "client/ui/core/UIDataProvider.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides "StoreFeature.IsUnlocked", which tells whether a screen has to show the button that opens the
// store.
class StoreButtonDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _features);

    void Initialize() override {
        _store = AddModel(NewModel<FeatureUnlockModel>(
            "StoreFeature", _features->GetFeatureUnlockInfo(UnlockableFeature::Store)));
        Subscribe<&StoreButtonDataProvider::OnFeaturesUpdated>(_features->DataUpdated(), this);
    }

    void OnFeaturesUpdated(const std::vector<FeatureUnlockInfo>&) {
        _store->UpdateUnlockStatus(_features->GetFeatureUnlockInfo(UnlockableFeature::Store));
    }

    FeatureUnlockDataManager* _features = nullptr;
    ModelRef<FeatureUnlockModel> _store;
};
AUTHORED(StoreButtonDataProvider, UIDataProviderBase);

}  // namespace Tallow
