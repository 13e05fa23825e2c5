#pragma once

#include <filesystem>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

namespace TallowSimCoreLib::Game {

// Reads authored JSON files, in which
// - a text for players has one version for each language: {"en": "…", "es": "…", "ru": "…"};
// - a name with "@" stands for the id of a record: {"UnitId": "@nodder"} (see content/README.md).
class AuthoredJson {
  public:
    // Finds the names of the records in a folder and below it.
    AuthoredJson(const std::filesystem::path& folder, std::string language);

    // Returns the JSON of a file without comments, with each text only in the language, and with ids instead
    // of names. Throws if a text lacks the language, or if a name fits no record or several records.
    std::string Read(const std::filesystem::path& file) const;

  private:
    struct Record {
        std::filesystem::path File;
        std::string Name;
        std::string Id;
    };

    void AddRecords(const nlohmann::json& value, const std::filesystem::path& file, bool isWholeFile);
    void Resolve(nlohmann::json& value, const std::string& field, const std::filesystem::path& file) const;
    std::string FindId(const std::string& name, const std::string& field,
                       const std::filesystem::path& file) const;

    std::string _language;
    std::vector<Record> _records;
};

}  // namespace TallowSimCoreLib::Game
