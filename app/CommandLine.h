#pragma once

#include <string>
#include <vector>

namespace Tallow {

// What the program was started with.
struct CommandLine {
    bool wantsHelp = false;
    bool usesOlderBoot = false;
    std::string dataFolder;  // empty for the user's own
    std::string launchLink;

    // Throws std::invalid_argument, with one line for the user.
    static CommandLine Parse(const std::vector<std::string>& arguments);
    static std::string Help();
};

}  // namespace Tallow
