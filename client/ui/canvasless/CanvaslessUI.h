#pragma once

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/core/Listeners.h"
#include "engine/layout/Layout.h"

namespace Engine {
class Camera;
class Drawable;
}  // namespace Engine

namespace Tallow {

// Contains icons and labels in the world. Those in a nearer container are drawn over those in a container
// that is farther from the camera.
class CanvaslessUIContainer : public Larkhill::GameComponent {
  public:
    Listeners<int32_t> BaseSortingOrderChanged;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("camera", &T::_camera)("OnRelativePositionToCameraChanged", &T::OnRelativePositionToCameraChanged);
    }

    void OnRelativePositionToCameraChanged();  // call it after moving the container or the camera

  protected:
    // Both return true if BaseSortingOrderChanged must be raised.
    virtual bool CalculateNewSortingOrder();
    bool CalculateNewSortingOrderFast();  // for overrides: uses x + y + z, not the distance

  private:
    Engine::Ref<Engine::Camera> _camera;  // null: the main camera
    int32_t _currentBaseSortingOrder = 0;
    float _previousDistance = -1;
};

// Sets the sorting order of what its object draws to the container's order plus its own.
class CanvaslessUIRendererOrderController : public Larkhill::GameComponent {
  public:
    int32_t CurrentAbsoluteSortingOrder() const;
    void SetOrderInLayer(int32_t order);  // ignores the container's order until that changes

    void OnEnabled() override;
    void OnDisabled() override;

  protected:
    // Puts the renderer on this sorting layer. From then on, its sorting order is relative to the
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

// For an object that has both a label and a world canvas.
class CanvaslessUITextOrderController : public CanvaslessUIRendererOrderController {
  public:
    void OnCreated() override;
};

// Asks the layout for its sprite's size, and scales the sprite to the rectangle that it gets.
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

// Asks the layout for its text's size. With FitRectToWidth and FitRectToHeight, it gives its rectangle this
// size itself.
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
