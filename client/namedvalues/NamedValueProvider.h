#pragma once

#include <vector>

#include "client/foundation/util/EnumNames.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

enum class NamedValueLayerType : int32_t { Unknown, Default, Debug, Local, AppSettings, Server };
ENUM_NAMES(NamedValueLayerType, Unknown, Default, Debug, Local, AppSettings, Server)

// Holds the named values of one type, such as all integers, that come from one source. Such a source is
// called a layer, for example the server or the built-in defaults.
template <class T>
class INamedValueProvider {
  public:
    virtual ~INamedValueProvider() = default;

    Larkhill::Event<const INamedValueProvider&, const NamedValueMap<T>&> ValuesUpdated;

    virtual NamedValueLayerType Type() const = 0;
    virtual const NamedValueMap<T>& Values() const = 0;

    const T* TryGetValue(std::string_view key) const {
        const auto found = Values().find(key);
        return found == Values().end() ? nullptr : &found->second;
    }
    bool HasValueFor(std::string_view key) const { return TryGetValue(key); }
};

// Provides the built-in defaults of one type, which are registered once for the whole process.
template <class T>
class DefaultNamedValueProvider final : public INamedValueProvider<T> {
  public:
    NamedValueLayerType Type() const override { return NamedValueLayerType::Default; }
    const NamedValueMap<T>& Values() const override;
};

// Holds the values of one type that override the defaults. ValuesUpdated reports new and changed keys, but
// not removed ones.
template <class T>
class OverrideNamedValueProvider final : public INamedValueProvider<T> {
  public:
    explicit OverrideNamedValueProvider(NamedValueLayerType type) : _type(type) {}

    NamedValueLayerType Type() const override { return _type; }
    const NamedValueMap<T>& Values() const override { return _overrides; }

    void SetValue(std::string_view key, T value);
    void RemoveValue(std::string_view key);
    void Clear();
    void Update(const INamedValueProvider<T>& other);  // keeps the keys that `other` lacks
    void Update(NamedValueMap<T> values);              // removes the keys that `values` lacks

  private:
    void Merge(const NamedValueMap<T>& values);
    NamedValueMap<T> ChangesIn(const NamedValueMap<T>& values) const;
    void OnValuesUpdated(const NamedValueMap<T>& changes) const;

    NamedValueLayerType _type;
    NamedValueMap<T> _overrides;
};

// The providers of one type. A lookup returns the value of the first provider that has the key.
template <class T>
using NamedValueProviderList = std::vector<INamedValueProvider<T>*>;

namespace NamedValueUtils {

// Returns the keys of all defaults of one type, sorted.
template <class T>
std::vector<std::string> GetRegisteredNamesForType();

}  // namespace NamedValueUtils

}  // namespace Tallow
