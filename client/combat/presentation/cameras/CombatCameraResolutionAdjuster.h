#pragma once

#include "client/combat/presentation/Names.h"
#include "client/foundation/events/Event.h"
#include "client/ui/placement/Placement.h"
#include "engine/render/Camera.h"

namespace Tallow {

// On the battle's camera: works out how it has to stand for the board to fit the screen, above the HUD.
class CombatCameraResolutionAdjuster final : public Engine::Component {
  public:
    struct Framing {
        float OrthographicSize = 0;
        Vector3 Position;
    };

    float HighestFloor = 0;  // of the board

    Larkhill::Event<> OnReapply;  // the window has another shape: who framed the camera does so again

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_minimumZoom", &T::_minimumZoom)("_bottomUiInPixels", &T::_bottomUiInPixels);
        f("_desiredRightEdgeOffsetInTiles", &T::_desiredRightEdgeOffsetInTiles);
        f("_maxRightEdgeOffsetInTiles", &T::_maxRightEdgeOffsetInTiles);
        f("_desiredLeftEdgeOffsetInTiles", &T::_desiredLeftEdgeOffsetInTiles);
        f("_maxLeftEdgeOffsetInTiles", &T::_maxLeftEdgeOffsetInTiles);
        f("_canvasScalerReferenceHeight", &T::_canvasScalerReferenceHeight);
        f("_bottomUiOffsetByAspectRatio", &T::_bottomUiOffsetByAspectRatio);
    }

    // For a camera that looks down by so many degrees, from that height.
    Framing GetAdjustedProperties(const Engine::Camera& camera, float xRotation, float yPosition);

    void OnFrame(float dt) override;

  private:
    float _minimumZoom = 0;
    float _desiredRightEdgeOffsetInTiles = 0, _maxRightEdgeOffsetInTiles = 0;
    float _desiredLeftEdgeOffsetInTiles = 0, _maxLeftEdgeOffsetInTiles = 0;
    float _bottomUiInPixels = 0, _canvasScalerReferenceHeight = 1080;
    OffsetByAspectRatio _bottomUiOffsetByAspectRatio;

    Ref<const Engine::Camera> _camera;
    float _aspect = 0;  // for which it was framed
};

}  // namespace Tallow
