#pragma once

#include <string>
#include <vector>

namespace Tallow {

// The parsed arguments of the program.
struct CommandLine {
    bool wantsHelp = false;
    bool usesFullBoot = false;
    std::string dataFolder;  // empty: the user's own data folder
    std::string launchLink;

    // Throws std::invalid_argument, whose message is one line for the user.
    static CommandLine Parse(const std::vector<std::string>& arguments);
    static std::string Help();
};

}  // namespace Tallow
