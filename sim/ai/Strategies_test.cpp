/*
 * Checks which strategy the AI chooses and what it plants, on boards written as rows of text.
 * DrawnBoard turns the letters into spawn events on a message bus that its tracker is attached to,
 * and a snapshot over the tracker is the input of ChooseStrategy. Decide runs the Action of the
 * chosen strategy, answers its validity questions from the same drawing, and returns one string
 * such as "Attack 2[0,0]" for the tests to compare.
 */
#include "sim/ai/Strategies.h"

#include <gtest/gtest.h>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/units/UnitDatabase.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimAi {
namespace {

// A board that is drawn as text: z is a zombie, a an attacking plant, d a defending plant, s a sun producer,
// and ~ a cell on which only the plant kCellPreparer can be planted.
struct DrawnBoard {
    static constexpr int32_t kZombie = 200;

    explicit DrawnBoard(std::vector<std::string> drawing, bool canPrepare = false)
        : rows(std::move(drawing)) {
        GameInitState start;
        for (int32_t id :
             {Plants::kAttacker, Plants::kDefender, Plants::kSunProducer, Plants::kCellPreparer, kZombie}) {
            UnitDefinition& unit = *definitions.Add();
            unit.SetId(id);
            unit.SetFaction(id == kZombie ? ZOMBIES : PLANTS);
            // The preparer always has a definition, but it enters the loadout only if canPrepare
            // is set.
            if (id != kZombie && (canPrepare || id != Plants::kCellPreparer))
                start.MutableLoadoutData()->MutablePlantLoadout()->Add()->SetUnitId(id);
        }
        units.SetDefinitions(definitions);
        // Rows and columns that a drawing leaves out become empty cells, so the check in Decide
        // can index 5 rows of 12 cells.
        rows.resize(5);
        const std::map<char, int32_t> ids = {
            {'z', kZombie}, {'a', Plants::kAttacker}, {'d', Plants::kDefender}, {'s', Plants::kSunProducer}};
        for (int32_t row = 0; row < 5; ++row) {
            rows[row].resize(12, '.');
            // The instance id encodes the cell: row 0, column 3 gives 3, and row 1, column 5 gives
            // 105. The added 5000 is half the cell size of 10000, so column 3 is centred at 35000.
            for (int32_t column = 0; column < 12; ++column)
                if (ids.contains(rows[row][column]))
                    bus.Dispatch(Messaging::UnitSpawnedEventArgs{
                        {.UnitId = ids.at(rows[row][column]),
                         .InstanceId = row * 100 + column,
                         .Position = {column * 10000 + 5000, 0, row * 10000 + 5000}}});
        }
        snapshot.emplace(tracker, start, units);
    }

    std::string Decide() {
        // Picks up the events and clock changes since the last call, so a test can alter the board
        // between two decisions.
        snapshot->Refresh();
        const Strategy& strategy = ChooseStrategy(*snapshot);
        // A cell with a zombie still takes a plant, but a cell that is drawn with a plant takes
        // none.
        const auto planting = strategy.Action(*snapshot, [this](const Planting& wish) {
            const char cell = rows[wish.Cell.Row][wish.Cell.Column];
            return wish.UnitId == Plants::kCellPreparer ? cell == '~' : cell == '.' || cell == 'z';
        });
        return strategy.Name +
               (planting ? " " + std::to_string(planting->UnitId) + planting->Cell.ToString() : "");
    }

    std::vector<std::string> rows;
    google::protobuf::RepeatedPtrField<UnitDefinition> definitions;
    Game::UnitDatabase units;
    Messaging::MessagingSystem bus;
    // Has to stay below units and bus, which its initializer uses.
    SimulationStateTracker tracker{bus, units};
    std::optional<GameStateSnapshot> snapshot;
};

TEST(AiStrategies, ChooseWhatToPlantAndWhere) {
    const std::pair<std::vector<std::string>, const char*> cases[] = {
        {{"........z"}, "Sow Sun 2009201556[0,1]"},
        {{"...z"}, "Attack 2[0,0]"},
        // The zombies are too far away to count.
        {{"..........zz", "..........zz"}, "Sow Sun 2009201556[0,1]"},
        {{"sssssss"}, "Attack"},  // Sow Sun has the same priority, but Attack comes first
        {{"", ".....zzz"}, "Defend 3[1,5]"},
        {{".......z", "..z", "....z"}, "Defend 3[1,2]"},
        {{"..d...zzz"}, "Defend"},
        {{"d.....zz", "......z"}, "Attack 2[1,0]"},  // the row without a defender comes first
        {{"......z", "a...zz.", ".....zz"}, "Attack 2[2,0]"},
        {{"sssssss", "aa...z", "a....z"}, "Attack 2[2,1]"},  // no row has more zombies than attackers
    };
    for (const auto& [drawing, decision] : cases)
        EXPECT_EQ(DrawnBoard(drawing).Decide(), decision) << drawing.back();
}

TEST(AiStrategies, PrepareCellsThatTakeNoOtherPlant) {
    EXPECT_EQ(DrawnBoard({"~~~z"}, true).Decide(), "Attack 2009201536[0,0]");
    DrawnBoard calm({"sssss", "..~"}, true);
    EXPECT_EQ(calm.Decide(), "Sow Sun 2009201556[1,1]");
    // The board is unchanged, so only the later time turns Sow Sun into Prepare.
    calm.tracker.CurrentSimulationTimeInMs = 5001;
    EXPECT_EQ(calm.Decide(), "Prepare 2009201536[1,2]");
}

TEST(AiStrategies, IgnoreRemovedZombies) {
    DrawnBoard board({"...z"});
    // Instance 3 is the zombie in row 0, column 3. With it on the board the decision would be
    // "Attack 2[0,0]", as in the table above.
    board.bus.Dispatch(Messaging::UnitRemovedEventArgs{3});
    EXPECT_EQ(board.Decide(), "Sow Sun 2009201556[0,1]");
}

}  // namespace
}  // namespace TallowSimAi
