#include "client/combat/presentation/cameras/CombatCameraResolutionAdjuster.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(CombatCameraResolutionAdjuster);

// How far the camera may stand to the left of the lawn's centre, in world units. On a 4:3 screen, it stands
// exactly that far.
static constexpr float kMostOffCentre = 0.75f;

CombatCameraResolutionAdjuster::Framing CombatCameraResolutionAdjuster::GetAdjustedProperties(
    const Engine::Camera& camera, float xRotation, float yPosition) {
    using namespace BoardPositionUtils;
    _camera = camera;
    _aspect = camera.Aspect();
    const float wantedWidth =
        BoardWorldSize.x + _desiredRightEdgeOffsetInTiles + _desiredLeftEdgeOffsetInTiles;
    const float tilt = xRotation * Engine::kRadiansPerDegree;
    // If the lawn has a hill, zoom out, so that the hill's top stays in view.
    const float hill = HighestFloor / (BoardWorldSize.z * std::tan(tilt));
    const float size = std::max(wantedWidth / _aspect / 2, _minimumZoom * (1 + hill));

    const float halfWidth = _aspect * size;
    float x = BoardTopRightWorldPosition.x + _desiredRightEdgeOffsetInTiles - halfWidth;
    const float overhang = BoardBottomLeftWorldPosition.x - _maxLeftEdgeOffsetInTiles - (x - halfWidth);
    if (overhang > 0) x += std::min(overhang, _maxRightEdgeOffsetInTiles - _desiredRightEdgeOffsetInTiles);
    // Limit x, or else the lawn would be far to the right in a window that is wider than any phone.
    x = std::max(x, (BoardBottomLeftWorldPosition.x + BoardTopRightWorldPosition.x) / 2 - kMostOffCentre);

    float bottomUi = _bottomUiInPixels;
    if (_bottomUiOffsetByAspectRatio.ShouldApplyOffset())
        bottomUi += _bottomUiOffsetByAspectRatio.OffsetValue;
    const float groundInView = 2 * size / std::sin(tilt);
    const float middle =
        BoardBottomLeftWorldPosition.z + groundInView * (0.5f - bottomUi / _canvasScalerReferenceHeight);
    return {size, {x, yPosition, middle - yPosition / std::tan(tilt)}};
}

void CombatCameraResolutionAdjuster::OnFrame(float) {
    if (!_camera || _camera->Aspect() == _aspect) return;
    _aspect = _camera->Aspect();
    OnReapply();
}

}  // namespace Tallow
