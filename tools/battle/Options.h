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

// Throws std::invalid_argument, which says what is wrong with the arguments.
Options ReadOptions(int argc, char* argv[]);
