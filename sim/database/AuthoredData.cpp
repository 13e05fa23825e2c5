#include "sim/database/AuthoredData.h"

#include <google/protobuf/util/json_util.h>

#include <algorithm>
#include <fstream>
#include <map>
#include <sstream>
#include <vector>

#include "sim/database/AuthoredTexts.h"
#include "sim/database/DatabaseCheck.h"

namespace TallowSimCoreLib::Game::AuthoredData {
namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::Reflection;
namespace fs = std::filesystem;

std::vector<fs::path> FindFiles(const fs::path& folder) {
    std::vector<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".json") files.push_back(entry.path().lexically_relative(folder));
    std::sort(files.begin(), files.end());
    return files;
}

class Reader {
  public:
    Reader(const fs::path& folder, const std::string& language) : _folder(folder), _language(language) {}

    CombatDatabase Read() {
        CombatDatabase database;
        for (const fs::path& file : FindFiles(_folder)) {
            try {
                ReadFile(file, database);
            } catch (const std::exception& mistake) {
                Tell(file, mistake.what());
            }
        }
        if (_mistakes.str().empty()) {
            DataFaults faults;
            DatabaseCheck::Mend(database, faults);
            for (const DataFault& fault : faults)
                Tell(_files[fault.Record], fault.ToString());
        }
        if (!_mistakes.str().empty()) throw Mistakes(_mistakes.str());
        return database;
    }

  private:
    void ReadFile(const fs::path& file, CombatDatabase& database) {
        // The names of folders and file lead down to a message or into a list.
        const fs::path place = fs::path(file).replace_extension();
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
        json += ReadText(_folder / file) + std::string(way.size(), '}');

        CombatDatabase part;
        const auto status = google::protobuf::util::JsonStringToMessage(json, &part);
        if (!status.ok()) return Tell(file, std::string(status.message()));

        const Message* holder = &part;
        for (const FieldDescriptor* field : way) {
            const Reflection& reflection = *holder->GetReflection();
            if (field->is_repeated()) {
                for (int i = 0; i < reflection.FieldSize(*holder, field); ++i)
                    Claim(reflection.GetRepeatedMessage(*holder, field, i), file);
                break;
            }
            holder = &reflection.GetMessage(*holder, field);
            if (field == way.back()) Claim(*holder, file);
        }
        database.MergeFrom(part);
    }

    void Claim(const Message& record, const fs::path& file) {
        const auto [owner, isNew] = _files.emplace(NameRecord(record), file);
        if (!isNew && FindIdField(record))
            Tell(file, owner->first + " is in " + owner->second.string() + " already");
    }

    std::string ReadText(const fs::path& file) const {
        std::ostringstream text;
        text << std::ifstream(file).rdbuf();
        return AuthoredTexts::InLanguage(text.str(), _language);
    }

    void Tell(const fs::path& file, const std::string& mistake) {
        if (_mistakes.tellp() > 0) _mistakes << '\n';
        _mistakes << (_folder / file).string() << ": " << mistake;
    }

    fs::path _folder;
    std::string _language;
    std::map<std::string, fs::path> _files;  // by the record's name
    std::ostringstream _mistakes;
};

}  // namespace

CombatDatabase Read(const fs::path& folder, const std::string& language) {
    return Reader(folder, language).Read();
}

}  // namespace TallowSimCoreLib::Game::AuthoredData
