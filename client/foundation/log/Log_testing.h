#pragma once

#include <string>
#include <vector>

#include "client/foundation/log/TallowLog.h"
#include "engine/core/Scene_testing.h"

namespace Tallow {

// While this object exists, it adds the errors and exceptions of the client's log to a list. An entry is
// "Class: message", or only "message" if the log line names no class.
class LoggedErrorCollector {
  public:
    explicit LoggedErrorCollector(std::vector<std::string>& errors)
        : _listening(
              TallowLog::Listen([&errors](const Brindle::Logging::LogEntry& entry, const std::string&) {
                  if (entry.Level != LogLevel::Error && entry.Level != LogLevel::Exception) return;
                  const std::string context = entry.Context.empty() ? "" : std::string(entry.Context) + ": ";
                  errors.push_back(context + std::string(entry.Message));
              })) {}
    LoggedErrorCollector(const LoggedErrorCollector&) = delete;
    ~LoggedErrorCollector() { TallowLog::StopListening(_listening); }

  private:
    int _listening;
};

// A scene test that also fails if the client logs an error, unless the test removes the error from `errors`.
class ClientTest : public Engine::SceneTest {
    LoggedErrorCollector _collector{errors};
};

}  // namespace Tallow
