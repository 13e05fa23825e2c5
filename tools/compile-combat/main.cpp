// Makes the combat database from the authored content: compile-combat CONTENT DATABASE LANGUAGE

#include <fstream>
#include <iostream>

#include "sim/database/AuthoredData.h"
#include "sim/database/Serialization.h"

int main(int argc, char* argv[]) {
    if (argc != 4) {
        std::cerr << "usage: compile-combat CONTENT DATABASE LANGUAGE\n";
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
