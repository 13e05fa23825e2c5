#include "client/combat/presentation/effects/LightningVfxView.h"

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Random.h"
#include "engine/render/Camera.h"

namespace Tallow {

AUTHORED(LightningVfxView);

// Moves the points between the first and the last, so that they form a jagged line.
static void DisplaceMidpoints(std::span<Vector3> points, float displacement) {
    if (points.size() < 3) return;
    const size_t middle = (points.size() - 1) / 2;
    const float distance = Engine::Random::Range(0.0f, 1.0f) * displacement;
    points[middle] =
        Lerp(points.front(), points.back(), 0.5f) + Engine::Random::InsideUnitSphere() * distance;
    DisplaceMidpoints(points.first(middle + 1), displacement / 2);
    DisplaceMidpoints(points.subspan(middle), displacement / 2);
}

void LightningVfxView::OnCreated() {
    for (auto* line : Object().GetAllBelow<Engine::LineRenderer>(Engine::Include::Inactive))
        _arcs.push_back({line});
}

void LightningVfxView::OnEnabled() {
    for (LightningArc& arc : _arcs)
        arc.Line->SetEnabled(false);
}

void LightningVfxView::Show(Vector3 from, Vector3 to) {
    const Engine::Camera* camera = Engine::Camera::Main();
    const Vector3 offset = camera ? camera->Object().Rotation() * _offset : _offset;
    _fromPosition = from + offset;
    _toPosition = to + offset;
    _timeShown = 0;

    int32_t toShow = Engine::Random::Range(_minArcs, _maxArcs) - 1;
    for (LightningArc& arc : _arcs) {
        arc.Line->SetEnabled(toShow-- > 0);
        arc.Line->Color.a = 1;
        if (arc.Line->Enabled()) GenerateArc(arc);
    }
}

void LightningVfxView::GenerateArc(LightningArc& arc) const {
    using Engine::Random::Range;
    const float displacement =
        Range(_minDisplacementFrac, _maxDisplacementFrac) * Distance(_fromPosition, _toPosition);
    std::vector<Vector3>& points = arc.Line->Points;
    points.assign(std::max(2, Range(_minSegments, _maxSegments)), _fromPosition);
    points.back() = _toPosition;
    DisplaceMidpoints(points, displacement);
    arc.Line->Width = Range(_minArcWidth, _maxArcWidth);
    arc.LifeSpanTime = Range(_minArcTime, _maxArcTime);
}

void LightningVfxView::OnFrame(float dt) {
    _timeShown += dt;
    const float faded =
        _timeShown <= _timeBeforeFadeOut ? 0 : (_timeShown - _timeBeforeFadeOut) / _fadeOutTime;
    for (LightningArc& arc : _arcs) {
        if (!arc.Line->Enabled()) continue;
        arc.Line->Color.a = std::max(1 - faded, 0.0f);
        if ((arc.LifeSpanTime -= dt) <= 0) GenerateArc(arc);
    }
}

}  // namespace Tallow
