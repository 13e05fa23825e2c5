/*
 * Implements the geometry of the shapes with integers, except for the hit test on a ramp, which
 * needs fractions. A line computes its slope and intercept once, when it is built, and the box
 * test then reads heights from them. The ramp test runs that box test first and calculates the
 * exact crossing point only for lines that pass it.
 */
#include "sim/core/runtime/Shapes.h"

#include <optional>

#include "sim/core/runtime/MathUtil.h"
#include "simcore/components/HitboxComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"

namespace TallowSimCoreLib::Game {

// A vertical line gets slope 0, which avoids a division by zero. The intercept uses _ySlope, so
// _ySlope must stay declared before _yIntercept.
Line::Line(int32_t xMin, int32_t yMin, int32_t xMax, int32_t yMax, int32_t zMin, int32_t zMax)
    : XMin(xMin),
      YMin(yMin),
      XMax(xMax),
      YMax(yMax),
      ZMin(zMin),
      ZMax(zMax),
      _ySlope(xMax == xMin ? 0 : MathUtil::Divide(yMax - yMin, xMax - xMin)),
      _yIntercept(yMin - xMin * _ySlope) {}

bool Box::Contains(int32_t x, int32_t y, int32_t z) const {
    return XMin <= x && x <= XMax && YMin <= y && y <= YMax && ZMin <= z && z <= ZMax;
}

// The differences are taken in 32 bits and must fit there. The squares and their sum use 64 bits.
int64_t Box::CalculateDistanceSquaredFromMin(Position position) const {
    int64_t x = position.X - XMin;
    int64_t y = position.Y - YMin;
    int64_t z = position.Z - ZMin;
    return x * x + y * y + z * z;
}

bool RightTriangularPrism::SlopeSurfaceIntersects(const Line& line) const {
    if (!Inersects(line)) return false;

    // Uses single precision and rounds after each operation. Keep the order of the operations: the last bit
    // can decide whether a projectile hits a slope. The normal of the slope's surface has no Z, because the
    // slope is level across the lanes.
    int32_t xHigh = IsSlopeUpRightToLeft ? XMin : XMax;
    // If the ramp is highest at XMin, run is negative, which mirrors the normal.
    int32_t xLow = IsSlopeUpRightToLeft ? XMax : XMin;
    float rise = YMax - YMin, run = xHigh - xLow, depth = ZMax - ZMin;
    float normalX = -(depth * rise), normalY = depth * run;

    float lineX = line.XMax - line.XMin, lineY = line.YMax - line.YMin, lineZ = line.ZMax - line.ZMin;
    // Zero means that the line runs parallel to the surface. Even a line within the surface then
    // counts as a miss.
    float approach = normalX * lineX + normalY * lineY;
    if (approach == 0) return false;
    float toPlaneX = xHigh - line.XMin, toPlaneY = YMax - line.YMin;
    // The fraction of the line at which it reaches the slope's plane. A value outside 0 to 1 gives
    // a point beyond the line's ends, which isOnLine rejects.
    float part = (normalX * toPlaneX + normalY * toPlaneY) / approach;

    float x = line.XMin + lineX * part;
    float y = line.YMin + lineY * part;
    float z = line.ZMin + lineZ * part;
    bool isOnLine = line.XMin <= x && x <= line.XMax && line.YMin <= y && y <= line.YMax && line.ZMin <= z &&
                    z <= line.ZMax;
    return isOnLine && XMin <= x && x <= XMax && ZMin <= z && z <= ZMax;
}

bool Rect::Contains(int32_t x, int32_t z) const { return XMin <= x && x <= XMax && ZMin <= z && z <= ZMax; }

bool Rect::Overlaps(const HitboxComponent& hitbox, const PositionComponent& position) const {
    return position.X() + hitbox.XMax() >= XMin && XMax >= position.X() + hitbox.XMin() &&
           position.Z() + hitbox.ZMax() >= ZMin && ZMax >= position.Z() + hitbox.ZMin();
}

// The value must not be negative, or the minimum and maximum would change places.
void Rect::Scale(int32_t value) { *this = {XMin * value, ZMin * value, XMax * value, ZMax * value}; }

void Rect::Move(int32_t x, int32_t z) { *this = {XMin + x, ZMin + z, XMax + x, ZMax + z}; }

}  // namespace TallowSimCoreLib::Game
