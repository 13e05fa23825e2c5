#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Tallow {

// A version of the client, such as 1.0.15.
class ClientVersionInfo {
  public:
    explicit ClientVersionInfo(std::string_view text);  // throws std::invalid_argument

    // Compares only the numbers that both versions have: neither of 1.2 and 1.2.1 is greater than the other.
    bool IsGreaterThan(const ClientVersionInfo& other) const;
    // Missing numbers count as 0: 1.2 equals 1.2.0, but not 1.2.1.
    bool operator==(const ClientVersionInfo& other) const;
    bool IsGreaterThanOrEqualTo(const ClientVersionInfo& other) const;

    std::string ToString() const;
    // Returns the digits of the version without its points: 1015 for 1.0.15. Returns 0 if these digits are no
    // 64-bit number.
    int64_t ToLong() const;

  private:
    std::vector<int32_t> _versionNumbers;
};

}  // namespace Tallow
