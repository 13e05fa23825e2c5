#pragma once

#include "client/combat/presentation/Names.h"
#include "client/foundation/events/Event.h"
#include "client/ui/placement/Placement.h"
#include "engine/render/Camera.h"

namespace Tallow {

// Works out where the battle's camera must stand so that the board fits the screen above the HUD.
class CombatCameraResolutionAdjuster final : public Engine::Component {
  public:
    struct Framing {
        float OrthographicSize = 0;
        Vector3 Position;
    };

    float HighestFloor = 0;  // the height of the board's highest cells

    Larkhill::Event<> OnReapply;  // raised when the window has changed its shape: frame the camera again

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

    // Returns where the camera must stand, and its zoom. xRotation: by how many degrees the camera looks
    // down. yPosition: the camera's height.
    Framing GetAdjustedProperties(const Engine::Camera& camera, float xRotation, float yPosition);

    void OnFrame(float dt) override;

  private:
    float _minimumZoom = 0;
    float _desiredRightEdgeOffsetInTiles = 0, _maxRightEdgeOffsetInTiles = 0;
    float _desiredLeftEdgeOffsetInTiles = 0, _maxLeftEdgeOffsetInTiles = 0;
    float _bottomUiInPixels = 0, _canvasScalerReferenceHeight = 1080;
    OffsetByAspectRatio _bottomUiOffsetByAspectRatio;

    Ref<const Engine::Camera> _camera;
    float _aspect = 0;  // the aspect ratio for which the camera was last framed
};

}  // namespace Tallow
