// Plays the game's levels with scripted players; see kUsage.

#include <algorithm>
#include <bit>
#include <cinttypes>
#include <cstdio>
#include <fstream>
#include <future>
#include <map>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "content/CombatContent.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/database/Serialization.h"
#include "tools/battle/balance/LevelRun.h"

using namespace Balance;
using namespace TallowSimCoreLib::Game;
using GroveNova::DynamicDifficulty::DynamicDifficultyController;

namespace {

constexpr const char* kUsage =
    R"(usage: balance                 how often each player wins each level, and what it costs the good player
       balance BATTLE          the same for one level, and what each plant of its team is worth
       balance --track         each player's rating before each level, and the number of tries there
       balance --hashes        the hash of each level, to compare between builds
       balance --record BATTLE FILE   the perfect player's battle, for battle --replay
"--seed N" at the end of the first three lines plays other battles: the seeds begin with N instead of 1.
content/combat/README.md explains the players and the columns.
)";
constexpr int32_t kSeeds = 20;         // battles of each player in each level
constexpr int32_t kSeedsPerTeam = 40;  // with fewer, another --seed could change results by 10 points

using Data = std::shared_ptr<const CombatData>;

struct Result {
    bool IsWon;
    int32_t Points;
    int32_t TicksOfEnd;  // from the arrival of the last zombie to the end of the battle
    int32_t SunsLeft;
};

bool IsNumber(const std::string& text) {
    return !text.empty() && text.size() < 10 && text.find_first_not_of("0123456789") == text.npos;
}

std::vector<Result> Play(const Data& data, int32_t battleId, const Player& player, int32_t firstSeed,
                         int32_t seeds) {
    std::vector<std::future<Result>> battles;
    for (int32_t seed = firstSeed; seed < firstSeed + seeds; ++seed)
        battles.push_back(std::async(std::launch::async, [=] {
            LevelRun run(data, battleId, seed, player);
            run.Finish();
            return Result{run.IsWon(), run.Points(), run.TicksSinceLastZombie(), run.SunsLeft()};
        }));
    std::vector<Result> results;
    for (std::future<Result>& battle : battles)
        results.push_back(battle.get());
    return results;
}

int32_t CountWins(const std::vector<Result>& results) {
    return std::ranges::count_if(results, &Result::IsWon);
}

// Returns the average percentage of the tumbleburrs that are left. A loss counts as 0.
int32_t GetTumbleburrsLeft(const std::vector<Result>& results) {
    int32_t sum = 0;
    for (const Result& result : results)
        if (result.IsWon) sum += 2 * (result.Points - 50);
    return sum / std::ssize(results);
}

struct Visit {
    int32_t Rating = 0, Tries = 0;
};
using Visits = std::map<int32_t, Visit>;  // by level

// Plays all levels as a new player. Repeats each level until it is won, or was tried kMostTries times.
Visits PlayLevels(const Data& data, Player player, int32_t seed) {
    constexpr int32_t kMostTries = 20;
    Visits visits;
    DynamicDifficultyController rating(data, {});
    for (const TrackDefinition& track : data->Database().TrackDatabase().Tracks()) {
        if (track.HasPlayerAbilityRatingOverride())
            rating.SetPlayerAbilityRatingOverride(track.PlayerAbilityRatingOverride());
        else
            rating.ClearPlayerAbilityRatingOverride();
        for (const TrackLevelEntry& level : track.Levels()) {
            Visit& visit = visits[level.BattleId()];
            visit.Rating = rating.CurrentPlayerAbilityRating();
            for (bool isWon = false; !isWon && visit.Tries < kMostTries; ++visit.Tries) {
                player.Ability = rating.Ability();
                player.Ability.Rating = visit.Rating;
                LevelRun run(data, level.BattleId(), seed + kSeeds * visit.Tries, player);
                run.Finish();
                isWon = run.IsWon();
                const auto end = run.Battle().CreateTacoTimeSaveState();
                if (isWon)
                    rating.UpdatePlayerAbilityForWin(level.BattleId(), *end, {.InCombat = run.BoostsUsed()});
                else
                    rating.UpdatePlayerAbilityForLoss(level.BattleId(), *end, {});
            }
        }
    }
    return visits;
}

struct Career {
    Player Who;
    Visits Sums;  // of kSeeds new players

    // Returns the player with the average rating that he has before this level.
    Player At(int32_t battleId) const {
        const auto visit = Sums.find(battleId);
        if (visit == Sums.end())
            throw std::invalid_argument("No track has the level " + std::to_string(battleId));
        Player player = Who;
        player.Ability.Rating = visit->second.Rating / kSeeds;
        return player;
    }
};

Career PlayCareer(const Data& data, const Player& player, int32_t firstSeed) {
    std::vector<std::future<Visits>> careers;
    for (int32_t seed = firstSeed; seed < firstSeed + kSeeds; ++seed)
        careers.push_back(std::async(std::launch::async, PlayLevels, data, player, seed));
    Career sum{player, {}};
    for (std::future<Visits>& career : careers)
        for (const auto& [id, visit] : career.get()) {
            sum.Sums[id].Rating += visit.Rating;
            sum.Sums[id].Tries += visit.Tries;
        }
    return sum;
}

// A set of packets: bit i stands for the i-th plant of the level's team.
using Packets = uint32_t;

Packets FindPackets(const Data& data, int32_t battleId, Role role) {
    Packets packets = 0;
    const auto& team = data->Tables().Battles.Get(battleId).PreselectedTeam();
    for (int32_t i = 0; i < team.size(); ++i)
        if (GetRole(data->Tables().Units.Get(team[i].UnitId())) == role) packets |= 1u << i;
    return packets;
}

// Returns how many of kSeedsPerTeam battles the player wins with only lamps and this attacker, if he plants in
// all lanes alike.
int32_t CountBlindWins(const Data& data, int32_t battleId, int32_t attacker, Player player, int32_t seed) {
    player.IsBlind = true;
    player.PacketsLeftOut = ~(FindPackets(data, battleId, Role::Lamp) | 1u << attacker);
    return CountWins(Play(data, battleId, player, seed, kSeedsPerTeam));
}

void PrintCosts(const Data& data, int32_t battleId, Player player, int32_t seed) {
    const std::vector<Result> results = Play(data, battleId, player, seed, kSeedsPerTeam);
    int32_t wins = 0, suns = 0, costlyWins = 0;
    for (const Result& result : results) {
        if (!result.IsWon) continue;
        ++wins;
        suns += result.SunsLeft;
        costlyWins += result.Points < 100;
    }
    player.LampsFirst = true;
    const int32_t lampsFirst = GetTumbleburrsLeft(Play(data, battleId, player, seed, kSeedsPerTeam));
    std::printf("%14d%12d%14d\n", GetTumbleburrsLeft(results) - lampsFirst, suns / std::max(wins, 1),
                costlyWins * 100 / std::max(wins, 1));
}

void PrintTable(const Data& data, int32_t seed) {
    const Career perfect = PlayCareer(data, kPerfect, seed), good = PlayCareer(data, kGood, seed),
                 hasty = PlayCareer(data, kHasty, seed), slow = PlayCareer(data, kSlow, seed);
    std::printf(
        "%-28s  perfect     good    hasty     slow   best blind plan   lamps first   suns left   "
        "costly wins\n",
        "wins in percent");
    for (const int32_t id : ListLevels(*data)) {
        std::printf("%d %-23s", id, data->Tables().Battles.Get(id).Name().c_str());
        for (const Career* career : {&perfect, &good, &hasty, &slow})
            std::printf("%9d", CountWins(Play(data, id, career->At(id), seed, kSeeds)) * 100 / kSeeds);
        int32_t best = 0;
        const Packets attackers = FindPackets(data, id, Role::Attacker);
        for (int32_t i = 0; attackers >> i; ++i)
            if (attackers >> i & 1) best = std::max(best, CountBlindWins(data, id, i, good.At(id), seed));
        std::printf("%18d", best * 100 / kSeedsPerTeam);
        PrintCosts(data, id, good.At(id), seed);
        std::fflush(stdout);
    }
}

void PrintPlants(const Data& data, int32_t battleId, const Player& good, const Player& hasty, int32_t seed) {
    const auto& slots = data->Tables().Battles.Get(battleId).PreselectedTeam();
    const auto getName = [&](int32_t i) { return data->Tables().Units.Get(slots[i].UnitId()).Name(); };
    const Packets all = (1u << slots.size()) - 1;
    const Packets lamps = FindPackets(data, battleId, Role::Lamp);
    const Packets attackers = FindPackets(data, battleId, Role::Attacker);

    std::vector<double> points(all + 1);
    std::vector<int32_t> wins(all + 1);  // of the good player
    for (Packets team = 1; team <= all; ++team) {
        if ((team & attackers) == 0) continue;
        for (Player player : {hasty, good}) {  // the good player comes last, because `wins` keeps his wins
            player.PacketsLeftOut = ~team;
            const std::vector<Result> results = Play(data, battleId, player, seed, kSeedsPerTeam);
            for (const Result& result : results)
                points[team] += result.Points / (2.0 * kSeedsPerTeam);
            wins[team] = CountWins(results);
        }
    }

    std::printf("\n%-14s%6s%14s   %s\n", "plant", "gain", "blind wins",
                "the good player's best team without it");
    for (int32_t i = 0; i < slots.size(); ++i) {
        const Packets plant = 1u << i;
        double gain = 0;
        int32_t comparisons = 0;
        Packets best = 0;
        for (Packets team = 1; team <= all; ++team) {
            if ((team & plant) != 0) continue;
            if (std::pair(wins[team], -std::popcount(team)) > std::pair(wins[best], -std::popcount(best)))
                best = team;
            if ((team & attackers) == 0 || (lamps & ~team & ~plant) != 0) continue;
            gain += points[team | plant] - points[team];
            ++comparisons;
        }
        std::printf("%-14s", getName(i).c_str());
        if (comparisons > 0)
            std::printf("%+6.0f", gain / comparisons);
        else
            std::printf("%6s", "needed");
        if ((attackers & plant) != 0)
            std::printf("%12d %%", CountBlindWins(data, battleId, i, good, seed) * 100 / kSeedsPerTeam);
        else
            std::printf("%14s", "");
        std::printf("%5d %%", wins[best] * 100 / kSeedsPerTeam);
        for (int32_t other = 0; other < slots.size(); ++other)
            if (best >> other & 1) std::printf(" %s", getName(other).c_str());
        std::printf("\n");
        std::fflush(stdout);
    }
}

void PrintLevel(const Data& data, int32_t battleId, int32_t seed) {
    const Player perfect = PlayCareer(data, kPerfect, seed).At(battleId),
                 good = PlayCareer(data, kGood, seed).At(battleId),
                 hasty = PlayCareer(data, kHasty, seed).At(battleId),
                 slow = PlayCareer(data, kSlow, seed).At(battleId);
    std::printf("%-10s%8s%8s%23s\n", "player", "rating", "wins", "seconds of the end");
    for (const Player& player : {perfect, good, hasty, slow}) {
        const std::vector<Result> results = Play(data, battleId, player, seed, kSeeds);
        const int32_t wins = CountWins(results);
        int32_t ticks = 0;
        for (const Result& result : results)
            if (result.IsWon) ticks += result.TicksOfEnd;
        std::printf("%-10s%8d%6d %%%23d\n", player.Name, player.Ability.Rating, wins * 100 / kSeeds,
                    ticks / std::max(wins, 1) / TallowSimTime::TickRateHertz);
    }
    std::printf("\n%14s%12s%14s\n", "lamps first", "suns left", "costly wins");
    PrintCosts(data, battleId, good, seed);
    PrintPlants(data, battleId, good, hasty, seed);
}

void PrintTrack(const Data& data, int32_t seed) {
    std::printf("%-9s", "level");
    for (const int32_t id : ListLevels(*data))
        std::printf("%6d", id);
    for (const Player& player : {kPerfect, kGood, kHasty, kSlow}) {
        const Career career = PlayCareer(data, player, seed);
        std::printf("\n%-9s", player.Name);
        for (const int32_t id : ListLevels(*data))
            std::printf("%6d", career.At(id).Ability.Rating);
        std::printf("\n%-9s", "  tries");
        for (const int32_t id : ListLevels(*data))
            std::printf("%6.1f", double(career.Sums.at(id).Tries) / kSeeds);
        std::fflush(stdout);
    }
    std::printf("\n");
}

void PrintHashes(const Data& data) {
    for (const int32_t id : ListLevels(*data)) {
        LevelRun run(data, id, 1, kPerfect);
        run.Finish();
        std::printf("%d %" PRIu64 "\n", id, run.Battle().GetStateHash());
    }
}

void Record(const Data& data, int32_t battleId, const std::string& file) {
    LevelRun run(data, battleId, 1, kPerfect);
    run.Finish();
    if (!(std::ofstream(file, std::ios::binary) << Serialize(run.Inputs()) << std::flush))
        throw std::runtime_error(file + " can't be written");
}

}  // namespace

int main(int argc, char* argv[]) try {
    std::vector<std::string> arguments(argv + 1, argv + argc);
    int32_t seed = 1;
    if (arguments.size() >= 2 && arguments.end()[-2] == "--seed" && IsNumber(arguments.back())) {
        seed = std::stoi(arguments.back());
        arguments.resize(arguments.size() - 2);
    }
    if (arguments == std::vector<std::string>{"--help"}) {
        std::fputs(kUsage, stdout);
        return 0;
    }
    const Data data = LoadCombatContent();
    if (arguments.empty()) {
        PrintTable(data, seed);
    } else if (arguments.size() == 1 && arguments[0] == "--track") {
        PrintTrack(data, seed);
    } else if (arguments.size() == 1 && arguments[0] == "--hashes") {
        PrintHashes(data);
    } else if (arguments.size() == 1 && IsNumber(arguments[0])) {
        PrintLevel(data, std::stoi(arguments[0]), seed);
    } else if (arguments.size() == 3 && arguments[0] == "--record") {
        Record(data, std::atoi(argv[2]), arguments[2]);
    } else {
        std::fputs(kUsage, stderr);
        return 2;
    }
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
