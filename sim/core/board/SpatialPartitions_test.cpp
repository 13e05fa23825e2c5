#include "sim/core/board/SpatialPartitions.h"

#include <gtest/gtest.h>

#include "sim/core/runtime/EntityContext.h"
#include "simcore/components/HitboxComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

class Partitions : public testing::Test {
  protected:
    GameEntity& AddUnit(int32_t bottomLane, int32_t topLane) {
        GameEntity& unit = _context.CreateEntity();
        auto& position = unit.Add<PositionComponent>();
        position.SetBottomLaneBounds(bottomLane);
        position.SetTopLaneBounds(topLane);
        _partitions.AddSimObject(unit);
        return unit;
    }

    std::string LanesOf(const GameEntity& unit) {
        std::string lanes;
        for (int lane = 0; lane < BoardUtil::NumRows; ++lane)
            if (_partitions.GetUnits(lane).Contains(unit)) lanes += std::to_string(lane);
        return lanes;
    }

    EntityContext _context;
    SpatialPartitions _partitions;
};

TEST_F(Partitions, HoldAUnitInTheLanesThatItCovers) {
    struct {
        int32_t BottomLane, TopLane;
        std::string Lanes;
    } const cases[] = {{1, 2, "12"}, {4, 6, "4"}, {-1, 1, ""}, {3, 2, ""}};
    for (const auto& [bottomLane, topLane, lanes] : cases)
        EXPECT_EQ(LanesOf(AddUnit(bottomLane, topLane)), lanes) << bottomLane << " to " << topLane;
}

TEST_F(Partitions, FollowAUnitToItsNewLanes) {
    GameEntity& unit = AddUnit(0, 1);
    auto& hitbox = unit.Add<HitboxComponent>();
    hitbox.SetZMin(-5000);
    hitbox.SetZMax(5001);
    unit.Get<PositionComponent>().SetZ(25000);
    _partitions.ChangeObjectBoundariesBasedOnPosition(unit);
    EXPECT_EQ(LanesOf(unit), "23");

    _partitions.RemoveSimObject(unit);
    EXPECT_EQ(LanesOf(unit), "");
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
