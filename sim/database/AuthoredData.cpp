#include "sim/database/AuthoredData.h"

#include <google/protobuf/util/json_util.h>

#include <algorithm>
#include <fstream>
#include <map>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/database/AuthoredJson.h"
#include "sim/database/DatabaseCheck.h"

namespace TallowSimCoreLib::Game::AuthoredData {
namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::Reflection;
namespace fs = std::filesystem;

struct AuthoredFile {
    fs::path File;
    // The field of CombatDatabase that the file fills, as a path of field names. Empty for a narrative, which
    // ReadNarrative adds to the level in the same folder.
    fs::path Place;

    bool operator<(const AuthoredFile& other) const { return File < other.File; }
};
using AuthoredFiles = std::vector<AuthoredFile>;

AuthoredFiles FindByPlace(const fs::path& folder) {
    AuthoredFiles files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".json")
            files.push_back({entry, entry.path().lexically_relative(folder).replace_extension()});
    std::sort(files.begin(), files.end());
    return files;
}

// The names of the files with combat data in the folders of units and levels, and the field of CombatDatabase
// that each of them fills. A file has one record or several.
const std::map<std::string, fs::path> kPlacesByName = {
    {"unit.json", "Units"},
    {"abilities.json", "Abilities"},
    {"battle.json", "WaveDatabase/Battles"},
};
constexpr const char* kNarrative = "narrative.json";

AuthoredFiles FindByName(const fs::path& folder) {
    AuthoredFiles files;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        const std::string name = entry.path().filename();
        if (const auto place = kPlacesByName.find(name); place != kPlacesByName.end())
            files.push_back({entry, place->second});
        else if (name == kNarrative)
            files.push_back({entry, {}});
    }
    std::sort(files.begin(), files.end());
    return files;
}

// Sets the alias and the prefab from the unit's folder if the unit's file does not set them.
void FillIn(UnitDefinition& unit, const fs::path& folder) {
    if (unit.Alias().empty()) unit.SetAlias(folder.filename());
    if (unit.PrefabName().empty() && fs::exists(folder / "prefab.json"))
        unit.SetPrefabName("prefab." + unit.Alias());
}

// Sets the sight from the level's folder if the level's file does not set it.
void FillIn(BattleElementaryDefinition& battle, const fs::path& folder) {
    if (battle.Sight().empty() && fs::exists(folder / "sight.svg"))
        battle.SetSight("atlas." + folder.filename().string());
}

class Reader {
  public:
    Reader(const fs::path& folder, const std::string& language) : _json(folder, language) {}

    CombatDatabase Read(const AuthoredFiles& files) {
        CombatDatabase database;
        for (const auto& [file, place] : files) {
            try {
                place.empty() ? ReadNarrative(file, database) : ReadRecords(file, place, database);
            } catch (const std::exception& mistake) {
                Tell(file, mistake.what());
            }
        }
        NameSources(database);
        if (_mistakes.str().empty()) {
            DataFaults faults;
            DatabaseCheck::Mend(database, faults);
            DatabaseCheck::FindGaps(database, faults);
            for (const DataFault& fault : faults)
                Tell(_files[fault.Record], fault.ToString());
        }
        if (!_mistakes.str().empty()) throw std::runtime_error(_mistakes.str());
        return database;
    }

  private:
    void ReadRecords(const fs::path& file, const fs::path& place, CombatDatabase& database) {
        std::vector<const FieldDescriptor*> way;
        const auto* type = database.GetDescriptor();
        for (const fs::path& name : place) {
            std::string lower = name.string();
            std::transform(lower.begin(), lower.end(), lower.begin(), ::tolower);
            way.push_back(type->FindFieldByLowercaseName(lower));
            if (!way.back() || !way.back()->message_type())
                return Tell(file, type->name() + " holds nothing called " + name.string());
            if (way.back()->is_repeated()) break;
            type = way.back()->message_type();
        }
        std::string json;
        for (const FieldDescriptor* field : way)
            json += "{\"" + field->name() + "\":";
        json += _json.Read(file) + std::string(way.size(), '}');

        CombatDatabase part;
        const auto status = google::protobuf::util::JsonStringToMessage(json, &part);
        if (!status.ok()) return Tell(file, std::string(status.message()));
        if (file.filename() == "unit.json")
            for (UnitDefinition& unit : *part.MutableUnits())
                FillIn(unit, file.parent_path());
        if (file.filename() == "battle.json")
            for (BattleElementaryDefinition& battle : *part.MutableWaveDatabase()->MutableBattles())
                FillIn(battle, file.parent_path());

        const Message* holder = &part;
        for (const FieldDescriptor* field : way) {
            const Reflection& reflection = *holder->GetReflection();
            if (field->is_repeated()) {
                for (int i = 0; i < reflection.FieldSize(*holder, field); ++i)
                    Claim(reflection.GetRepeatedMessage(*holder, field, i), file);
                break;
            }
            holder = &reflection.GetMessage(*holder, field);
            if (field == way.back()) {
                Claim(*holder, file);
                ClaimRecordsOf(*holder, file);
            }
        }
        database.MergeFrom(part);
    }

    // Adds a level's narrative to the level's entry in the track. The file is in the folder of the level.
    void ReadNarrative(const fs::path& file, CombatDatabase& database) {
        TrackLevelIntroNarrative narrative;
        const auto status = google::protobuf::util::JsonStringToMessage(_json.Read(file), &narrative);
        if (!status.ok()) return Tell(file, std::string(status.message()));
        for (const BattleElementaryDefinition& battle : database.WaveDatabase().Battles()) {
            if (_files[NameRecord(battle)].parent_path() != file.parent_path()) continue;
            for (TrackDefinition& track : *database.MutableTrackDatabase()->MutableTracks())
                for (TrackLevelEntry& level : *track.MutableLevels())
                    if (level.BattleId() == battle.Id()) *level.MutableNarrative() = narrative;
        }
    }

    // Gives each ability the id of the unit whose folder it is in, unless its file sets another SourceUnitId.
    void NameSources(CombatDatabase& database) {
        std::map<fs::path, int32_t> units;
        for (const UnitDefinition& unit : database.Units())
            units[_files[NameRecord(unit)].parent_path()] = unit.Id();
        for (AbilityDefinition& ability : *database.MutableAbilities())
            if (ability.SourceUnitId() == 0)
                ability.SetSourceUnitId(units[_files[NameRecord(ability)].parent_path()]);
    }

    void Claim(const Message& record, const fs::path& file) {
        const auto [owner, isNew] = _files.emplace(NameRecord(record), file);
        if (!isNew && FindIdField(record))
            Tell(file, owner->first + " is in " + owner->second.string() + " already");
    }

    // Remembers that the records in the lists of `part` come from `file`, so that faults in them can be
    // reported with the file. An example of such a part is the CascadeDatabase with its list of
    // CascadeUnitConfigs.
    void ClaimRecordsOf(const Message& part, const fs::path& file) {
        const Reflection& reflection = *part.GetReflection();
        std::vector<const FieldDescriptor*> fields;
        reflection.ListFields(part, &fields);
        for (const FieldDescriptor* field : fields)
            if (field->is_repeated() && field->message_type() && !field->is_map())
                for (int i = 0; i < reflection.FieldSize(part, field); ++i)
                    _files.emplace(NameRecord(reflection.GetRepeatedMessage(part, field, i)), file);
    }

    void Tell(const fs::path& file, const std::string& mistake) {
        if (_mistakes.tellp() > 0) _mistakes << '\n';
        if (!file.empty()) _mistakes << file.string() << ": ";  // a missing record has no file
        _mistakes << mistake;
    }

    AuthoredJson _json;
    std::map<std::string, fs::path> _files;  // by the record's name
    std::ostringstream _mistakes;
};

}  // namespace

CombatDatabase Read(const fs::path& folder, const std::string& language) {
    return Reader(folder, language).Read(FindByPlace(folder));
}

CombatDatabase ReadContent(const fs::path& content, const std::string& language) {
    AuthoredFiles files = FindByPlace(content / "combat");
    for (const char* folder : {"units", "levels"})
        std::ranges::copy(FindByName(content / folder), std::back_inserter(files));
    return Reader(content, language).Read(files);
}

}  // namespace TallowSimCoreLib::Game::AuthoredData
