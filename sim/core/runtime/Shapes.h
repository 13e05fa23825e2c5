#pragma once

#include <cstdint>

#include "sim/core/runtime/Position.h"

class HitboxComponent;
class PositionComponent;

// The shapes of hitboxes and movements, in world units. All bounds belong to them.
namespace TallowSimCoreLib::Game {

// A segment in the X/Y plane with an extent across the lanes. Its slope is a whole number, so that a line
// that rises by less than it runs counts as level.
class Line {
  public:
    Line(int32_t xMin, int32_t yMin, int32_t xMax, int32_t yMax, int32_t zMin, int32_t zMax);

    int32_t CalculateYForX(int32_t x) const { return _yIntercept + x * _ySlope; }

    int32_t XMin, YMin, XMax, YMax, ZMin, ZMax;

  private:
    int32_t _ySlope, _yIntercept;
};

struct Box {
    int32_t XMin = 0, YMin = 0, XMax = 0, YMax = 0, ZMin = 0, ZMax = 0;

    bool Contains(int32_t x, int32_t y, int32_t z) const;
    // Every projectile asks this of every enemy in every tick, and most are in other lanes.
    bool Inersects(const Line& line) const {
        if (ZMin > line.ZMax || line.ZMin > ZMax) return false;
        if (XMin > line.XMax || line.XMin > XMax) return false;
        if (YMin > line.YMax || line.YMin > YMax) return false;
        const int32_t left = line.CalculateYForX(XMin);
        const int32_t right = line.CalculateYForX(XMax);
        return (left >= YMin || right >= YMin) && (left <= YMax || right <= YMax);
    }
    int64_t CalculateDistanceSquaredFromMin(Position position) const;

    // From the lower left to the upper right corner: a box does not know which way something crossed it.
    Line ToLine() const { return {XMin, YMin, XMax, YMax, ZMin, ZMax}; }
};

// A ramp that fills its box: the sloped face runs over the whole length, height and depth.
struct RightTriangularPrism : Box {
    bool IsSlopeUpRightToLeft = false;  // high at XMin, else high at XMax

    bool SlopeSurfaceIntersects(const Line& line) const;
};

// On the floor.
struct Rect {
    int32_t XMin = 0, ZMin = 0, XMax = 0, ZMax = 0;

    bool Contains(int32_t x, int32_t z) const;
    bool Overlaps(const HitboxComponent& hitbox, const PositionComponent& position) const;
    void Scale(int32_t value);
    void Move(int32_t x, int32_t z);
};

}  // namespace TallowSimCoreLib::Game
