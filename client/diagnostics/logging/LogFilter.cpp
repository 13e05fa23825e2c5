/*
 * Decides whether a log line is filtered out, by its level, category, scope and message.
 * LogFilterProvider starts with one built-in filter, and Initialize replaces the whole list with
 * that of a configuration. IsFiltered may run on other threads meanwhile, so a mutex guards the
 * list.
 */
#include "client/diagnostics/logging/LogFilter.h"

#include <unicode/regex.h>

#include <algorithm>
#include <stdexcept>

#include "client/diagnostics/logging/LoggingPrefs.h"
#include "shared/meta/LogFilterConfiguration.proto.h"

namespace Tallow {

class LogFilter::Pattern {
  public:
    explicit Pattern(const std::string& text) {
        UErrorCode status = U_ZERO_ERROR;
        _compiled.reset(icu::RegexPattern::compile(icu::UnicodeString::fromUTF8(text), 0, status));
        if (U_FAILURE(status))
            throw std::invalid_argument("'" + text + "' is no pattern: " + u_errorName(status));
    }

    // Finds the pattern anywhere in the message. A compiled pattern can be shared by threads but a
    // matcher can't, so each call makes its own. If ICU reports an error, the message counts as
    // not matching.
    bool IsFoundIn(std::string_view message) const {
        UErrorCode status = U_ZERO_ERROR;
        // The matcher refers to this string without copying it, so the string must outlive it.
        const icu::UnicodeString text = icu::UnicodeString::fromUTF8(message);
        const std::unique_ptr<icu::RegexMatcher> matcher(_compiled->matcher(text, status));
        return U_SUCCESS(status) && matcher->find(status);
    }

  private:
    std::unique_ptr<icu::RegexPattern> _compiled;
};

// Throws std::invalid_argument for a malformed pattern, and then keeps the previous one.
void LogFilter::SetPattern(const std::string& pattern) { _pattern = std::make_shared<Pattern>(pattern); }

bool LogFilter::Matches(LogLevel level, std::string_view category, std::string_view scope,
                        std::string_view message) const {
    // An unset field sets no condition, so a filter with none set matches every line. The costly
    // search comes last.
    return (!Level || Level == level) && (!Category || Category == category) && (!Scope || Scope == scope) &&
           (!_pattern || _pattern->IsFoundIn(message));
}

LogFilterProvider::LogFilterProvider() { _filters.emplace_back().Level = LogLevel::Debug; }

void LogFilterProvider::Initialize(const LogFilterConfiguration* configuration) {
    std::vector<LogFilter> filters;
    for (const auto& entry :
         (configuration ? *configuration : LogFilterConfiguration::default_instance()).Filters()) {
        LogFilter& filter = filters.emplace_back();
        filter.Exclude = entry.Exclude();
        filter.Level = LoggingPrefs::FindLogLevel(entry.Level());
        // An empty text means "no condition". If it were stored, the filter would match only lines
        // whose category is empty.
        if (!entry.Category().empty()) filter.Category = entry.Category();
        if (!entry.Pattern().empty()) filter.SetPattern(entry.Pattern());
    }
    // The patterns are compiled before the lock is taken, so threads that log don't wait for that.
    // If one is malformed, the exception leaves the old filters in place.
    const std::lock_guard lock(_mutex);
    _filters = std::move(filters);
}

bool LogFilterProvider::IsFiltered(LogLevel level, std::string_view category, std::string_view scope,
                                   std::string_view message) const {
    // Reads `_filters`, so call it only while the lock is held.
    const auto hasMatch = [&](bool exclude) {
        return std::ranges::any_of(_filters, [&](const LogFilter& filter) {
            return filter.Exclude == exclude && filter.Matches(level, category, scope, message);
        });
    };
    const std::lock_guard lock(_mutex);
    // A match with a filter that doesn't exclude wins, whatever the order of the list. If one
    // filter excludes Debug and another includes category "A", Debug lines of "A" stay and other
    // Debug lines go.
    return hasMatch(true) && !hasMatch(false);
}

}  // namespace Tallow
