#include "sim/database/AuthoredJson.h"

#include <algorithm>
#include <fstream>
#include <map>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace TallowSimCoreLib::Game {
namespace {

namespace fs = std::filesystem;
using nlohmann::json;

constexpr const char* kUnits = "unit.json";
constexpr const char* kAbilities = "abilities.json";

// Where to find the records that these fields name. All other fields name units.
const std::map<std::string, std::string> kFilesByField = {
    {"Id", kAbilities},  // a unit lists its abilities as {"Id": "@Nibble"}
    {"AbilityId", kAbilities},
    {"BattleId", "battle.json"},
    {"CascadeUnitIdOverride", "CascadeDatabase.json"},
    {"DamageTypeId", "DamageTypes.json"},
    {"StrongAgainstDamageTypeId", "DamageTypes.json"},
    {"WeakAgainstDamageTypeId", "DamageTypes.json"},
    {"DropTableId", "DropTables.json"},
    {"DynamicSpawnTagId", "DynamicWaveSpawnTags.json"},
    {"TemplateGroupId", "DynamicWaveSpawnTemplateGroups.json"},
    {"TagId", "LaneSelectionTags.json"},
    {"TargetPatternId", "TargetPatterns.json"},
    {"ThreatVectorIds", "ThreatVectors.json"},
    {"MitigationThreatVectorIds", "ThreatVectors.json"},
    {"Tags", "UnitTags.json"},
};

json Parse(const fs::path& file) {
    return json::parse(std::ifstream(file), nullptr, true, /*ignore_comments=*/true);
}

}  // namespace

AuthoredJson::AuthoredJson(const fs::path& folder, std::string language) : _language(std::move(language)) {
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        const std::string file = entry.path().filename();
        const auto isFile = [&](const auto& row) { return row.second == file; };
        if (file != kUnits && std::ranges::none_of(kFilesByField, isFile)) continue;
        try {
            AddRecords(Parse(entry), entry, true);
        } catch (const std::exception& mistake) {
            throw std::runtime_error(entry.path().string() + ": " + mistake.what());
        }
    }
}

std::string AuthoredJson::Read(const fs::path& file) const {
    json value = Parse(file);
    Resolve(value, "", file);
    return value.dump();
}

// Adds the records of a file with their names. A record that fills the whole file has the name of the file's
// folder. Any other record has its Alias as its name or, if there is none, its Name.
void AuthoredJson::AddRecords(const json& value, const fs::path& file, bool isWholeFile) {
    if (value.is_object() && value.contains("Id"))
        _records.push_back({file,
                            "@" + (isWholeFile ? file.parent_path().filename().string()
                                               : value.value("Alias", value.value("Name", ""))),
                            value["Id"].dump()});
    else if (value.is_structured())
        for (const json& part : value)
            AddRecords(part, file, false);
}

void AuthoredJson::Resolve(json& value, const std::string& field, const fs::path& file) const {
    if (value.is_object() && value.contains("en")) {
        if (!value.contains(_language))
            throw std::runtime_error("this text lacks the language " + _language + ": " + value.dump());
        value = json(value.at(_language));
    } else if (value.is_string() && value.get_ref<const std::string&>().starts_with('@')) {
        value = FindId(value, field, file);
    } else if (value.is_structured()) {
        for (const auto& [key, part] : value.items())
            Resolve(part, value.is_object() ? key : field, file);
    }
}

// An ability is found only from the folder of its unit, because several units may have abilities with the
// same name.
std::string AuthoredJson::FindId(const std::string& name, const std::string& field,
                                 const fs::path& file) const {
    const auto row = kFilesByField.find(field);
    const std::string& source = row == kFilesByField.end() ? kUnits : row->second;
    std::vector<std::string> ids;
    for (const Record& record : _records) {
        if (record.Name != name || record.File.filename() != source) continue;
        if (source == kAbilities && record.File.parent_path() != file.parent_path()) continue;
        ids.push_back(record.Id);
    }
    if (ids.size() == 1) return ids[0];
    throw std::runtime_error(field + " is \"" + name + "\", but " + std::to_string(ids.size()) +
                             " records in files called " + source + " have this name");
}

}  // namespace TallowSimCoreLib::Game
