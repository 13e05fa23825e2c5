#include "client/ui/fittings/ScreenFittings.h"

#include <algorithm>

#include "client/ui/core/UINumbers.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Pointers.h"

namespace Tallow {

using Engine::Axis;

AUTHORED(CenterScrollRectOnChild);
AUTHORED(HighDPIDragCorrector);
AUTHORED(ProportionalGridLayoutGroup);

float UIUtils::GetCanvasScale() {
    return ReferenceHeight / static_cast<float>(std::max(Engine::Screen::Height(), 1));
}

void UIUtils::SetAnchoredPosY(Engine::SceneObject& object, float y) {
    object.SetAnchoredPosition({object.AnchoredPosition().x, y});
}

void CenterScrollRectOnChild::CenterOnContentChild(int childIndex) {
    const auto children = ScrollRect->Content->Children();
    if (childIndex >= 0 && childIndex < std::ssize(children)) CenterOnItem(*children[childIndex]);
}

void CenterScrollRectOnChild::CenterOnItem(const Engine::SceneObject& target) {
    const Engine::SceneObject& view = ScrollRect->Object();
    auto middleOf = [&](const Engine::SceneObject& object) {
        return view.FromWorld(object.ToWorld({object.LocalRect().Center(), 0})).XY();
    };
    const Engine::Vector2 way = middleOf(*MaskTransform) - middleOf(target);
    for (Axis axis : {Axis::Horizontal, Axis::Vertical}) {
        const float range = Along(ScrollRect->Content->Size() - view.Size(), axis);
        if (!ScrollRect->Scrolls(axis) || range == 0) continue;
        const float position = ScrollRect->NormalizedPosition(axis) - Along(way, axis) / range;
        const bool isFree = ScrollRect->Movement == Engine::MovementType::Unrestricted;
        ScrollRect->SetNormalizedPosition(axis, isFree ? position : std::clamp(position, 0.f, 1.f));
    }
}

void HighDPIDragCorrector::OnStart() {
    Engine::Pointers::SetDragThreshold(
        BasePpi == 0 ? 0 : BaseThreshold * UINumbers::ToInt(Engine::Screen::Dpi()) / BasePpi);
}

void ProportionalGridLayoutGroup::OnRectChanged() {
    auto cell = [&](Axis axis, int32_t count) {
        const float gaps = std::max(Along(Spacing(), axis) * static_cast<float>(count - 1), 0.f);
        return count > 0 ? (InnerSize(axis) - gaps) / static_cast<float>(count) : 0;
    };
    SetCellSize({cell(Axis::Horizontal, NumColumns), cell(Axis::Vertical, NumRows)});
}

}  // namespace Tallow
