#include "client/namedvalues/NamedValueProvider.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace Tallow {
namespace {

using enum ThrottleStatus;

template <class Literal>
struct DefaultRow {
    std::string_view key;
    Literal value;
};

#define KEY(name, value) {#name, value},
constexpr DefaultRow<bool> kBoolDefaults[] = {
#include "client/namedvalues/NamedBools.inc"
};
constexpr DefaultRow<float> kFloatDefaults[] = {
#include "client/namedvalues/NamedFloats.inc"
};
constexpr DefaultRow<int32_t> kIntDefaults[] = {
#include "client/namedvalues/NamedInts.inc"
};
constexpr DefaultRow<std::string_view> kStringDefaults[] = {
#include "client/namedvalues/NamedStrings.inc"
};
constexpr DefaultRow<ThrottleStatus> kThrottleDefaults[] = {
#include "client/namedvalues/NamedThrottles.inc"
// The throttles of the score bonuses have a list of their own, but are looked up like all other throttles.
#include "client/namedvalues/NamedBonusThrottles.inc"
};
#undef KEY

const auto& DefaultRowsOf(const bool*) { return kBoolDefaults; }
const auto& DefaultRowsOf(const float*) { return kFloatDefaults; }
const auto& DefaultRowsOf(const int32_t*) { return kIntDefaults; }
const auto& DefaultRowsOf(const std::string*) { return kStringDefaults; }
const auto& DefaultRowsOf(const ThrottleStatus*) { return kThrottleDefaults; }

template <class T>
NamedValueMap<T> RegisterDefaults() {
    NamedValueMap<T> defaults;
    for (const auto& [key, value] : DefaultRowsOf(static_cast<const T*>(nullptr))) {
        if (defaults.contains(key))
            throw std::invalid_argument("Name " + std::string(key) + " has already been registered");
        defaults[std::string(key)] = value;
    }
    return defaults;
}

template <class T>
bool IsSameValue(const T& a, const T& b) {
    return a == b;
}
bool IsSameValue(float a, float b) { return a == b || (std::isnan(a) && std::isnan(b)); }

}  // namespace

template <class T>
const NamedValueMap<T>& DefaultNamedValueProvider<T>::Values() const {
    static const NamedValueMap<T> defaults = RegisterDefaults<T>();
    return defaults;
}

template <class T>
void OverrideNamedValueProvider<T>::SetValue(std::string_view key, T value) {
    NamedValueMap<T> values;
    values[std::string(key)] = std::move(value);
    Merge(values);
}

template <class T>
void OverrideNamedValueProvider<T>::RemoveValue(std::string_view key) {
    _overrides.erase(std::string(key));
}

template <class T>
void OverrideNamedValueProvider<T>::Clear() {
    _overrides.clear();
}

template <class T>
void OverrideNamedValueProvider<T>::Update(const INamedValueProvider<T>& other) {
    Merge(other.Values());
}

template <class T>
void OverrideNamedValueProvider<T>::Update(NamedValueMap<T> values) {
    const NamedValueMap<T> changes = ChangesIn(values);
    _overrides = std::move(values);
    OnValuesUpdated(changes);
}

template <class T>
void OverrideNamedValueProvider<T>::Merge(const NamedValueMap<T>& values) {
    const NamedValueMap<T> changes = ChangesIn(values);
    for (const auto& [key, value] : changes)
        _overrides[key] = value;
    OnValuesUpdated(changes);
}

// Returns the entries of `values` that are new or differ from the current values. The result is a new map,
// because a listener may change the provider during the event that reports these changes.
template <class T>
NamedValueMap<T> OverrideNamedValueProvider<T>::ChangesIn(const NamedValueMap<T>& values) const {
    NamedValueMap<T> changes;
    for (const auto& [key, value] : values) {
        const T* held = this->TryGetValue(key);
        if (!held || !IsSameValue(*held, value)) changes[key] = value;
    }
    return changes;
}

template <class T>
void OverrideNamedValueProvider<T>::OnValuesUpdated(const NamedValueMap<T>& changes) const {
    if (!changes.empty()) this->ValuesUpdated(*this, changes);
}

template <class T>
std::vector<std::string> NamedValueUtils::GetRegisteredNamesForType() {
    std::vector<std::string> names;
    for (const auto& row : DefaultRowsOf(static_cast<const T*>(nullptr)))
        names.emplace_back(row.key);
    std::ranges::sort(names);
    return names;
}

#define NAMED_VALUE_TYPE(T)                       \
    template class DefaultNamedValueProvider<T>;  \
    template class OverrideNamedValueProvider<T>; \
    template std::vector<std::string> NamedValueUtils::GetRegisteredNamesForType<T>();
NAMED_VALUE_TYPE(bool)
NAMED_VALUE_TYPE(float)
NAMED_VALUE_TYPE(int32_t)
NAMED_VALUE_TYPE(std::string)
NAMED_VALUE_TYPE(ThrottleStatus)
#undef NAMED_VALUE_TYPE

}  // namespace Tallow
