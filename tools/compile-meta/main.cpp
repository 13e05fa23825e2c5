// Makes the SharedGameData from its parts in JSON, and from the collection.json in the folders of the units:
//
//     compile-meta OUTPUT COMBATDATABASE JSON...

#include <google/protobuf/util/json_util.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "shared/dto/SharedGameData.proto.h"
#include "sim/database/Serialization.h"
#include "tools/compile-meta/MetaChecks.h"
#include "tools/compile-meta/UnitRecords.h"

namespace {

std::string Read(const std::string& file) {
    return (std::ostringstream() << std::ifstream(file, std::ios::binary).rdbuf()).str();
}

void AddFile(const std::filesystem::path& file, const CombatDatabase& combat, SharedGameData& whole,
             MetaChecks::FilesByUnit& files) {
    if (file.filename() == "collection.json") {
        const auto unit =
            std::ranges::find(combat.Units(), file.parent_path().filename().string(), &UnitDefinition::Alias);
        if (unit == combat.Units().end()) throw std::runtime_error("no unit has the alias of this folder");
        files[unit->Id()] = file;
        return UnitRecords::Add(*unit, Read(file), whole);
    }
    SharedGameData part;
    const auto status = google::protobuf::util::JsonStringToMessage(Read(file), &part);
    if (!status.ok()) throw std::runtime_error(std::string(status.message()));
    whole.MergeFrom(part);
}

}  // namespace

int main(int argc, char* argv[]) {
    if (argc < 3) {
        std::cerr << "usage: compile-meta OUTPUT COMBATDATABASE JSON...\n";
        return 2;
    }
    CombatDatabase combat;
    SharedGameData whole;
    MetaChecks::Faults faults;
    MetaChecks::FilesByUnit files;
    if (!combat.ParseFromString(Read(argv[2]))) faults.push_back(std::string(argv[2]) + ": can't be read");
    for (int i = 3; i < argc; ++i) {
        try {
            AddFile(argv[i], combat, whole, files);
        } catch (const std::exception& mistake) {
            faults.push_back(std::string(argv[i]) + ": " + mistake.what());
        }
    }
    for (const UnitDefinition& unit : combat.Units())
        if (unit.UnitProperties().Plant().IsSelectableInLoadout()) UnitRecords::FillIn(unit, whole);
    if (faults.empty()) faults = MetaChecks::Check(whole, files);
    for (const std::string& fault : faults)
        std::cerr << fault << '\n';
    if (!faults.empty()) return 1;

    const std::string bytes = TallowSimCoreLib::Game::Serialize(whole);
    if (std::ofstream(argv[1], std::ios::binary) << bytes << std::flush) return 0;
    std::cerr << argv[1] << ": can't be written\n";
    return 1;
}
