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

// A rule about log lines that leave the device. It matches a line that meets all conditions that are set.
class LogFilter {
  public:
    bool Exclude = true;
    std::optional<LogLevel> Level;
    std::optional<std::string> Category, Scope;
    void SetPattern(const std::string& pattern);  // a regular expression; throws if it is invalid

    bool Matches(LogLevel level, std::string_view category, std::string_view scope,
                 std::string_view message) const;

  private:
    class Pattern;
    std::shared_ptr<const Pattern> _pattern;
};

// Decides which log lines may leave the device. A line is filtered out if some rule excludes it and no rule
// includes it. Can be used on any thread.
class LogFilterProvider final : public Larkhill::Object {
  public:
    LogFilterProvider();  // excludes all lines of the level Debug

    void Initialize(const LogFilterConfiguration* configuration);  // null: nothing is filtered out
    bool IsFiltered(LogLevel level, std::string_view category, std::string_view scope,
                    std::string_view message) const;

  private:
    mutable std::mutex _mutex;
    std::vector<LogFilter> _filters;
};

}  // namespace Tallow
