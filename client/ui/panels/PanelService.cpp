#include "client/ui/panels/PanelService.h"

#include <algorithm>

#include "client/ui/interaction/ITutorialScriptManager.h"

namespace Tallow {

void IUIPanelService::RequestPanelActivation(int32_t callerId, const std::string& panelId) {
    NotifyTutorial("PanelActivated");
    RequestPanelActivation(callerId, PanelPlacement{panelId});
}

void PanelService::RequestPanelActivation(int32_t callerId, const PanelPlacement& placement) {
    if (File({callerId, placement, true})) Reconcile(placement.PanelId, false);
}

void PanelService::RequestPanelSuspension(int32_t callerId, const std::string& panelId,
                                          bool deactivateImmediately) {
    // If the first request for a panel is to hide it, the panel stays as it is, because code may have shown
    // it without a request.
    const bool hadRequests = _panelRequests.contains(panelId);
    if (File({callerId, {panelId}, false}) && hadRequests) Reconcile(panelId, deactivateImmediately);
}

// Stores a request. If its caller already has a request for the panel, the new request replaces it at the
// same index. Returns true if the request is the last one in the list: the last request decides whether the
// panel is shown.
bool PanelService::File(PanelRequest request) {
    std::vector<PanelRequest>& requests = _panelRequests[request.Placement.PanelId];
    auto own = std::ranges::find(requests, request.RequesterId, &PanelRequest::RequesterId);
    if (own == requests.end()) own = requests.emplace(own);
    *own = std::move(request);
    return own + 1 == requests.end();
}

void PanelService::UnregisterPanelRequest(int32_t callerId, const std::string& panelId, bool immediate) {
    auto listed = _panelRequests.find(panelId);
    if (listed == _panelRequests.end() || listed->second.empty()) return;
    const bool decided = listed->second.back().RequesterId == callerId;
    std::erase_if(listed->second,
                  [&](const PanelRequest& request) { return request.RequesterId == callerId; });
    if (decided) Reconcile(panelId, immediate);
}

void PanelService::Reconcile(const std::string& panelId, bool immediate) {
    const std::vector<PanelRequest>& requests = _panelRequests[panelId];
    const bool isWanted = !requests.empty() && requests.back().IsDesiredActive;
    const bool isPresent = IsPanelRequestedAndNotAnimatingOut(panelId);
    // If `immediate` is true, activate even a panel that is shown already, because it may have to move to
    // another layer.
    if (isWanted && (immediate || !isPresent))
        PanelManager::ActivatePanel(PanelPlacement(requests.back().Placement), false, {});
    if (!isWanted && (immediate || isPresent)) PanelManager::DeactivatePanel(panelId, immediate);
}

void PanelService::ActivatePanel(const PanelPlacement& placement, bool skipAnimation,
                                 Initializer initializer) {
    if (!_panelRequests.contains(placement.PanelId))
        PanelManager::ActivatePanel(placement, skipAnimation, initializer);
}

void PanelService::DeactivatePanel(const std::string& panelId, bool skipAnimation) {
    if (!_panelRequests.contains(panelId)) PanelManager::DeactivatePanel(panelId, skipAnimation);
}

void PanelService::Reset(bool skipAnimation) {
    _panelRequests.clear();
    PanelManager::Reset(skipAnimation);
}

void PanelService::SoftReset() {
    _panelRequests.clear();
    PanelManager::SoftReset();
}

}  // namespace Tallow
