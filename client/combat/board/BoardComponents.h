#pragma once

#include <vector>

#include "client/combat/board/EstablishingShotsConfig.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Renderer.h"
#include "sim/core/board/BoardElevationModel.h"

namespace Tallow {

using BoardInclineMap = TallowSimCoreLib::BoardElevationModel;

// Tilts a flat piece of scenery to suit the camera. It has one rotation for orthographic shots, and another
// rotation for perspective shots.
class BoardHinge final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_hingedRotation", &T::_hingedRotation)("_unhingedRotation", &T::_unhingedRotation);
    }

    void SetHinged(bool isHinged);

  private:
    Engine::Vector3 _hingedRotation, _unhingedRotation;
};

// Shows the ground of one column: flat, or as one of two slopes.
class BoardElevationColumnView final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_slopeFlatView", &T::_slopeFlatView)("_slopeDownRightToLeftView", &T::_slopeDownRightToLeftView);
        f("_slopeUpRightToLeftView", &T::_slopeUpRightToLeftView);
    }

    void SetIncline(BoardIncline incline);

  private:
    Engine::Ref<Engine::SceneObject> _slopeFlatView, _slopeDownRightToLeftView, _slopeUpRightToLeftView;
};

// Holds the parts of a garden that a battle changes, and the camera's flights over the garden. Sits on the
// root of the garden's template.
class BoardComponent final : public Engine::Component {
  public:
    std::shared_ptr<const Tallow::EstablishingShotsConfig> EstablishingShotsConfig, CelebrationMomentConfig;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_hingeComponents", &T::_hingeComponents)("_columnViews", &T::_columnViews);
        f("_establishingShotsConfig", &T::EstablishingShotsConfig);
        f("_celebrationMomentConfig", &T::CelebrationMomentConfig)("_sights", &T::_sights);
    }

    // Shows all sprites of the atlas, over the garden and below the lawn.
    void ShowSight(const Engine::SpriteAtlas& atlas);
    void SetHinged(bool isHinged);
    void SetElevation(const BoardInclineMap& inclineMap);

  private:
    std::vector<Engine::Ref<BoardHinge>> _hingeComponents;
    // Begins with the column next to the house.
    std::vector<Engine::Ref<BoardElevationColumnView>> _columnViews;
    std::vector<Engine::Ref<Engine::Renderer>> _sights;  // one for each sprite that ShowSight shows
};

// A patch of light on the ground. It shows only within the rows of the board.
class GridCellView final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_highlight", &T::_highlight)("_inclineAngle", &T::_inclineAngle);
        f("_zMultiplierPerY", &T::_zMultiplierPerY);
    }

    void OnCreated() override { _defaultColor = _highlight->Color; }
    void Initialize();

    void ShowHighlight();
    void HideHighlight() { _highlight->SetEnabled(false); }
    void SetColor(Engine::Color color) { _highlight->Color = color; }
    void ResetColor() { SetColor(_defaultColor); }

    void MoveTo(Engine::Vector3 position);
    void SetIncline(BoardIncline incline);
    void SetScale(float x, float y) { Object().SetLocalScale({x, 1, y}); }
    void SetOffset(Engine::Vector3 offset) { _positionOffset = offset; }
    Engine::Vector3 GetPosition() const { return _unprojectedPosition; }
    Engine::Vector3 GetPositionWithoutOffset() const { return _unprojectedPosition - _positionOffset; }

  private:
    Engine::Ref<Engine::Renderer> _highlight;
    float _inclineAngle = 15;
    float _zMultiplierPerY = -1;
    Engine::Color _defaultColor;
    Engine::Vector3 _positionOffset, _unprojectedPosition;
};

}  // namespace Tallow
