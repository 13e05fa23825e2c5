#include "sim/core/messaging/MessageFactory.h"

#include <gtest/gtest.h>

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "sim/core/runtime/InstanceId.h"
#include "simcore/messages/CheatModifyUnitStatMessage.proto.h"
#include "simcore/messages/CheatSetEnemyImmunityMessage.proto.h"
#include "simcore/messages/MovePlantMessage.proto.h"

namespace TallowSimCoreLib::Messaging {
namespace {

TEST(MessageFactory, FillsTheFieldsInTheirOrder) {
    EXPECT_EQ(MessageFactory::Create<MovePlantMessage>(InstanceId(60), GridCell{2, 5}).ShortDebugString(),
              "UnitInstanceId: 60 GridCellRow: 2 GridCellColumn: 5");
    EXPECT_EQ(MessageFactory::Create<CheatModifyUnitStatMessage>(60, DAMAGE_STAT, -3).ShortDebugString(),
              "InstanceId: 60 StatType: DAMAGE_STAT Value: -3");

    EXPECT_THROW(MessageFactory::Create<MovePlantMessage>(60), std::logic_error);
    EXPECT_THROW(MessageFactory::Create<MovePlantMessage>(60, GridCell{2, 5}, 7), std::logic_error);
    EXPECT_THROW(MessageFactory::Create<CheatSetEnemyImmunityMessage>(60, 1), std::logic_error);
}

}  // namespace
}  // namespace TallowSimCoreLib::Messaging
