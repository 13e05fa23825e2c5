#include "app/CommandLine.h"

#include <stdexcept>

namespace Tallow {

CommandLine CommandLine::Parse(const std::vector<std::string>& arguments) {
    CommandLine line;
    for (size_t i = 0; i < arguments.size(); ++i) {
        if (arguments[i] == "--help") {
            line.wantsHelp = true;
        } else if (arguments[i] == "--full") {
            line.usesOlderBoot = true;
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
    return "Grove Siege. Without a display it plays a tour by itself, and keeps pictures of it.\n"
           "  --full         start by the older boot: with accounts, the store, clubs and upgrades\n"
           "  --data FOLDER  keep the progress there, not in the user's data folder\n"
           "  --dev          (to ./run) the development program, with debug menus and cheats\n"
           "  LINK           a grove3:// address with which the game is opened, for the older boot\n"
           "  --help         this text\n";
}

}  // namespace Tallow
