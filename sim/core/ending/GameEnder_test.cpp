/*
 * Checks that a battle ends once and keeps its first result, whether a cheat message or zombies at
 * the goal end it, and that the loss aversion offer spawns one unit. Some tests send messages to a
 * bare context; others run a whole battle from its init message and watch the events.
 */
#include "sim/core/ending/GameEnder.h"

#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "sim/core/battle/Inputs_testing.h"
#include "sim/core/battle/TallowSim.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/units/Unit_testing.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/LossAversionComponent.proto.h"
#include "simcore/messages/CheatLoseGameMessage.proto.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"
#include "simcore/messages/LossAversionResponseMessage.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

TEST(GameEnder, KeepsTheFirstResult) {
    GameContext context;
    // EndGame puts the score records into SimEnded, and this bare context has no scoring until it
    // is set.
    context.SetUnique<ScoringComponent>();
    InputSender input(context);
    EXPECT_EQ(input.Send<CheatLoseGameMessage>(), "CheatLoseGame CheatLost SimEnded");
    // The cheat still announces itself, but no second SimEnded follows.
    EXPECT_EQ(input.Send<CheatWinGameMessage>(), "CheatWinGame CheatWon");
}

TEST(GameEnder, StopsTheBattleBeforeTheSystemsRunIfAnInputEndsIt) {
    GameInitMessage init;
    // The battle has no zombies, so it could otherwise be won before the cheat arrives.
    init.MutableGameDefinition()->MutableGameModeConfig()->SetDisableWinByAllZombiesKilled(true);
    const auto battle = TallowSim::CreateTallowContext();
    const EventRecorder<SimEndedEventArgs> ends(battle->Output());
    battle->Send(init);
    battle->Queue(CheatWinGameMessage(), 3);
    // Asks for 10 ticks, but the battle stops in tick 3, when the queued message is handled.
    battle->RunUpdate(TallowSimTime::TickIntervalTimeSpan * 10);
    EXPECT_EQ(ends.Events.size(), 1u);
    EXPECT_EQ(battle->CurrentTick(), 3);
    EXPECT_FALSE(battle->IsActive());
}

TEST(GameEnder, EndsTheBattleOnceForAllZombiesThatReachTheGoal) {
    GameInitMessage init;
    ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(
        R"(GameDefinition { Units { Id: 1  Faction: ZOMBIES  UnitProperties { Zombie {} } } }
           GameState { PreSpawnData { Units { UnitId: 1  Row: 0  Column: -1 }
                                      Units { UnitId: 1  Row: 3  Column: -1 } } })",
        &init));
    const auto battle = TallowSim::CreateTallowContext();
    const EventRecorder<GoalReachedEventArgs> goals(battle->Output());
    const EventRecorder<SimEndedEventArgs> ends(battle->Output());
    battle->Send(init);
    battle->RunUpdate(TallowSimTime::TickIntervalTimeSpan * 10);
    // Both zombies stand behind the goal line from the start, so each is reported in tick 1, but
    // only the first ends the battle.
    EXPECT_EQ(goals.Events.size(), 2u);
    EXPECT_EQ(ends.Events.size(), 1u);
    EXPECT_EQ(battle->CurrentTick(), 1);
}

class LossAversion : public UnitTest {};

TEST_F(LossAversion, SendsOneUnitToTheRescue) {
    Define({"Faction: PLANTS  UnitProperties { Plant {} }"});
    context.Parameters.DefaultLossAversionUnitId = 0;
    context.SetUnique<LossAversionComponent>();
    InputSender input(context);
    auto answer = [&](bool activate) {
        // Either answer must clear this mark.
        context.SetUniqueMark<WaitingOnInputComponent>(true);
        const std::string raised = input.Send<LossAversionResponseMessage>(activate);
        EXPECT_FALSE(context.HasUnique<WaitingOnInputComponent>());
        return raised;
    };
    EXPECT_EQ(answer(false), "LossAversionResponse");
    EXPECT_TRUE(answer(true).starts_with("UnitSpawned "));
    // Refusing does not use up the offer, but accepting does, so a second yes spawns nothing.
    EXPECT_EQ(answer(true), "LossAversionResponse");
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
