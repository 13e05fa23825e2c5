#pragma once

#include <string>

#include "client/foundation/injection/Object.h"

namespace Backend {
class CrashReporter;
}

namespace Tallow {

// The backend's crash reporting. Nothing happens while the backend is not available.
class CrashReportWrapper final : public Larkhill::Object {
  public:
    bool IsSdkInitialized() const;

    void RecordCustomException(const std::string& stackTrace);  // sends a report of a non-fatal error
    void RecordLog(const std::string& message);                 // adds the message to all later reports
    void SetKeyValue(const std::string& key, const std::string& value);
    void SetUserId(const std::string& id);

    // Returns the crash reporter of the current data path. The reporter's keys and log messages survive soft
    // reboots.
    static Backend::CrashReporter& Sdk();
};

}  // namespace Tallow
