// A step of the build; see kUsage.

#include <fstream>
#include <iostream>

#include "sim/database/AuthoredData.h"
#include "sim/database/Serialization.h"

constexpr const char* kUsage = R"(usage: compile-combat CONTENT DATABASE LANGUAGE

Makes the combat database from the authored content.
)";

int main(int argc, char* argv[]) {
    if (argc != 4) {
        std::cerr << kUsage;
        return 2;
    }
    using namespace TallowSimCoreLib::Game;
    try {
        const std::string bytes = Serialize(AuthoredData::ReadContent(argv[1], argv[3]));
        if (std::ofstream(argv[2], std::ios::binary) << bytes << std::flush) return 0;
        std::cerr << argv[2] << ": can't be written\n";
    } catch (const std::exception& mistakes) {
        std::cerr << mistakes.what() << '\n';
    }
    return 1;
}
