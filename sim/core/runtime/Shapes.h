#pragma once

#include <cstdint>

#include "sim/core/runtime/Position.h"

class HitboxComponent;
class PositionComponent;

// The shapes of hitboxes and movements, in world units. Points on the edge of a shape belong to it.
namespace TallowSimCoreLib::Game {

// A flat surface: a line segment in X and Y that is extended across the lanes, from ZMin to ZMax. Its slope,
// which is the rise for each unit of X, is truncated to a whole number. So a line that rises by less than its
// length along X counts as level.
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
    // This must be fast, because most projectiles check every enemy in every tick. So it is inline, and
    // compares the lanes first: most enemies are in other lanes.
    bool Inersects(const Line& line) const {
        if (ZMin > line.ZMax || line.ZMin > ZMax) return false;
        if (XMin > line.XMax || line.XMin > XMax) return false;
        if (YMin > line.YMax || line.YMin > YMax) return false;
        const int32_t left = line.CalculateYForX(XMin);
        const int32_t right = line.CalculateYForX(XMax);
        return (left >= YMin || right >= YMin) && (left <= YMax || right <= YMax);
    }
    int64_t CalculateDistanceSquaredFromMin(Position position) const;

    // Returns the line from the lower left to the upper right corner. This is a guess, because a box does not
    // know in which direction something moved through it.
    Line ToLine() const { return {XMin, YMin, XMax, YMax, ZMin, ZMax}; }
};

// A ramp as long, high and wide as its box.
struct RightTriangularPrism : Box {
    bool IsSlopeUpRightToLeft = false;  // true: highest at XMin; false: highest at XMax

    bool SlopeSurfaceIntersects(const Line& line) const;
};

// A rectangle on the floor.
struct Rect {
    int32_t XMin = 0, ZMin = 0, XMax = 0, ZMax = 0;

    bool Contains(int32_t x, int32_t z) const;
    bool Overlaps(const HitboxComponent& hitbox, const PositionComponent& position) const;
    void Scale(int32_t value);
    void Move(int32_t x, int32_t z);
};

}  // namespace TallowSimCoreLib::Game
