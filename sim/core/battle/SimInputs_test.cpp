/*
 * Tests when and in which order inputs take effect. SimInputsTest drives SimInputs and SimState
 * directly and notes each input with its tick. The later tests use a complete battle from
 * TallowSim: one sends inputs from event handlers, the other records a battle and plays it again
 * from the record.
 */
#include "sim/core/battle/SimInputs.h"

#include <gmock/gmock.h>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/InputMessage.proto.h"
#include "sim/core/battle/CombatFixtures_testing.h"
#include "sim/core/battle/InputMessageAggregator.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/MessageFactory.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "simcore/messages/CheatDisableUnitMovementMessage.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"
#include "simcore/messages/ReclaimPlantMessage.proto.h"
#include "simcore/messages/SpawnUnitMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

GameInitMessage StartAt(int32_t tick) {
    GameInitMessage init;
    // Without this setting, the battle would be won at once, because it has no zombies.
    init.MutableGameDefinition()->MutableGameModeConfig()->SetDisableWinByAllZombiesKilled(true);
    init.MutableGameState()->MutableSimState()->SetCurrentTick(tick);
    return init;
}

// Returns an input that changes nothing on an empty board. OnInput recognises the input by its id.
CheatDisableUnitMovementMessage Input(int32_t id) {
    CheatDisableUnitMovementMessage message;
    message.SetUnitInstanceId(id);
    return message;
}

// Stands in for SimFacade around SimInputs. It listens to the context's output, where an input
// shows up when it is carried out, not when it is queued.
class SimInputsTest : public testing::Test, public Subscriber {
  protected:
    SimInputsTest() { _context.Output.Subscribe<&SimInputsTest::OnInput>(*this); }

    template <class Message>
    void Queue(const Message& message, int32_t tick) {
        _inputs.QueueMessage(std::make_shared<Message>(message), tick);
    }

    // Returns the inputs that were carried out before the systems ran, with their ticks.
    std::vector<std::string> RunTick() {
        _heard.clear();
        // Same order as in SimFacade::RunTick. The update moves the battle to the next tick, so
        // inputs must be processed before it.
        _inputs.ProcessMessages();
        _state.Update();
        return _heard;
    }

    void OnInput(const CheatDisableUnitMovementMessage& message) {
        _heard.push_back(std::to_string(message.UnitInstanceId()) + " at " +
                         std::to_string(_context.CurrentTick()));
        // Plays the part of the answer to a rescue offer: input 42 removes the mark on which
        // ProcessMessagesUntilAnswered keeps going.
        if (message.UnitInstanceId() == kAnswer) _context.SetUniqueMark<WaitingOnInputComponent>(false);
    }

    static constexpr int32_t kAnswer = 42;

    GameContext _context;
    SimState _state{_context};
    SimInputs _inputs{_context, _state};
    std::vector<std::string> _heard;
};

TEST_F(SimInputsTest, CarriesOutAQueuedInputWhenItsTickBegins) {
    Queue(StartAt(0), 0);
    Queue(Input(1), 0);
    // Queued out of order on purpose: ticks decide first, and within tick 1 the order of queueing
    // counts, so 3 comes before 2 despite the ids.
    Queue(Input(4), 2);
    Queue(Input(3), 1);
    Queue(Input(2), 1);
    EXPECT_THAT(RunTick(), ElementsAre("1 at 0"));
    EXPECT_THAT(RunTick(), ElementsAre("3 at 1", "2 at 1"));
    EXPECT_THAT(RunTick(), ElementsAre("4 at 2"));
    EXPECT_THAT(RunTick(), ElementsAre());
}

TEST_F(SimInputsTest, StartsARestoredBattleTogetherWithTheInputsOfItsTick) {
    // The start is queued for tick 0 but sets the tick to 50. Input 1 is therefore due at once and
    // runs in the same RunTick call.
    Queue(StartAt(50), 0);
    Queue(Input(1), 50);
    Queue(Input(2), 51);
    EXPECT_THAT(RunTick(), ElementsAre("1 at 50"));
    EXPECT_THAT(RunTick(), ElementsAre("2 at 51"));
}

TEST_F(SimInputsTest, AnswersAWaitingBattleInTheOrderOfTheRecord) {
    Queue(StartAt(0), 0);
    for (int32_t id : {1, kAnswer, 2})
        Queue(Input(id), 1);
    // Carries out the start at tick 0 and moves on to tick 1, where the three inputs are due.
    RunTick();
    _inputs.ProcessMessagesUntilAnswered();
    EXPECT_THAT(_heard, ElementsAre()) << "the battle does not wait yet";

    _context.SetUniqueMark<WaitingOnInputComponent>(true);
    _inputs.ProcessMessagesUntilAnswered();
    EXPECT_THAT(_heard, ElementsAre("1 at 1", "42 at 1"));
    // Input 2 stayed in the queue when 42 ended the waiting. It still belongs to tick 1, because
    // no update has run since.
    EXPECT_THAT(RunTick(), ElementsAre("2 at 1"));
}

TEST_F(SimInputsTest, StartsABattleOnce) {
    _inputs.SendMessage(std::make_shared<GameInitMessage>());
    EXPECT_THROW(_inputs.SendMessage(std::make_shared<GameInitMessage>()), std::logic_error);
}

TEST_F(SimInputsTest, QueuesNothingOfADamagedRecord) {
    InputMessageCollection log;
    for (const char* body : {"", "\xff"}) {
        InputMessage& entry = *log.MutableMessages()->Add();
        entry.SetType("CheatDisableUnitMovementMessage");
        entry.SetBody(body);
    }
    EXPECT_THROW(_inputs.QueueMessages(log), std::runtime_error);
    EXPECT_THAT(RunTick(), ElementsAre());
}

// Digs up plants from event handlers: plants in the first column when they are spawned, and all other plants
// when they shoot.
class HastyDigger final : public Subscriber {
  public:
    explicit HastyDigger(ITallowSimContext& battle) : _battle(battle) {
        battle.Output().Subscribe<&HastyDigger::OnSpawned>(*this);
        battle.Output().Subscribe<&HastyDigger::OnShot>(*this);
        battle.Output().Subscribe<&HastyDigger::OnReclaimed>(*this);
    }

    std::vector<InstanceId> Wanted, Reclaimed;

  private:
    void OnSpawned(const UnitSpawnedEventArgs& unit) {
        if (BoardUtil::GetCellAt(unit.UnitState.Position).Column == 0) Dig(unit.UnitState.InstanceId);
    }
    void OnShot(const ProjectileSpawnedEventArgs& shot) { Dig(shot.SourceId); }
    void OnReclaimed(const PlantReclaimedEventArgs& plant) { Reclaimed.push_back(plant.InstanceId); }

    // Notes the wish before sending it, so Wanted and Reclaimed can be compared at any moment to
    // see which inputs are still waiting.
    void Dig(InstanceId plant) {
        Wanted.push_back(plant);
        _battle.Send(MessageFactory::Create<ReclaimPlantMessage>(plant));
    }

    ITallowSimContext& _battle;
};

TEST(SimInputs, FromEventHandlersWaitForTheNextTick) {
    const auto init = CombatFixtures::CreateCrowdedBattle();
    init->MutableGameState()->MutableShovel()->MutableConfig()->SetEnabled(true);
    const auto battle = TallowSim::CreateTallowContext();
    HastyDigger digger(*battle);

    battle->SendMessage(init);
    // The five plants in the first column were spawned during the start, so their inputs were put
    // off.
    EXPECT_EQ(digger.Wanted.size(), 5u);
    EXPECT_THAT(digger.Reclaimed, IsEmpty()) << "they wait until the start is over";

    battle->RunUpdate(TallowSimTime::TickIntervalTimeSpan);
    // At the beginning of the tick the five waiting inputs were carried out. Then the other 40
    // plants shot, which makes 5 + 40 = 45 wishes.
    EXPECT_EQ(digger.Wanted.size(), 45u);
    EXPECT_EQ(digger.Reclaimed.size(), 5u) << "the others wait until the tick is over";

    // The spawn is sent from outside and takes effect at once, on a cell that was cleared in the
    // last tick. The handler it triggers sends wish 46 while this call is still at work.
    battle->Send(MessageFactory::Create<SpawnUnitMessage>(1, GridCell{0, 0}));
    EXPECT_EQ(digger.Wanted.size(), 46u);
    EXPECT_EQ(digger.Reclaimed.size(), 5u) << "the last one waits until the input is over";

    battle->RunUpdate(TallowSimTime::TickIntervalTimeSpan);
    // The remaining 41 inputs ran in the order in which they were sent. They ran before the
    // systems, so no plant was left to shoot and add a wish.
    EXPECT_EQ(digger.Reclaimed, digger.Wanted);
}

TEST(InputMessageAggregator, RecordsABattleThatCanBePlayedAgain) {
    auto runTicks = [](ITallowSimContext& battle, int count) {
        battle.RunUpdate(TallowSimTime::TickIntervalTimeSpan * count);
    };
    const auto battle = TallowSim::CreateTallowContext();
    // The recorder must exist before the start, or the GameInitMessage would be absent from the
    // record.
    const InputMessageAggregator recorder(*battle);
    battle->Send(StartAt(70));
    battle->Send(Input(1));
    runTicks(*battle, 3);
    battle->Send(Input(2));
    battle->Send(Input(3));
    runTicks(*battle, 3);

    InputMessageCollection record = recorder.ToMessageCollection();
    std::vector<std::pair<int32_t, std::string>> entries;
    for (const InputMessage& entry : record.Messages())
        entries.emplace_back(entry.Tick(), entry.Type());
    const std::string input = "CheatDisableUnitMovementMessage";
    // The start is recorded at tick 0, where a new battle looks for it, although the battle then
    // continues at 70. Three ticks later the other two inputs follow at 73.
    EXPECT_THAT(entries, ElementsAre(std::pair(0, "GameInitMessage"), std::pair(70, input),
                                     std::pair(73, input), std::pair(73, input)));

    // Serialized before the unknown entry is added. The replay skips that entry, so its own record
    // has to match this text byte for byte.
    const std::string expected = record.SerializeAsString();
    record.MutableMessages()->Add()->SetType("InputOfALaterVersion");
    const auto replay = TallowSim::CreateTallowContext();
    const InputMessageAggregator recorderOfReplay(*replay);
    replay->QueueMessages(record);
    // The jump from 0 to 70 happens inside the first tick and costs none, so six ticks lead to 76.
    // One call for all six must give the same record as two calls with three each.
    runTicks(*replay, 6);
    EXPECT_EQ(replay->CurrentTick(), 76);
    EXPECT_EQ(recorderOfReplay.ToMessageCollection().SerializeAsString(), expected);
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
