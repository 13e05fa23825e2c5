#include "client/meta/deeplinks/hooks/DeeplinkUiDataManager.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Tells the store's list where a link wants it, as "DeeplinkStoreScroll.ScrollPosition".
class DeeplinkDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _scrollDataManager);

    void Initialize() override {
        auto storeScroll = AddModel(NewModel<TallowModelBase>("DeeplinkStoreScroll"));
        _storeScrollPosition = storeScroll->AddModel(FloatModel::Create("ScrollPosition"));
        Subscribe<&DeeplinkDataProvider::OnScrollTarget>(_scrollDataManager->DataUpdated(), this);
    }

    void OnDispose() override {
        Unsubscribe<&DeeplinkDataProvider::OnScrollTarget>(_scrollDataManager->DataUpdated(), this);
        UIDataProvider::OnDispose();
    }

    void OnScrollTarget(const DeeplinkUiScrollInfo& target) {
        const bool isOurs = target.Domain == DeeplinkDomain::Store;
        // Also to the same place again: the player may have scrolled away.
        if (isOurs) _storeScrollPosition->ForceSetValue(target.Data);
        _scrollDataManager->SetHookComplete(isOurs);
    }

    DeeplinkUiScrollDataManager* _scrollDataManager = nullptr;
    ModelRef<FloatModel> _storeScrollPosition;
};
AUTHORED(DeeplinkDataProvider, UIDataProviderBase);

}  // namespace Tallow
