/*
 * Keeps the registered layers, finds them by the name of their object, and passes the scrim
 * provider, layer events and safe area insets on to them. A layer that registers late gets the
 * current provider and insets at once, so the order of these calls doesn't matter. Layers are held
 * by references that turn null when a layer is destroyed, which is why the loops test them.
 */
#include "client/ui/layers/UILayerManager.h"

#include <algorithm>

#include "client/ui/layers/Scrims.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

namespace {

// Returns the index of each object among its siblings, from the root down to the layer. The lists of two
// layers, compared with each other, tell which layer is drawn first.
std::vector<int> HierarchyIndicesOf(const UILayer* layer) {
    std::vector<int> indices;
    for (const Engine::SceneObject* object = &layer->Object(); object; object = object->Parent())
        indices.insert(indices.begin(), object->SiblingIndex());
    return indices;
}

}  // namespace

UILayerManager::UILayerManager(SafeAreaTracking safeAreaTracking)
    : _safeAreaTracking(safeAreaTracking), _screenOrientation(Engine::Screen::ScreenOrientation()) {}

void UILayerManager::RegisterLayer(UILayer& layer, bool isDefaultLayer) {
    if (!HasLayer(layer.GetStringId())) _layers.emplace_back(layer);
    if (isDefaultLayer) _defaultLayerId = layer.GetStringId();
    if (_scrimProvider) layer.SetScrimProvider(_scrimProvider);
    RefreshSafeArea();
}

void UILayerManager::UnregisterLayer(UILayer& layer) {
    const UILayer* known = GetLayer(layer.GetStringId());
    if (!known) return;
    std::erase(_layers, known);
    if (_defaultLayerId == layer.GetStringId()) _defaultLayerId.clear();
    LayerUnregistered(layer.GetStringId());
}

void UILayerManager::UnregisterAllLayers() {
    // UnregisterLayer erases from _layers, so the loop needs a copy.
    for (UILayer* layer : std::vector(_layers))
        if (layer) UnregisterLayer(*layer);
}

void UILayerManager::SetScrimProvider(ScrimProvider* provider) {
    _scrimProvider = provider;
    for (UILayer* layer : _layers)
        if (layer) layer->SetScrimProvider(provider);
}

UILayer* UILayerManager::GetLayer(std::string_view layerId) const {
    for (UILayer* layer : _layers)
        if (layer && layer->GetStringId() == layerId) return layer;
    return nullptr;
}

bool UILayerManager::SetContentLayer(LayerContent& content, std::string_view layerId) {
    UILayer* layer = GetLayer(layerId);
    if (!layer) return false;
    if (content.Object().Parent() != &layer->Object()) {
        content.Object().SetParent(&layer->Object());
        content.Object().SetLocalScale({1, 1, 1});
    }
    content.SetContainingLayer(layer);
    return true;
}

bool UILayerManager::DispatchLayerEvent(int32_t eventId, ActionParams eventParameters) {
    // HierarchyIndicesOf dereferences its layer, so null entries must go before the sort.
    std::erase_if(_layers, [](const UILayer* layer) { return !layer; });
    std::vector<Engine::Ref<UILayer>> frontToBack = _layers;
    // Lists are compared from the root down: {0, 3} comes before {0, 1}, and a nested layer {0, 1,
    // 2} before its ancestor {0, 1}.
    std::ranges::stable_sort(frontToBack, std::greater(), HierarchyIndicesOf);
    return std::ranges::any_of(frontToBack, [&](UILayer* layer) {
        // A handler may destroy layers that are still to come in this copy.
        return layer && layer->HandleLayerEvent(eventId, eventParameters);
    });
}

void UILayerManager::Update() {
    const Engine::Screen::Orientation orientation = Engine::Screen::ScreenOrientation();
    // The exchange stores the new orientation and returns the old one, so a turn causes one
    // refresh.
    if (std::exchange(_screenOrientation, orientation) != orientation) RefreshSafeArea();
}

void UILayerManager::RefreshSafeArea() {
    if (_safeAreaTracking == SafeAreaTracking::None) return;
    for (UILayer* layer : _layers)
        if (layer) layer->RefreshSafeArea(SafeAreaUtils::CalculateSafeAreaPercentages(_safeAreaTracking));
}

}  // namespace Tallow
