#include "client/ui/anchors/CrossLayerAnchorManager.h"

#include <algorithm>

#include "client/ui/layers/IUILayerService.h"

namespace Tallow {

void CrossLayerAnchorManager::RegisterNamedAnchorPoint(const std::string& name,
                                                       CrossLayerAnchorPoint& point) {
    auto& points = _activeNamedAnchorPoints[name];
    if (std::count(points.begin(), points.end(), &point)) return;
    points.emplace_back(point);
    AnchorPointRegistered(name, point);
}

void CrossLayerAnchorManager::UnregisterNamedAnchorPoint(const std::string& name,
                                                         CrossLayerAnchorPoint& point) {
    if (std::erase(_activeNamedAnchorPoints[name], &point)) AnchorPointUnregistered(name, point);
}

CrossLayerAnchorPoint* CrossLayerAnchorManager::TryGetNamedAnchorPoint(const std::string& name) const {
    auto found = _activeNamedAnchorPoints.find(name);
    return found == _activeNamedAnchorPoints.end() || found->second.empty() ? nullptr
                                                                            : found->second.back().Get();
}

int32_t CrossLayerAnchorManager::RequestDynamicAnchor(int32_t contentType, const std::string& contentId,
                                                      const std::string& layerId,
                                                      CrossLayerAnchorPoint& anchorPoint,
                                                      int32_t requesterId) {
    if (!_anchorProvider) return kNoProvider;
    const int32_t requestId = _nextRequestId++;
    _activeAnchorRequests[requestId] = {requesterId};
    auto onFetched = [this, requestId, layerId,
                      point = Engine::Ref(anchorPoint)](const DynamicAnchorInstance& instance) {
        auto request = _activeAnchorRequests.find(requestId);
        if (request == _activeAnchorRequests.end()) return _anchorProvider->ReleaseDynamicAnchor(instance);
        request->second.instance = instance;
        _layerManager.SetContentLayer(*instance.Content, layerId);
        instance.Anchor->SetAnchorPoint(point);
    };
    _anchorProvider->FetchDynamicAnchor({contentType, contentId, requestId}, {this, onFetched});
    return requestId;
}

void CrossLayerAnchorManager::ReleaseDynamicAnchor(int32_t requesterId, int32_t requestId) {
    auto request = _activeAnchorRequests.find(requestId);
    if (request == _activeAnchorRequests.end() || request->second.requesterId != requesterId) return;
    const std::optional<DynamicAnchorInstance> instance =
        _activeAnchorRequests.extract(request).mapped().instance;
    if (instance) _anchorProvider->ReleaseDynamicAnchor(*instance);
}

void CrossLayerAnchorManager::ReleaseDynamicAnchorsForRequester(int32_t requesterId) {
    for (const auto& [requestId, request] : std::map(_activeAnchorRequests))
        ReleaseDynamicAnchor(requesterId, requestId);
}

void CrossLayerAnchorManager::ResetDynamicAnchors() {
    for (const auto& [requestId, request] : std::map(_activeAnchorRequests))
        ReleaseDynamicAnchor(request.requesterId, requestId);
}

// ---- Named points and anchors

void NamedCrossLayerAnchorPointBase::OnEnabled() {
    if (AnchorManager()) AnchorManager()->RegisterNamedAnchorPoint(AnchorPointName, *this);
    CrossLayerAnchorPoint::OnEnabled();
}

void NamedCrossLayerAnchorPointBase::OnDisabled() {
    CrossLayerAnchorPoint::OnDisabled();
    if (AnchorManager() && !StayRegisteredWhenInactive)
        AnchorManager()->UnregisterNamedAnchorPoint(AnchorPointName, *this);
}

void NamedCrossLayerAnchorPointBase::OnDestroyed() {
    CrossLayerAnchorPoint::OnDestroyed();
    if (AnchorManager()) AnchorManager()->UnregisterNamedAnchorPoint(AnchorPointName, *this);
}

void NamedCrossLayerAnchorBase::OnEnabled() {
    if (AnchorPointName.empty() || _watchedManager || !AnchorManager()) return;
    _watchedManager = AnchorManager();
    SetAnchorPoint(_watchedManager->TryGetNamedAnchorPoint(AnchorPointName));
    Subscribe<&NamedCrossLayerAnchorBase::OnPointRegistered>(_watchedManager->AnchorPointRegistered, this);
    Subscribe<&NamedCrossLayerAnchorBase::OnPointUnregistered>(_watchedManager->AnchorPointUnregistered,
                                                               this);
}

// With MatchActive, the anchor point may enable this anchor again, so stay subscribed.
void NamedCrossLayerAnchorBase::OnDisabled() {
    if (MatchActive || !_watchedManager) return;
    Unsubscribe<&NamedCrossLayerAnchorBase::OnPointRegistered>(_watchedManager->AnchorPointRegistered, this);
    Unsubscribe<&NamedCrossLayerAnchorBase::OnPointUnregistered>(_watchedManager->AnchorPointUnregistered,
                                                                 this);
    _watchedManager = nullptr;
    SetAnchorPoint(nullptr);
}

void NamedCrossLayerAnchorBase::OnPointRegistered(std::string_view name, CrossLayerAnchorPoint& point) {
    if (name == AnchorPointName && !AnchorPoint()) SetAnchorPoint(&point);
}

void NamedCrossLayerAnchorBase::OnPointUnregistered(std::string_view, CrossLayerAnchorPoint& point) {
    if (&point == AnchorPoint()) SetAnchorPoint(_watchedManager->TryGetNamedAnchorPoint(AnchorPointName));
}

void DynamicAnchorPointBase::RequestDynamicAnchor(int32_t contentType, const std::string& contentId,
                                                  const std::string& layerId) {
    if (_anchorManager && !_anchorRequestId)
        _anchorRequestId = _anchorManager->RequestDynamicAnchor(contentType, contentId, layerId, *this, Id());
}

void DynamicAnchorPointBase::ReleaseDynamicAnchor() {
    if (_anchorManager && _anchorRequestId)
        _anchorManager->ReleaseDynamicAnchor(Id(), *std::exchange(_anchorRequestId, std::nullopt));
}

}  // namespace Tallow
