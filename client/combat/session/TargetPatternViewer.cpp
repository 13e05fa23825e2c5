#include "client/combat/session/TargetPatternViewer.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/board/BoardView.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"

namespace Tallow {

namespace {

constexpr int32_t kCentigridsPerTile = 100;
constexpr Vector3 kOffsetAboveRegularHighlight{0, 0, -0.001f};

Vector3 CentigridsToWorldVector(int32_t x, int32_t z) {
    constexpr int32_t scale = Sim::BoardUtil::WorldUnitsPerCentiTile;
    return {static_cast<float>(x * scale) * BoardPositionUtils::SimToWorldUnitsX, 0,
            static_cast<float>(z * scale) * BoardPositionUtils::SimToWorldUnitsZ};
}

}  // namespace

void TargetPatternView::MoveTo(Vector3 position) const {
    for (GridCellView* tile : GridCellViews)
        tile->MoveTo(position + kOffsetAboveRegularHighlight);
}

void TargetPatternView::UpdateForElevation(const BoardInclineMap& inclineMap) const {
    for (GridCellView* tile : GridCellViews) {
        const int32_t column = BoardPositionUtils::WorldPositonToGridCell(tile->GetPosition()).Column;
        const float height = static_cast<float>(inclineMap.GetFloorHeightAtColumnMidpoint(column)) *
                             BoardPositionUtils::SimToWorldUnitsY;
        tile->MoveTo(tile->GetPositionWithoutOffset() + Vector3(0, height, 0));
        tile->SetIncline(inclineMap.GetColumnIncline(column));
    }
}

void TargetPatternView::Show() const {
    for (GridCellView* tile : GridCellViews)
        tile->ShowHighlight();
}

void TargetPatternViewer::ShowTargetPattern(const IUnitPuppetAvatarView& avatar, int32_t abilityId,
                                            AbilityAnimationType animLinkId) {
    const TargetPatternViewConfig config = avatar.GetTargetPatternViewConfig(animLinkId);
    if (config.ShouldShow)
        _tracked.push_back(
            {CreateTargetPatternView(abilityId, avatar.GetPosition(), config.Color), config.TimeInSeconds});
}

void TargetPatternViewer::UpdateFromGameTimer(float deltaTime) {
    for (Tracked& tracked : _tracked) {
        tracked.expiryTime -= deltaTime;
        if (tracked.expiryTime <= 0) DestroyTargetPattern(tracked.view);
    }
    std::erase_if(_tracked, [](const Tracked& tracked) { return tracked.expiryTime <= 0; });
}

TargetPatternView TargetPatternViewer::CreateTargetPatternView(int32_t abilityId, Vector3 position,
                                                               Engine::Color color) {
    TargetPatternView view;
    const auto createHighlightGrid = [&](int32_t x, int32_t z, int32_t length) {
        GridCellView* tile = _objectManager.Create(BoardView::kGridCellViewId).Get<GridCellView>();
        tile->Initialize();
        tile->SetOffset(CentigridsToWorldVector(x, z));
        tile->SetScale(static_cast<float>(length) / kCentigridsPerTile, 1);
        tile->SetIncline(FLAT);
        tile->SetColor(color);
        view.GridCellViews.push_back(tile);
    };

    const AbilityDefinition* ability = _combatDefinition.AbilityDatabase.FindAbility(abilityId);
    if (!ability) return view;
    const TargetingStrategyDefinition& strategy = ability->TargetDefinition().TargetingStrategy();
    for (const auto& lane : strategy.Lane().Lanes()) {
        const int32_t forward = lane.ForwardDistanceInCentrids();
        const int32_t backward = lane.BackwardDistanceInCentrids();
        createHighlightGrid((forward - backward) / 2, lane.Lane() * kCentigridsPerTile, forward + backward);
    }
    if (strategy.HasTargetPattern()) {
        const int32_t patternId = strategy.TargetPattern().TargetPatternId();
        for (const TargetArea& area :
             _combatDefinition.TargetPatternDatabase.GetPattern(patternId).TargetAreas()) {
            const Point& size = area.SizeInCentigrids();
            const int32_t rows = size.Z() / kCentigridsPerTile;
            const int32_t columns = size.X() / kCentigridsPerTile;
            const int32_t left =
                area.PositionInCentigrids().X() + size.X() / 2 - columns / 2 * kCentigridsPerTile;
            const int32_t bottom =
                area.PositionInCentigrids().Z() + size.Z() / 2 - rows / 2 * kCentigridsPerTile;
            for (int32_t row = 0; row < rows; ++row)
                for (int32_t column = 0; column < columns; ++column)
                    createHighlightGrid(left + column * kCentigridsPerTile, bottom + row * kCentigridsPerTile,
                                        kCentigridsPerTile);
        }
    }
    view.MoveTo(position);
    return view;
}

void TargetPatternViewer::DestroyTargetPattern(TargetPatternView& view) {
    for (GridCellView* tile : std::exchange(view.GridCellViews, {}))
        _objectManager.Destroy(tile->Object());
}

void DraggedTargetPatternView::SetPattern(const IUnitPuppetAvatarView& avatar, const UnitDefinition& unit) {
    Clear();
    const TargetPatternViewConfig config = avatar.GetTargetPatternViewConfigForDrag();
    if (!config.ShouldShow) return;
    for (const UnitBehaviorDefinition& behavior : unit.Behaviors()) {
        for (const UnitAbilityDefinition& ability : behavior.Abilities()) {
            if (ability.AnimationLinkingId() != config.AnimationType) continue;
            _targetPatternView = _targetPatternViewer.CreateTargetPatternView(
                ability.Id(), avatar.GetPosition(), config.Color);
            return;
        }
    }
}

void DraggedTargetPatternView::MoveTo(Vector3 boardPosition) {
    _targetPatternView.MoveTo(BoardPositionUtils::AlignToGridCellCenterWorldPosition(boardPosition));
    _targetPatternView.UpdateForElevation(_boardInclineMap);
}

void DraggedTargetPatternView::Hide() {
    for (GridCellView* tile : _targetPatternView.GridCellViews)
        tile->HideHighlight();
}

}  // namespace Tallow
