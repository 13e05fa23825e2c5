#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Tallow {

// A version such as 1.0.15.
class ClientVersionInfo {
  public:
    explicit ClientVersionInfo(std::string_view text);  // throws std::invalid_argument

    // Numbers that only one of them has don't count here: neither of 1.2 and 1.2.1 is greater.
    bool IsGreaterThan(const ClientVersionInfo& other) const;
    // Here they count, unless they are 0: 1.2 is 1.2.0, but not 1.2.1.
    bool operator==(const ClientVersionInfo& other) const;
    bool IsGreaterThanOrEqualTo(const ClientVersionInfo& other) const;

    std::string ToString() const;
    int64_t ToLong() const;  // its digits without the points; 0 if they are no number of 64 bits

  private:
    std::vector<int32_t> _versionNumbers;
};

}  // namespace Tallow
