#include "app/CommandLine.h"

#include <stdexcept>

namespace Tallow {

CommandLine CommandLine::Parse(const std::vector<std::string>& arguments) {
    CommandLine line;
    for (size_t i = 0; i < arguments.size(); ++i) {
        if (arguments[i] == "--help") {
            line.wantsHelp = true;
        } else if (arguments[i] == "--full") {
            line.usesFullBoot = true;
        } else if (arguments[i] == "--data") {
            if (++i == arguments.size() || arguments[i].empty())
                throw std::invalid_argument("--data needs a folder");
            line.dataFolder = arguments[i];
        } else if (arguments[i].find("://") != std::string::npos) {
            line.launchLink = arguments[i];
        } else {
            throw std::invalid_argument("There is no option " + arguments[i] + "; --help lists them");
        }
    }
    return line;
}

std::string CommandLine::Help() {
    return "Grove Siege. Without a display it plays a tour in a data folder of its own, and saves pictures.\n"
           "  --full         start with accounts, the store, upgrades, energy, clubs and ads\n"
           "  --data FOLDER  keep the progress in this folder instead of the user's data folder\n"
           "  --dev          (only for ./run) start the development program, with its debug menu and cheats\n"
           "  LINK           a grove3:// address to open the game at; it needs --full\n"
           "  --help         print this text\n";
}

}  // namespace Tallow
