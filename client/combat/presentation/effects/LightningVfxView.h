#pragma once

#include "client/combat/presentation/Names.h"
#include "engine/render/Renderer.h"

namespace Tallow {

// The bolt of a chain attack. Draws jagged arcs with the line renderers below its object. The arcs flicker
// and fade by the engine's clock.
class LightningVfxView final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_offset", &T::_offset)("_minArcs", &T::_minArcs)("_maxArcs", &T::_maxArcs);
        f("_minSegments", &T::_minSegments)("_maxSegments", &T::_maxSegments);
        f("_minDisplacementFrac", &T::_minDisplacementFrac)("_maxDisplacementFrac", &T::_maxDisplacementFrac);
        f("_minArcWidth", &T::_minArcWidth)("_maxArcWidth", &T::_maxArcWidth);
        f("_minArcTime", &T::_minArcTime)("_maxArcTime", &T::_maxArcTime);
        f("_fadeOutTime", &T::_fadeOutTime)("_timeBeforeFadeOut", &T::_timeBeforeFadeOut);
    }

    void Show(Vector3 from, Vector3 to);

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame(float dt) override;

  private:
    struct LightningArc {
        Engine::LineRenderer* Line;
        float LifeSpanTime = 0;  // seconds until the arc gets a new shape
    };

    void GenerateArc(LightningArc& arc) const;

    Vector3 _offset;  // shifts both ends of the arcs along the camera's axes
    // The number of arcs is random, from _minArcs - 1 to _maxArcs - 2.
    int32_t _minArcs = 4, _maxArcs = 5;
    int32_t _minSegments = 10, _maxSegments = 50;
    float _minDisplacementFrac = 0, _maxDisplacementFrac = 0.5f;
    float _minArcWidth = 0.1f, _maxArcWidth = 0.5f, _minArcTime = 0.1f, _maxArcTime = 0.3f;
    float _fadeOutTime = 1, _timeBeforeFadeOut = 0.25f;

    std::vector<LightningArc> _arcs;
    Vector3 _fromPosition, _toPosition;
    float _timeShown = 0;
};

}  // namespace Tallow
