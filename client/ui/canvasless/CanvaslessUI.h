#pragma once

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/core/Listeners.h"
#include "engine/layout/Layout.h"

namespace Engine {
class Camera;
class Drawable;
}  // namespace Engine

namespace Tallow {

// Contains icons and labels in the world. Its icons are drawn over the icons of containers that are farther
// from the camera, and its labels over the labels of those containers. All labels are drawn over all icons.
class CanvaslessUIContainer : public Larkhill::GameComponent {
  public:
    Listeners<int32_t> BaseSortingOrderChanged;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("camera", &T::_camera)("OnRelativePositionToCameraChanged", &T::OnRelativePositionToCameraChanged);
    }

    void OnRelativePositionToCameraChanged();  // call it after moving the container or the camera

  protected:
    // Calculates the sorting order from the distance to the camera. Returns true if the order may have
    // changed; the caller then raises BaseSortingOrderChanged.
    virtual bool CalculateNewSortingOrder();
    // An override of CalculateNewSortingOrder can call this function instead of its base. It is faster,
    // because it adds up x, y and z instead of calculating the distance to the camera.
    bool CalculateNewSortingOrderFast();

  private:
    Engine::Ref<Engine::Camera> _camera;  // null: the main camera
    int32_t _currentBaseSortingOrder = 0;
    float _previousDistance = -1;
};

// Sets the sorting order of the renderer on the same object: the order of the container around it, plus this
// component's own order.
class CanvaslessUIRendererOrderController : public Larkhill::GameComponent {
  public:
    int32_t CurrentAbsoluteSortingOrder() const;
    // Sets this component's own order. The renderer gets this order alone, without the container's, until the
    // container's order next changes.
    void SetOrderInLayer(int32_t order);

    void OnEnabled() override;
    void OnDisabled() override;

  protected:
    // Puts the renderer on this sorting layer. From then on, the renderer's sorting order is relative to the
    // container's.
    void InitializeRenderer(Engine::Drawable* renderer, std::string_view sortingLayer);

  private:
    void OnBaseSortingOrderChanged(int32_t baseOrder);

    Engine::Ref<Engine::Drawable> _renderer;
    Engine::Ref<CanvaslessUIContainer> _canvaslessUiContainer;
    int32_t _relativeOrderInLayer = 0;
};

class CanvaslessUISpriteOrderController : public CanvaslessUIRendererOrderController {
  public:
    void OnCreated() override;
};

// Sets the sorting order of the world canvas on its object, and so of the label on the same object.
class CanvaslessUITextOrderController : public CanvaslessUIRendererOrderController {
  public:
    void OnCreated() override;
};

// Tells the layout the size of its sprite, and scales the sprite to the rectangle that the layout sets.
class CanvaslessUISpriteController final : public CanvaslessUISpriteOrderController,
                                           public Engine::ILayoutElement {
  public:
    Engine::LayoutSizes Measure(Engine::Axis axis) const override;
    int LayoutPriority() const override { return 0; }

    void OnEnabled() override;
    void OnRectChanged() override { UpdateScale(); }
    void OnParentChanged() override { UpdateScale(); }

  private:
    void UpdateScale();
};

// Tells the layout the size of its text. If FitRectToWidth or FitRectToHeight is true, it also sets the width
// or height of its rectangle to that of the text.
class CanvaslessUITextController final : public CanvaslessUITextOrderController,
                                         public Engine::ILayoutElement {
  public:
    bool FitRectToWidth = false, FitRectToHeight = false;
    bool IgnoreLayout = false;
    float LayoutMinWidth = 0, LayoutMinHeight = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("FitRectToWidth", &T::FitRectToWidth)("FitRectToHeight", &T::FitRectToHeight);
        f("LayoutMinWidth", &T::LayoutMinWidth)("LayoutMinHeight", &T::LayoutMinHeight);
        f("IgnoreLayout", &T::IgnoreLayout)("OnTextChanged", &T::OnTextChanged);
    }

    Engine::LayoutSizes Measure(Engine::Axis axis) const override;
    int LayoutPriority() const override { return 0; }

    void OnTextChanged();
    void OnEnabled() override;
};

}  // namespace Tallow
