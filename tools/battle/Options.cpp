#include "tools/battle/Options.h"

#include <charconv>
#include <stdexcept>
#include <string>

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

Options ReadOptions(int argc, char* argv[]) {
    Options options;
    int next = 1;
    const auto readValue = [&](const std::string& option, const std::string& kind) -> std::string {
        if (next == argc || *argv[next] == 0) throw std::invalid_argument(option + " needs " + kind);
        return argv[next++];
    };
    const auto readTick = [&](const std::string& option) {
        const std::string text = readValue(option, "a tick");
        const char* const textEnd = text.data() + text.size();
        int32_t tick = 0;
        const auto [end, error] = std::from_chars(text.data(), textEnd, tick);
        if (error != std::errc() || end != textEnd || tick < 0)
            throw std::invalid_argument(option + " needs a tick, not \"" + text + "\"");
        return tick;
    };
    while (next < argc) {
        const std::string argument = argv[next++];
        if (argument == "--until")
            options.Until = readTick(argument);
        else if (argument == "--quiet")
            options.IsQuiet = true;
        else if (argument == "--record")
            options.Record = readValue(argument, "a file");
        else if (argument == "--replay")
            options.Replay = readValue(argument, "a file");
        else if (argument == "--save") {
            options.SaveTick = readTick(argument);
            options.Save = readValue(argument, "a tick and a file");
        } else if (argument == "--ai")
            options.HasAi = true;
        else if (argument == "--check")
            options.IsChecked = true;
        else if (argument.starts_with("--"))
            throw std::invalid_argument("There is no option " + argument);
        else if (!options.Scenario.empty())
            throw std::invalid_argument("There are two scenarios, " + options.Scenario.string() + " and " +
                                        argument);
        else
            options.Scenario = argument;
    }
    if (options.Scenario.empty() == options.Replay.empty())
        throw std::invalid_argument("Name either a scenario or, with --replay, a record");
    return options;
}
