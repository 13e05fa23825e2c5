#pragma once

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "sdk/backend/files/CappedFile.h"

namespace Backend {

// Stands in for the backend's analytics. Instead of sending anything, it writes each event or user property
// as a line of JSON to "analytics.jsonl".
class Analytics {
  public:
    static constexpr const char* kEventLevelUp = "level_up";
    static constexpr const char* kParameterCharacter = "character";
    static constexpr const char* kParameterLevel = "level";

    struct Parameter {
        std::string Name;
        std::variant<std::string, int64_t, double> Value;
    };
    using Parameters = std::vector<Parameter>;  // names may repeat

    explicit Analytics(const std::string& folder);

    bool IsCollectionEnabled = false;  // while false, nothing is written
    void LogEvent(const std::string& name, const Parameters& parameters) const;
    void SetUserProperty(const std::string& name, const std::string& value) const;
    std::vector<std::string> Lines() const { return _file.Lines(); }

  private:
    CappedFile _file;
};

}  // namespace Backend
