// Plays the game's levels with scripted players; see kUsage.

#include <cinttypes>
#include <cstdio>
#include <fstream>
#include <future>
#include <string>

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
    R"(usage: balance                 how often each player wins each level
       balance BATTLE          the same for one level, also without each plant of its team
       balance BATTLE RATING   the same for players of another rating than 1400
       balance --track         the rating with which each player comes to the levels, and his tries there
       balance --hashes        the hash of each level, to compare between builds
       balance --record BATTLE FILE   the perfect player's battle, for battle --replay
)";
constexpr int32_t kSeeds = 20;
constexpr Player kPlayers[] = {kPerfect, kGood, kHasty};

using Data = std::shared_ptr<const CombatData>;

bool IsNumber(const std::string& text) {
    return !text.empty() && text.size() < 10 && text.find_first_not_of("0123456789") == text.npos;
}

int32_t CountWins(const Data& data, int32_t battleId, const Player& player) {
    std::vector<std::future<bool>> battles;
    for (int32_t seed = 1; seed <= kSeeds; ++seed)
        battles.push_back(std::async(std::launch::async, [=] {
            LevelRun run(data, battleId, seed, player);
            run.Finish();
            return run.IsWon();
        }));
    return std::ranges::count_if(battles, &std::future<bool>::get);
}

void PrintHeader() {
    std::printf("wins of %-20d", kSeeds);
    for (const Player& player : kPlayers)
        std::printf("%9s", player.Name);
}

void PrintWins(const Data& data, int32_t battleId, int32_t plantLeftOut,
               int32_t rating = kGood.Ability.Rating) {
    for (Player player : kPlayers) {
        player.PlantLeftOut = plantLeftOut;
        player.Ability.Rating = rating;
        std::printf("%9d", CountWins(data, battleId, player));
        std::fflush(stdout);
    }
}

void PrintTable(const Data& data) {
    PrintHeader();
    std::printf("   without the new plant\n");
    for (const int32_t id : ListLevels(*data)) {
        std::printf("%d %-23s", id, data->Tables().Battles.Get(id).Name().c_str());
        PrintWins(data, id, 0);
        if (const int32_t plant = FindNewPlant(*data, id)) PrintWins(data, id, plant);
        std::printf("\n");
    }
}

void PrintLevel(const Data& data, int32_t battleId, int32_t rating) {
    PrintHeader();
    std::printf("\n%-28s", "with the whole team");
    PrintWins(data, battleId, 0, rating);
    for (const auto& slot : data->Tables().Battles.Get(battleId).PreselectedTeam()) {
        std::printf("\nwithout %-20s", data->Tables().Units.Get(slot.UnitId()).Name().c_str());
        PrintWins(data, battleId, slot.UnitId(), rating);
    }
    std::printf("\n");
}

struct Visit {
    int32_t Rating, Tries = 0;
};

// Plays the first track as a new player. Repeats each level until it is won, or was tried kMostTries times.
std::vector<Visit> PlayTrack(const Data& data, Player player, int32_t seed) {
    constexpr int32_t kMostTries = 20;
    std::vector<Visit> visits;
    player.Ability = {};
    for (const TrackLevelEntry& level : data->Database().TrackDatabase().Tracks()[0].Levels()) {
        Visit& visit = visits.emplace_back(Visit{player.Ability.Rating});
        for (bool isWon = false; !isWon && visit.Tries < kMostTries; ++visit.Tries) {
            LevelRun run(data, level.BattleId(), seed + kSeeds * visit.Tries, player);
            run.Finish();
            isWon = run.IsWon();
            DynamicDifficultyController rating(data, player.Ability);
            const auto end = run.Battle().CreateTacoTimeSaveState();
            if (isWon)
                rating.UpdatePlayerAbilityForWin(level.BattleId(), *end, {});
            else
                rating.UpdatePlayerAbilityForLoss(level.BattleId(), *end, {});
            player.Ability = rating.Ability();
        }
    }
    return visits;
}

void PrintTrack(const Data& data) {
    std::printf("%-9s", "level");
    for (int32_t level = 1; level <= data->Database().TrackDatabase().Tracks()[0].Levels().size(); ++level)
        std::printf("%6d", level);
    for (const Player& player : kPlayers) {
        std::vector<std::future<std::vector<Visit>>> careers;
        for (int32_t seed = 1; seed <= kSeeds; ++seed)
            careers.push_back(std::async(std::launch::async, PlayTrack, data, player, seed));
        std::vector<Visit> sums;
        for (auto& career : careers) {
            const std::vector<Visit> visits = career.get();
            sums.resize(visits.size());
            for (size_t i = 0; i < visits.size(); ++i) {
                sums[i].Rating += visits[i].Rating;
                sums[i].Tries += visits[i].Tries;
            }
        }
        std::printf("\n%-9s", player.Name);
        for (const Visit& sum : sums)
            std::printf("%6d", sum.Rating / kSeeds);
        std::printf("\n%-9s", "  tries");
        for (const Visit& sum : sums)
            std::printf("%6.1f", double(sum.Tries) / kSeeds);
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
    const std::vector<std::string> arguments(argv + 1, argv + argc);
    if (arguments == std::vector<std::string>{"--help"}) {
        std::fputs(kUsage, stdout);
        return 0;
    }
    const Data data = LoadCombatContent();
    if (arguments.empty()) {
        PrintTable(data);
    } else if (arguments.size() == 1 && arguments[0] == "--track") {
        PrintTrack(data);
    } else if (arguments.size() == 1 && arguments[0] == "--hashes") {
        PrintHashes(data);
    } else if (arguments.size() <= 2 && std::ranges::all_of(arguments, IsNumber)) {
        PrintLevel(data, std::stoi(arguments[0]),
                   arguments.size() > 1 ? std::stoi(arguments[1]) : kGood.Ability.Rating);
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
