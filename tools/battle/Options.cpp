#include "tools/battle/Options.h"

#include <charconv>
#include <string_view>

const char* const kUsage = R"(usage: battle SCENARIO [options]
       battle --replay FILE [options]

Plays a battle and prints its events, each with its tick, and at last how it ended.

SCENARIO is a JSON file:
  "Battle"      the id of an authored battle, or
  "Init"        a whole GameInitMessage
  "Database"    the combat database of the battle, binary or JSON; the game's own if absent. What can't work
                is left out of it, and told
  "Difficulty"  that the battle's generated waves come to; 0 if absent
  "Seed"        of the random generator
  "Inputs"      [{"Tick": 30, "SpawnUnitMessage": {...}}, ...]

  --ai              let the combat AI play
  --until TICK      stop there (an hour of the battle if absent)
  --quiet           print only how it ended
  --record FILE     write what --replay plays again
  --replay FILE     play a record
  --save TICK FILE  write a scenario that goes on from that tick. Objects that are made after it get other
                    ids than in the whole battle, so later inputs that name one of them miss it
  --check           save and load the battle after every tick, and stop if that changes anything
)";

std::optional<Options> ReadOptions(int argc, char* argv[]) {
    Options options;
    int next = 1;
    const auto isLeft = [&] { return next < argc; };
    const auto readPath = [&](std::filesystem::path& path) {
        if (isLeft() && path.empty()) path = argv[next++];
        return !path.empty();
    };
    const auto readTick = [&](int32_t& tick) {
        if (!isLeft()) return false;
        const std::string_view text = argv[next++];
        const auto [end, error] = std::from_chars(text.begin(), text.end(), tick);
        return error == std::errc() && end == text.end() && tick >= 0;
    };
    while (isLeft()) {
        const std::string_view argument = argv[next++];
        bool isFine = true;
        if (argument == "--until")
            isFine = readTick(options.Until);
        else if (argument == "--quiet")
            options.IsQuiet = true;
        else if (argument == "--record")
            isFine = readPath(options.Record);
        else if (argument == "--replay")
            isFine = readPath(options.Replay);
        else if (argument == "--save")
            isFine = readTick(options.SaveTick) && readPath(options.Save);
        else if (argument == "--ai")
            options.HasAi = true;
        else if (argument == "--check")
            options.IsChecked = true;
        else if (!argument.starts_with("--") && options.Scenario.empty())
            options.Scenario = argument;
        else
            isFine = false;
        if (!isFine) return std::nullopt;
    }
    if (options.Scenario.empty() == options.Replay.empty()) return std::nullopt;
    return options;
}
