#pragma once

#include <string>

#include "client/foundation/injection/Object.h"

namespace Backend {
class CrashReporter;
}

namespace Tallow {

// Passes exceptions, log messages and values to the backend's crash reporter. Does nothing while the backend
// is not available.
class CrashReportWrapper final : public Larkhill::Object {
  public:
    bool IsSdkInitialized() const;

    void RecordCustomException(const std::string& stackTrace);  // sends a report of a non-fatal error
    void RecordLog(const std::string& message);                 // later reports have the latest 64 messages
    void SetKeyValue(const std::string& key, const std::string& value);
    void SetUserId(const std::string& id);

    // Returns the backend's crash reporter, which stores its files in the data folder. The reporter's keys
    // and log messages survive soft reboots.
    static Backend::CrashReporter& Sdk();
};

}  // namespace Tallow
