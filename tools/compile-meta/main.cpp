// Makes the one SharedGameData of its parts in JSON: compile-meta OUTPUT JSON...

#include <google/protobuf/util/json_util.h>

#include <fstream>
#include <iostream>
#include <sstream>

#include "shared/dto/SharedGameData.pb.h"
#include "sim/database/Serialization.h"
#include "tools/compile-meta/MetaChecks.h"

int main(int argc, char* argv[]) {
    if (argc < 2) {
        std::cerr << "usage: compile-meta OUTPUT JSON...\n";
        return 2;
    }
    SharedGameData whole;
    MetaChecks::Faults faults;
    for (const std::string source : std::vector(argv + 2, argv + argc)) {
        SharedGameData part;
        const std::string json = (std::ostringstream() << std::ifstream(source).rdbuf()).str();
        if (const auto status = google::protobuf::util::JsonStringToMessage(json, &part); !status.ok())
            faults.push_back(source + ": " + status.ToString());
        whole.MergeFrom(part);
    }
    if (faults.empty()) faults = MetaChecks::Check(whole);
    for (const std::string& fault : faults)
        std::cerr << "content/meta: " << fault << '\n';
    if (!faults.empty()) return 1;

    const std::string bytes = TallowSimCoreLib::Game::Serialize(whole);
    if (std::ofstream(argv[1], std::ios::binary) << bytes << std::flush) return 0;
    std::cerr << argv[1] << ": can't be written\n";
    return 1;
}
