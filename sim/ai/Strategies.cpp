/*
 * Decides what the AI plants next. Each strategy pairs a priority, from 0 to 1, with an action;
 * ChooseStrategy returns the one with the highest priority, and the caller runs its action. An
 * action yields at most one planting, and passes each candidate cell to the caller's check before
 * returning it. Priorities don't test whether a free cell exists, so the chosen action can come
 * back empty.
 */
#include "sim/ai/Strategies.h"

#include <algorithm>

namespace TallowSimAi {

namespace {

using Board = GameStateSnapshot;
using Choice = std::optional<Planting>;
using Columns = std::array<int32_t, 9>;

constexpr Columns kFromTheHouse = {0, 1, 2, 3, 4, 5, 6, 7, 8};
constexpr Columns kSunColumns = {1, 2, 3, 0, 4, 5, 6, 7, 8};
// Callers cap the column at the closest zombie: with that zombie in column 4, the order becomes 4,
// 3, 2, 1, 0.
constexpr Columns kDefenceColumns = {6, 5, 4, 7, 8, 3, 2, 1, 0};

// ---- Priorities

float PreparePriority(const Board& board) {
    // At 0.2 this loses to an attack with a single threat (0.21), but beats sowing sun once there
    // are five producers (0.15).
    return board.IsAvailableToPlant(Plants::kCellPreparer) &&
                   board.MsSincePlanted(Plants::kCellPreparer) > 5000
               ? 0.2f
               : 0;
}

float DefendPriority(const Board& board) {
    if (!board.IsAvailableToPlant(Plants::kDefender)) return 0;
    int32_t heavy = 0, heavyOpen = 0, exposed = 0;
    for (const Board::Row& row : board.Rows) {
        heavy += row.Zombies >= 3;
        heavyOpen += row.Zombies >= 3 && row.DefendingPlants == 0;
        exposed += row.Zombies >= 1 && row.DefendingPlants == 0 && row.AttackingPlants == 0;
    }
    if (heavy >= 3 || heavyOpen >= 1 || exposed >= 3) return 1;
    // Reached with heavy rows only if each has a defending plant. The 0.8 beats an attack with
    // three threats (0.61), but not one with four (0.81).
    return heavy > 0 ? 0.8f : 0;
}

float AttackPriority(const Board& board) {
    float sum = 0.01f;
    for (const Board::Row& row : board.Rows)
        for (bool isThreat :
             {row.Balance() >= 1, row.Balance() >= 2, row.Zombies > 0 && row.ClosestZombieColumn() <= 3})
            if (isThreat) sum += 0.2f;
    return std::min(1.0f, sum);
}

float SowSunPriority(const Board& board) {
    // Doesn't ask for sun or cooldown, so this strategy can win before the plant is available. The
    // AI then plants nothing and lets the sun add up.
    if (!board.IsInLoadout(Plants::kSunProducer)) return 0;
    return board.SunProducingPlantsOnBoard < 5 ? 0.39f : board.SunProducingPlantsOnBoard < 7 ? 0.15f : 0.01f;
}

// ---- Actions

template <int32_t unitId, const Columns& columns>
Choice PlantAnywhere(const Board& board, const PlantingCheck& isValid) {
    if (!board.IsAvailableToPlant(unitId)) return std::nullopt;
    // Columns are the outer loop, so a column is tried in all rows before the next one.
    for (int32_t column : columns)
        for (int32_t row = 0; row < Board::kRows; ++row)
            if (isValid({unitId, {row, column}})) return Planting{unitId, {row, column}};
    return std::nullopt;
}

Choice FindInRow(int32_t unitId, int32_t row, const Columns& columns, int32_t maxColumn,
                 const PlantingCheck& isValid) {
    for (int32_t column : columns)
        if (column <= maxColumn && isValid({unitId, {row, column}})) return Planting{unitId, {row, column}};
    return std::nullopt;
}

// Asks offerOf for the best planting in each row with zombies. Returns the one that is closest to the house.
Choice ClosestToTheHouse(const Board& board, const std::function<Choice(int32_t row)>& offerOf) {
    Choice best;
    for (int32_t row : board.RowsWithZombies)
        if (const Choice offer = offerOf(row); offer && (!best || offer->Cell.Column < best->Cell.Column))
            best = offer;
    return best;
}

Choice Defend(const Board& board, const PlantingCheck& isValid) {
    // The second plant gets its turn when no row offers a cell for the defender. If the defender
    // itself is unavailable, the loop ends at once.
    for (int32_t unitId : {Plants::kDefender, Plants::kCellPreparer}) {
        if (!board.IsAvailableToPlant(unitId)) break;
        const Choice choice = ClosestToTheHouse(board, [&](int32_t row) -> Choice {
            if (board.Rows[row].DefendingPlants > 0) return std::nullopt;
            return FindInRow(unitId, row, kDefenceColumns, board.Rows[row].ClosestZombieColumn(), isValid);
        });
        if (choice) return choice;
    }
    return std::nullopt;
}

Choice Attack(const Board& board, const PlantingCheck& isValid) {
    if (!board.IsAvailableToPlant(Plants::kAttacker)) return std::nullopt;
    const auto offerOf = [&](int32_t row) {
        // Stays left of the closest zombie's column. With a zombie in column 0 the limit is -1, so
        // the row offers nothing.
        const int32_t maxColumn = board.Rows[row].ClosestZombieColumn() - 1;
        const Choice attacker = FindInRow(Plants::kAttacker, row, kFromTheHouse, maxColumn, isValid);
        if (attacker || !board.IsAvailableToPlant(Plants::kCellPreparer)) return attacker;
        return FindInRow(Plants::kCellPreparer, row, kFromTheHouse, maxColumn, isValid);
    };
    // Of the rows in which something can be planted, chooses the one where zombies outnumber attacking plants
    // most. Rows without a defending plant come first.
    for (bool onlyUndefended : {true, false}) {
        Choice best;
        // Starting at 0 admits only rows where zombies outnumber attacking plants. The value rises
        // only after an offer, so a full row with balance 3 doesn't hide a row with balance 1.
        int32_t balanceToBeat = 0;
        for (int32_t row = 0; row < Board::kRows; ++row) {
            if (board.Rows[row].Balance() <= balanceToBeat ||
                (onlyUndefended && board.Rows[row].DefendingPlants > 0))
                continue;
            if (const Choice offer = offerOf(row)) {
                best = offer;
                balanceToBeat = board.Rows[row].Balance();
            }
        }
        if (best) return best;
    }
    // Still covers rows with zombies whose attacking plants already match or outnumber them.
    return ClosestToTheHouse(board, offerOf);
}

// The order breaks ties, because max_element returns the first maximum: at priority 1 Defend wins
// over Attack.
constexpr Strategy kStrategies[] = {
    {"Prepare", PreparePriority, PlantAnywhere<Plants::kCellPreparer, kFromTheHouse>},
    {"Defend", DefendPriority, Defend},
    {"Attack", AttackPriority, Attack},
    {"Sow Sun", SowSunPriority, PlantAnywhere<Plants::kSunProducer, kSunColumns>},
};

}  // namespace

const Strategy& ChooseStrategy(const GameStateSnapshot& board) {
    return *std::ranges::max_element(kStrategies, {},
                                     [&](const Strategy& strategy) { return strategy.Priority(board); });
}

}  // namespace TallowSimAi
