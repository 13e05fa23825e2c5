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

    void RecordCustomException(const std::string& stackTrace);  // as a report that is not fatal
    void RecordLog(const std::string& message);                 // goes with the next reports
    void SetKeyValue(const std::string& key, const std::string& value);
    void SetUserId(const std::string& id);

    // One for each data path: what it was told outlives soft reboots.
    static Backend::CrashReporter& Sdk();
};

}  // namespace Tallow
