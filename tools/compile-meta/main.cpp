// A step of the build; see kUsage.

#include <google/protobuf/util/json_util.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>

#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "shared/dto/SharedGameData.proto.h"
#include "sim/database/AuthoredJson.h"
#include "sim/database/Serialization.h"
#include "tools/compile-meta/MetaChecks.h"
#include "tools/compile-meta/UnitRecords.h"

namespace {

constexpr const char* kUsage = R"(usage: compile-meta CONTENT OUTPUT COMBATDATABASE JSON...

Makes the SharedGameData from its parts in JSON, and from the collection.json in the folders of the units.
CONTENT is the content folder, whose records the JSON files may name.
)";

using TallowSimCoreLib::Game::AuthoredJson;

void AddFile(const std::filesystem::path& file, const AuthoredJson& json, const CombatDatabase& combat,
             SharedGameData& whole, MetaChecks::FilesByUnit& files) {
    if (file.filename() == "collection.json") {
        const auto unit =
            std::ranges::find(combat.Units(), file.parent_path().filename().string(), &UnitDefinition::Alias);
        if (unit == combat.Units().end()) throw std::runtime_error("no unit has the alias of this folder");
        files[unit->Id()] = file;
        return UnitRecords::Add(*unit, json.Read(file), whole);
    }
    SharedGameData part;
    const auto status = google::protobuf::util::JsonStringToMessage(json.Read(file), &part);
    if (!status.ok()) throw std::runtime_error(std::string(status.message()));
    whole.MergeFrom(part);
}

}  // namespace

int main(int argc, char* argv[]) try {
    if (argc < 4) {
        std::cerr << kUsage;
        return 2;
    }
    const AuthoredJson json(argv[1], "en");
    CombatDatabase combat;
    SharedGameData whole;
    MetaChecks::Faults faults;
    MetaChecks::FilesByUnit files;
    std::ifstream database(argv[3], std::ios::binary);
    if (!combat.ParseFromIstream(&database)) faults.push_back(std::string(argv[3]) + ": can't be read");
    for (int i = 4; i < argc; ++i) {
        try {
            AddFile(argv[i], json, combat, whole, files);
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
    if (std::ofstream(argv[2], std::ios::binary) << bytes << std::flush) return 0;
    std::cerr << argv[2] << ": can't be written\n";
    return 1;
} catch (const std::exception& mistake) {
    std::cerr << mistake.what() << '\n';
    return 1;
}
