#pragma once

#include <deque>
#include <optional>

#include "client/ui/popups/IUIPopupService.h"
#include "engine/core/Ref.h"

namespace Tallow {

class IPopupProvider;
class IUILayerService;
class PanelBase;
class PopupBase;

struct QueuedPopupData {
    std::string PopupId;
    PopupDetails InitializationObject;
    int32_t PopupInstanceId;
};

// The popups of one layer: the displayed popup, a queue of urgent popups, and a stack of the other popups,
// which are shown when there are no urgent ones.
class PopupLayerContentManager final : public Larkhill::Object {
  public:
    PopupLayerContentManager(UILayerType layer, IUILayerService& layerManager, IPopupProvider& popupProvider,
                             const Listeners<std::string_view>& popupActivated);

    void RegisterPopupProvider(IPopupProvider& provider) { _popupProvider = &provider; }

    void ActivatePopup(QueuedPopupData data, PopupPosition position);
    bool DeactivatePopup(int32_t instanceId);
    void DeactivateAllPopups();
    void Abandon();  // removes all popups without running their actions

    bool IsPopupDisplayed(int32_t instanceId) const;
    bool IsPopupActive(int32_t instanceId) const;
    bool HasPopup() const;
    bool IsInTransition() const;

  private:
    void DisplayNextPopup();
    void OnPopupFetchComplete(PopupBase* popup);
    void HideDisplayedPopup();
    void OnPopupHideComplete();
    void OnPopupClosed();
    void ReleaseDisplayedPopup();

    const UILayerType _layer;
    IUILayerService& _layerManager;
    IPopupProvider* _popupProvider;
    const Listeners<std::string_view>& _popupActivated;

    std::optional<QueuedPopupData> _displayedPopupData;  // set as soon as the popup starts to load
    Engine::Ref<PopupBase> _displayedPopup;
    std::deque<QueuedPopupData> _pendingPopupData;  // urgent popups, which are shown before all others
    // The popups that wait in line, and those that an urgent popup has pushed aside. The last one is shown
    // first.
    std::deque<QueuedPopupData> _hiddenPopupData;
    bool _isWaitingForFetch = false;
    bool _shouldCloseFetchedPopup = false;
    bool _isPushingAside = false;
};

}  // namespace Tallow
