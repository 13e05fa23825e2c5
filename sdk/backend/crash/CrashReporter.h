#pragma once

#include <deque>
#include <map>
#include <string>

#include "sdk/backend/files/CappedFile.h"

namespace Backend {

// Stands in for the backend's crash reporting. Instead of sending anything, it writes each report as a line
// of JSON to "crash_reports.jsonl", with "stack", "keys", "userId" and "breadcrumbs".
class CrashReporter {
  public:
    explicit CrashReporter(const std::string& folder);

    void SetCustomKey(const std::string& key, std::string value) { _keys[key] = std::move(value); }
    void SetUserId(std::string id) { _userId = std::move(id); }
    void Log(std::string breadcrumb);
    void RecordException(const std::string& stack);

    std::vector<std::string> Reports() const { return _file.Lines(); }

  private:
    CappedFile _file;
    std::map<std::string, std::string> _keys;
    std::string _userId;
    std::deque<std::string> _breadcrumbs;
};

}  // namespace Backend
