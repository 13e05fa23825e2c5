#pragma once

#include "client/meta/deeplinks/hooks/DeeplinkUiDataManager.h"
#include "client/ui/core/UIDataProvider.h"

namespace Tallow {

class FloatModel;

// Provides the position to which a deeplink scrolls the store's list, as
// "DeeplinkStoreScroll.ScrollPosition".
class DeeplinkDataProvider final : public UIDataProvider {
    INJECTABLE();

    void Initialize() override;
    void OnScrollTarget(const DeeplinkUiScrollInfo& target);

    DeeplinkUiScrollDataManager* _scrollDataManager = nullptr;
    ModelRef<FloatModel> _storeScrollPosition;
};

}  // namespace Tallow
