#pragma once

#include <filesystem>
#include <limits>

struct Options {
    std::filesystem::path Scenario = {};  // empty if a record is replayed
    std::filesystem::path Replay = {};
    std::filesystem::path Record = {};
    std::filesystem::path Save = {};
    int32_t SaveTick = 0;
    int32_t Until = 30 * 3600;  // the tick at which to stop: after an hour, because some battles never end
    bool IsQuiet = false;
    bool IsChecked = false;
    bool HasAi = false;
};

extern const char* const kUsage;

// Reads the arguments of the command line. If they have a mistake, throws std::invalid_argument with a text
// that explains it.
Options ReadOptions(int argc, char* argv[]);
