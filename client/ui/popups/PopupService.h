#pragma once

#include <map>

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/ui/popups/PopupLayerContentManager.h"

namespace Tallow {

class PopupService final : public Larkhill::Object, public IUIPopupService, public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    // Replaces the injected provider on all layers. The new provider must also release the popups that the
    // old one has loaded.
    void RegisterPopupProvider(IPopupProvider& provider);

    int32_t ActivatePopup(const std::string& popupId, UILayerType layer, PopupDetails details,
                          PopupPosition position) override;
    bool DeactivatePopup(UILayerType layer, int32_t instanceId) override;
    void DeactivateAllPopups() override;

    bool IsPopupActive(int32_t instanceId) const override;
    bool IsPopupDisplayed(int32_t instanceId) const override;
    bool IsAnyPopupActive() const override;
    bool AreAnyPopupsInTransition() const override;

    void OnAppReset() override;

  private:
    IUILayerService* _layerManager = nullptr;
    IPopupProvider* _popupProvider = nullptr;
    std::map<UILayerType, PopupLayerContentManager> _layerContentManagers;
    int32_t _nextPopupInstanceId = 0;
};

}  // namespace Tallow
