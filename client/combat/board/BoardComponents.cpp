#include "client/combat/board/BoardComponents.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(BoardHinge);
AUTHORED(BoardElevationColumnView);
AUTHORED(BoardComponent);
AUTHORED(EstablishingShotsConfig);
AUTHORED(GridCellView);

void BoardHinge::SetHinged(bool isHinged) {
    Object().SetLocalRotation(Engine::Quaternion::Euler(isHinged ? _hingedRotation : _unhingedRotation));
}

void BoardElevationColumnView::SetIncline(BoardIncline incline) {
    if (!_slopeFlatView || !_slopeDownRightToLeftView || !_slopeUpRightToLeftView) return;
    _slopeFlatView->SetActive(incline == FLAT);
    _slopeDownRightToLeftView->SetActive(incline == SLOPE_DOWN_RIGHT_TO_LEFT);
    _slopeUpRightToLeftView->SetActive(incline == SLOPE_UP_RIGHT_TO_LEFT);
}

void BoardComponent::ShowSight(const Engine::SpriteAtlas& atlas) {
    if (_sights.empty()) return;
    while (_sights.size() < atlas.sprites.size())
        _sights.push_back(Engine::Instantiate(*_sights[0], _sights[0]->Object().Parent()));
    for (size_t index = 0; index < atlas.sprites.size(); ++index) {
        const auto& sprite = _sights[index]->Sprite = atlas.sprites[index];
        // The drawing "sight.floats" plays the clip "clip.sight.floats". Drawings without a clip stand still.
        if (auto* player = _sights[index]->Object().Get<Engine::ClipPlayer>())
            player->Play("clip" + sprite->name.substr(atlas.name.size()));
    }
}

void BoardComponent::SetHinged(bool isHinged) {
    for (const auto& hinge : _hingeComponents)
        hinge->SetHinged(isHinged);
}

void BoardComponent::SetElevation(const BoardInclineMap& inclineMap) {
    for (int32_t column = 0; column < std::ssize(_columnViews); ++column) {
        BoardElevationColumnView& view = *_columnViews[column];
        Engine::Vector3 position = view.Object().LocalPosition();
        position.y =
            BoardPositionUtils::SimToWorldPosition({0, inclineMap.GetFloorHeightAtColumnMidpoint(column), 0})
                .y;
        view.Object().SetLocalPosition(position);
        view.SetIncline(inclineMap.GetColumnIncline(column));
    }
}

void GridCellView::Initialize() {
    ShowHighlight();
    ResetColor();
    _positionOffset = {};
}

void GridCellView::ShowHighlight() {
    _highlight->SetEnabled(BoardPositionUtils::IsWorldPositionWithinRows(_unprojectedPosition));
}

void GridCellView::MoveTo(Engine::Vector3 position) {
    _unprojectedPosition = position + _positionOffset;
    ShowHighlight();
    if (_highlight->Enabled())
        Object().SetPosition(_unprojectedPosition +
                             Engine::Vector3(0, 0, _zMultiplierPerY * _unprojectedPosition.y));
}

void GridCellView::SetIncline(BoardIncline incline) {
    const auto tilt = [this](float degrees) {
        Object().SetRotation(Engine::Quaternion::Euler({0, 0, degrees}));
    };
    if (incline == FLAT) tilt(0);
    if (incline == SLOPE_DOWN_RIGHT_TO_LEFT) tilt(_inclineAngle);
    if (incline == SLOPE_UP_RIGHT_TO_LEFT) tilt(-_inclineAngle);
}

}  // namespace Tallow
