#include "client/ui/popups/PopupService.h"

#include <algorithm>

#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/layers/IUILayerService.h"

namespace Tallow {

INJECT_FIELDS(PopupService, Larkhill::Object, _layerManager, _popupProvider)

void PopupService::RegisterPopupProvider(IPopupProvider& provider) {
    _popupProvider = &provider;
    for (auto& [layer, queue] : _layerContentManagers)
        queue.RegisterPopupProvider(provider);
}

int32_t PopupService::ActivatePopup(const std::string& popupId, UILayerType layer, PopupDetails details,
                                    PopupPosition position) {
    NotifyTutorial("PopupActivated");
    if (!_layerManager->GetLayer(layer)) return INVALID_ID;
    auto queue =
        _layerContentManagers.try_emplace(layer, layer, *_layerManager, *_popupProvider, PopupActivated)
            .first;
    const int32_t instanceId = _nextPopupInstanceId++;
    queue->second.ActivatePopup({popupId, std::move(details), instanceId}, position);
    return instanceId;
}

bool PopupService::DeactivatePopup(UILayerType layer, int32_t instanceId) {
    auto queue = _layerContentManagers.find(layer);
    return queue != _layerContentManagers.end() && queue->second.DeactivatePopup(instanceId);
}

void PopupService::DeactivateAllPopups() {
    for (auto& [layer, queue] : _layerContentManagers)
        queue.DeactivateAllPopups();
}

void PopupService::OnAppReset() {
    for (auto& [layer, queue] : _layerContentManagers)
        queue.Abandon();
}

bool PopupService::IsPopupActive(int32_t instanceId) const {
    return std::ranges::any_of(_layerContentManagers,
                               [&](auto& each) { return each.second.IsPopupActive(instanceId); });
}

bool PopupService::IsPopupDisplayed(int32_t instanceId) const {
    return std::ranges::any_of(_layerContentManagers,
                               [&](auto& each) { return each.second.IsPopupDisplayed(instanceId); });
}

bool PopupService::IsAnyPopupActive() const {
    return std::ranges::any_of(_layerContentManagers, [](auto& each) { return each.second.HasPopup(); });
}

bool PopupService::AreAnyPopupsInTransition() const {
    return std::ranges::any_of(_layerContentManagers,
                               [](auto& each) { return each.second.IsInTransition(); });
}

}  // namespace Tallow
