// Plays the game's levels with scripted players; see kUsage.

#include <cinttypes>
#include <cstdio>
#include <fstream>
#include <string>

#include "combat/schemas/shared/WaveDefinition.pb.h"
#include "content/CombatContent.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/database/Serialization.h"
#include "tools/battle/balance/LevelRun.h"

using namespace Balance;
using namespace TallowSimCoreLib::Game;

namespace {

constexpr const char* kUsage =
    R"(usage: balance [BATTLE]            how often each player wins each level, or that one
       balance --hashes            the hash of each level, to compare between builds
       balance --record BATTLE FILE   the sensible player's battle, for battle --replay
)";
constexpr int32_t kSeeds = 20;

using Data = std::shared_ptr<const CombatData>;

struct Tally {
    int32_t Wins = 0;
    int32_t SecondsOfAWin = 0;
};

Tally Count(const Data& data, int32_t battleId, Style style) {
    int32_t wins = 0, ticks = 0;
    for (int32_t seed = 1; seed <= kSeeds; ++seed) {
        LevelRun run(data, battleId, seed, style);
        run.Finish();
        if (!run.IsWon()) continue;
        ++wins;
        ticks += run.Battle().CurrentTick();
    }
    return {wins, wins > 0 ? ticks / wins / TallowSimTime::TickRateHertz : 0};
}

void PrintTable(const Data& data, const std::vector<int32_t>& battleIds) {
    std::printf("wins of %d                sensible  first packet  idle  seconds\n", kSeeds);
    for (const int32_t id : battleIds) {
        const Tally sensible = Count(data, id, Style::Sensible);
        std::printf("%d %-20s %8d %13d %5d %8d\n", id, data->Tables().Battles.Get(id).Name().c_str(),
                    sensible.Wins, Count(data, id, Style::FirstPacket).Wins,
                    Count(data, id, Style::Idle).Wins, sensible.SecondsOfAWin);
    }
}

void PrintHashes(const Data& data) {
    for (const int32_t id : ListLevels(*data)) {
        LevelRun run(data, id, 1, Style::Sensible);
        run.Finish();
        std::printf("%d %" PRIu64 "\n", id, run.Battle().GetStateHash());
    }
}

void Record(const Data& data, int32_t battleId, const std::string& file) {
    LevelRun run(data, battleId, 1, Style::Sensible);
    run.Finish();
    if (!(std::ofstream(file, std::ios::binary) << Serialize(run.Inputs()) << std::flush))
        throw std::runtime_error(file + " can't be written");
}

}  // namespace

int main(int argc, char* argv[]) try {
    const std::vector<std::string> arguments(argv + 1, argv + argc);
    const Data data = LoadCombatContent();
    if (arguments.empty()) {
        PrintTable(data, ListLevels(*data));
    } else if (arguments.size() == 1 && arguments[0] == "--hashes") {
        PrintHashes(data);
    } else if (arguments.size() == 1 && std::atoi(argv[1]) > 0) {
        PrintTable(data, {std::atoi(argv[1])});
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
