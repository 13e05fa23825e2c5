/*
 * Turns positions and speeds into text through one shared formatter, so a speed also gets the
 * labels X, Y and Z.
 */
#include "sim/core/runtime/Position.h"

namespace TallowSimCoreLib::Game {

static std::string AxesToString(int32_t x, int32_t y, int32_t z) {
    return "(X: " + std::to_string(x) + " Y: " + std::to_string(y) + " Z: " + std::to_string(z) + ")";
}

std::string Position::ToString() const { return AxesToString(X, Y, Z); }
std::string Speed::ToString() const { return AxesToString(Vx, Vy, Vz); }

}  // namespace TallowSimCoreLib::Game
