#pragma once

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/core/Listeners.h"
#include "engine/layout/Layout.h"

namespace Engine {
class Camera;
class Drawable;
}  // namespace Engine

namespace Tallow {

// Stands above icons and labels in the world, and has the nearer of them drawn over the farther.
class CanvaslessUIContainer : public Larkhill::GameComponent {
  public:
    Listeners<int32_t> BaseSortingOrderChanged;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("camera", &T::_camera)("OnRelativePositionToCameraChanged", &T::OnRelativePositionToCameraChanged);
    }

    void OnRelativePositionToCameraChanged();  // for whoever moves it or the camera

  protected:
    // Both say whether there is something to tell.
    virtual bool CalculateNewSortingOrder();
    bool CalculateNewSortingOrderFast();  // by the sum of the differences; for an override to use

  private:
    Engine::Ref<Engine::Camera> _camera;  // the main one, if none is given
    int32_t _currentBaseSortingOrder = 0;
    float _previousDistance = -1;
};

// Keeps what its object draws at the container's order plus its own.
class CanvaslessUIRendererOrderController : public Larkhill::GameComponent {
  public:
    int32_t CurrentAbsoluteSortingOrder() const;
    void SetOrderInLayer(int32_t order);  // without the container's, until that changes

    void OnEnabled() override;
    void OnDisabled() override;

  protected:
    // It stays on its own sorting layer in a program that has none of that name.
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

// For a label on a world canvas of its own, both on this object.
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

// Asks the layout for its text's size, and may give its rectangle that size itself.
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
