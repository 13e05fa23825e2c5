#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/foundation/events/Event.h"
#include "client/foundation/text/FastStringComparer.h"
#include "client/namedvalues/NamedValueKeys.h"

namespace Tallow {

enum class ThrottleStatus : int32_t { Disabled = 0, Enabled = 1 };

namespace NamedValueUtils {
constexpr ThrottleStatus GetThrottleStatus(bool enabled) {
    return enabled ? ThrottleStatus::Enabled : ThrottleStatus::Disabled;
}
}  // namespace NamedValueUtils

template <class T>
using NamedValueMap = StringMap<T>;

// Reports the keys whose values have changed, with the new values.
template <class T>
using NamedValuesUpdated = Larkhill::Event<const NamedValueMap<T>&>;

// The client's settings, which the server may override: _namedValues->IntValue(NamedInts::MaxTeamSize).
// Read a value each time you need it. If you store it, listen for changes of its key. An unknown key throws
// std::out_of_range.
class INamedValueService {
  public:
    NamedValuesUpdated<float> FloatValuesUpdated;
    NamedValuesUpdated<std::string> StringValuesUpdated;
    NamedValuesUpdated<int32_t> IntValuesUpdated;
    NamedValuesUpdated<bool> BoolValuesUpdated;
    NamedValuesUpdated<ThrottleStatus> ThrottleStatusesUpdated;

    virtual float FloatValue(std::string_view key) const = 0;
    virtual const std::string& StringValue(std::string_view key) const = 0;  // valid until the next update
    virtual int32_t IntValue(std::string_view key) const = 0;
    virtual bool BoolValue(std::string_view key) const = 0;
    virtual bool IsEnabled(std::string_view key) const = 0;
    bool IsDisabled(std::string_view key) const { return !IsEnabled(key); }
};

}  // namespace Tallow
