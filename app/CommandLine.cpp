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
    return
#include "app/Help.inc"
        ;
}

}  // namespace Tallow
