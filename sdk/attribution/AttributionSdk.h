#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "sdk/backend/files/CappedFile.h"

namespace Attribution {

// Stands in for the SDK that finds out which advertisement brought a player. Nothing is sent: calls are
// written to "attribution.log" instead, a line for each. The log never contains ApiKey and ApiSecret.
class Sdk {
  public:
    struct Revenue {
        std::string EventName, Currency;
        double Amount = 0;
        std::string Sku, ProductName, ProductCategory;
        int32_t Quantity = 0;
        double Price = 0;
    };

    explicit Sdk(const std::string& folder) : _file(folder + "/attribution.log", 256 << 10) {}

    std::string ApiKey, ApiSecret;
    void Start() { Note("start"); }
    void StopAllTracking();  // ignores events until ResumeAllTracking
    void ResumeAllTracking();
    void SetCustomUserId(const std::string& id) { Note("user " + id); }
    void SetAge(int32_t years) { Note("age " + std::to_string(years)); }
    void TrackingUnder13() { Note("under 13"); }
    void SetGlobalProperty(const std::string& key, const std::string& value) {
        Note("property " + key + "=" + value);
    }
    void Event(const std::string& name, const std::string& jsonParameters = {});
    void CustomRevenue(const Revenue& revenue);
    std::vector<std::string> Lines() const { return _file.Lines(); }

  private:
    void Note(std::string line) const;

    Backend::CappedFile _file;
    bool _isStopped = false;
};

}  // namespace Attribution
