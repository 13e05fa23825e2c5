#include "client/ui/canvasless/CanvaslessUI.h"

#include <cmath>
#include <mutex>

#include "client/ui/core/UINumbers.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/layout/LayoutElement.h"
#include "engine/math/Scalar.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"

namespace Tallow {

using Engine::Axis;

AUTHORED(CanvaslessUIContainer);
AUTHORED(CanvaslessUISpriteOrderController);
AUTHORED(CanvaslessUITextOrderController);
AUTHORED(CanvaslessUISpriteController);
AUTHORED(CanvaslessUITextController);

void CanvaslessUIContainer::OnRelativePositionToCameraChanged() {
    if (!_camera) _camera = Engine::Camera::Main();
    if (_camera && CalculateNewSortingOrder()) BaseSortingOrderChanged(_currentBaseSortingOrder);
}

bool CanvaslessUIContainer::CalculateNewSortingOrder() {
    const Engine::Vector3 way = _camera->Object().Position() - Object().Position();
    const float distance = std::hypot(way.x, way.y, way.z);
    if (Engine::Approximately(distance, _previousDistance)) return false;
    _previousDistance = distance;
    _currentBaseSortingOrder = -UINumbers::FloorToInt(distance);
    return true;
}

bool CanvaslessUIContainer::CalculateNewSortingOrderFast() {
    const Engine::Vector3 way = _camera->Object().Position() - Object().Position();
    const int32_t order = UINumbers::FloorToInt(way.x + way.y + way.z);
    return std::exchange(_currentBaseSortingOrder, order) != order;
}

// ---- The order

void CanvaslessUIRendererOrderController::InitializeRenderer(Engine::Drawable* renderer,
                                                             std::string_view sortingLayer) {
    _renderer = renderer;
    if (!renderer) return;
    _relativeOrderInLayer = renderer->SortingOrder;
    // Names all sorting layers of the game, from back to front: the world, sprites, texts.
    static std::once_flag layersNamed;
    std::call_once(layersNamed, Engine::SortingLayer::SetNames,
                   std::vector<std::string>{"Default", "UI_3D_Sprites", "UI_3D_Text"});
    renderer->SortingLayer = Engine::SortingLayer::Find(sortingLayer);
}

int32_t CanvaslessUIRendererOrderController::CurrentAbsoluteSortingOrder() const {
    return _renderer ? _renderer->SortingOrder : _relativeOrderInLayer;
}

void CanvaslessUIRendererOrderController::SetOrderInLayer(int32_t order) {
    if (std::exchange(_relativeOrderInLayer, order) != order) OnBaseSortingOrderChanged(0);
}

void CanvaslessUIRendererOrderController::OnBaseSortingOrderChanged(int32_t baseOrder) {
    if (_renderer) _renderer->SortingOrder = baseOrder + _relativeOrderInLayer;
}

void CanvaslessUIRendererOrderController::OnEnabled() {
    if (!_canvaslessUiContainer) _canvaslessUiContainer = Object().GetAbove<CanvaslessUIContainer>();
    if (_canvaslessUiContainer)
        Subscribe<&CanvaslessUIRendererOrderController::OnBaseSortingOrderChanged>(
            _canvaslessUiContainer->BaseSortingOrderChanged, this);
}

void CanvaslessUIRendererOrderController::OnDisabled() {
    if (_canvaslessUiContainer)
        Unsubscribe<&CanvaslessUIRendererOrderController::OnBaseSortingOrderChanged>(
            _canvaslessUiContainer->BaseSortingOrderChanged, this);
}

void CanvaslessUISpriteOrderController::OnCreated() {
    InitializeRenderer(Object().Get<Engine::SpriteRenderer>(), "UI_3D_Sprites");
}

void CanvaslessUITextOrderController::OnCreated() {
    InitializeRenderer(Object().Get<Engine::Canvas>(), "UI_3D_Text");
}

// ---- The size

Engine::LayoutSizes CanvaslessUISpriteController::Measure(Axis axis) const {
    const auto* renderer = Object().Get<Engine::SpriteRenderer>();
    return {0, renderer && renderer->Sprite ? Along(renderer->Sprite->Size(), axis) : 0};
}

void CanvaslessUISpriteController::OnEnabled() {
    CanvaslessUISpriteOrderController::OnEnabled();
    UpdateScale();
}

void CanvaslessUISpriteController::UpdateScale() {
    const auto* renderer = Object().Get<Engine::SpriteRenderer>();
    if (!renderer || !renderer->IsActive() || !renderer->Sprite || !Object().HasRect()) return;
    const Engine::Vector2 sprite = renderer->Sprite->Size();
    Object().SetLocalScale(
        {Object().Size().x / sprite.x, Object().Size().y / sprite.y, Object().LocalScale().z});
}

Engine::LayoutSizes CanvaslessUITextController::Measure(Axis axis) const {
    const bool isWidth = axis == Axis::Horizontal;
    const float least = isWidth ? LayoutMinWidth : LayoutMinHeight;
    const auto* label = Object().Get<Engine::Label>();
    return {least, std::max(least, !label    ? 0
                                   : isWidth ? label->PreferredWidth()
                                             : label->PreferredHeight())};
}

void CanvaslessUITextController::OnEnabled() {
    CanvaslessUITextOrderController::OnEnabled();
    if (IgnoreLayout && !Object().Get<Engine::LayoutElement>())
        Object().Add<Engine::LayoutElement>().SetIgnoresLayout(true);
    OnTextChanged();
}

void CanvaslessUITextController::OnTextChanged() {
    if (FitRectToWidth) Object().SetSize({Measure(Axis::Horizontal).preferred, Object().Size().y});
    if (FitRectToHeight) Object().SetSize({Object().Size().x, Measure(Axis::Vertical).preferred});
    Engine::Layout::MarkDirty(Object());
}

}  // namespace Tallow
