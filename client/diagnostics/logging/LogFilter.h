#pragma once

#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/foundation/injection/Object.h"
#include "client/foundation/log/TallowLog.h"

class LogFilterConfiguration;

namespace Tallow {

// One rule about the lines that leave the device. It matches a line of which all that it names is true.
class LogFilter {
  public:
    bool Exclude = true;
    std::optional<LogLevel> Level;
    std::optional<std::string> Category, Scope;
    void SetPattern(const std::string& pattern);  // found anywhere in the line; throws std::invalid_argument

    bool Matches(LogLevel level, std::string_view category, std::string_view scope,
                 std::string_view message) const;

  private:
    class Pattern;
    std::shared_ptr<const Pattern> _pattern;
};

// Holds a line back that some rule excludes and none includes. For any thread.
class LogFilterProvider final : public Larkhill::Object {
  public:
    LogFilterProvider();  // excludes the level Debug

    void Initialize(const LogFilterConfiguration* configuration);  // with none, nothing is held back
    bool IsFiltered(LogLevel level, std::string_view category, std::string_view scope,
                    std::string_view message) const;

  private:
    mutable std::mutex _mutex;
    std::vector<LogFilter> _filters;
};

}  // namespace Tallow
