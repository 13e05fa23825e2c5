#pragma once

#include "client/foundation/injection/GameComponent.h"
#include "engine/controls/ScrollRect.h"
#include "engine/layout/LayoutGroup.h"

namespace Tallow {

namespace UIUtils {

constexpr float ReferenceHeight = 1080;

float GetCanvasScale();  // returns the number of canvas units per pixel
void SetAnchoredPosY(Engine::SceneObject& object, float y);

}  // namespace UIUtils

// Scrolls a list so that an item moves to the middle of a mask.
class CenterScrollRectOnChild final : public Larkhill::GameComponent {
  public:
    Engine::Ref<Engine::ScrollRect> ScrollRect;
    Engine::Ref<Engine::SceneObject> MaskTransform;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("ScrollRect", &T::ScrollRect)("MaskTransform", &T::MaskTransform);
        f("CenterOnContentChild", &T::CenterOnContentChild);
    }

    void CenterOnContentChild(int childIndex);  // does nothing if there is no such child
    void CenterOnItem(const Engine::SceneObject& target);
};

// Sets how far a press may move before it becomes a drag. In millimetres, the distance is the same on every
// screen.
class HighDPIDragCorrector final : public Larkhill::GameComponent {
  public:
    int32_t BaseThreshold = 6;  // in pixels on a screen with BasePpi
    int32_t BasePpi = 210;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("BaseThreshold", &T::BaseThreshold)("BasePpi", &T::BasePpi);
    }

    void OnStart() override;
};

// A grid whose cells are sized so that NumColumns by NumRows of them fill it.
class ProportionalGridLayoutGroup final : public Engine::GridLayout {
  public:
    int32_t NumColumns = 3, NumRows = 2;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        GridLayout::Fields(f);
        f("NumColumns", &T::NumColumns)("NumRows", &T::NumRows);
    }

    void OnStart() override { OnRectChanged(); }
    void OnRectChanged() override;
};

}  // namespace Tallow
