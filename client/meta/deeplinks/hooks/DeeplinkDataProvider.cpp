#include "client/meta/deeplinks/hooks/DeeplinkDataProvider.h"

#include "client/ui/models/PrimitiveModels.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(DeeplinkDataProvider, UIDataProviderBase);
INJECT_FIELDS(DeeplinkDataProvider, UIDataProvider, _scrollDataManager)

void DeeplinkDataProvider::Initialize() {
    auto storeScroll = AddModel(NewModel<TallowModelBase>("DeeplinkStoreScroll"));
    _storeScrollPosition = storeScroll->AddModel(FloatModel::Create("ScrollPosition", 1));  // 1 is the top
    Subscribe<&DeeplinkDataProvider::OnScrollTarget>(_scrollDataManager->DataUpdated(), this);
}

void DeeplinkDataProvider::OnScrollTarget(const DeeplinkUiScrollInfo& target) {
    const bool isOurs = target.Domain == DeeplinkDomain::Store;
    // Use ForceSetValue, which also announces an unchanged value. The player may have scrolled away after an
    // earlier deeplink to the same position in the list.
    if (isOurs) _storeScrollPosition->ForceSetValue(target.Data);
    _scrollDataManager->SetHookComplete(isOurs);
}

}  // namespace Tallow
