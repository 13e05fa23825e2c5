#include "client/namedvalues/NamedValueService.h"

#include "client/namedvalues/NamedValueLayers.h"
#include "client/namedvalues/NamedValueLayerUtils.h"

namespace Tallow {
namespace {

template <class T>
const T& LookUp(std::string_view key, const NamedValueProviderList<T>& providers) {
    return *NamedValueLayerUtils::GetEffectiveProvider(key, providers).TryGetValue(key);
}

template <class T>
T ValueTypeOf(NamedValueProviderList<T> NamedValueLayers::*);

}  // namespace

INJECT_FIELDS(NamedValueService, Larkhill::Object, _layers)

void NamedValueService::PostConstruct() {
    Listen<&NamedValueLayers::Floats, &INamedValueService::FloatValuesUpdated>();
    Listen<&NamedValueLayers::Strings, &INamedValueService::StringValuesUpdated>();
    Listen<&NamedValueLayers::Ints, &INamedValueService::IntValuesUpdated>();
    Listen<&NamedValueLayers::Bools, &INamedValueService::BoolValuesUpdated>();
    Listen<&NamedValueLayers::Throttles, &INamedValueService::ThrottleStatusesUpdated>();
}

template <auto Providers, auto Updated>
void NamedValueService::Listen() {
    using T = decltype(ValueTypeOf(Providers));
    for (INamedValueProvider<T>* provider : _layers->*Providers)
        Subscribe<&NamedValueService::OnValuesUpdated<Providers, Updated, T>>(provider->ValuesUpdated, this);
}

template <auto Providers, auto Updated, class T>
void NamedValueService::OnValuesUpdated(const INamedValueProvider<T>& provider,
                                        const NamedValueMap<T>& changes) {
    NamedValueMap<T> visible;
    for (const auto& [key, value] : changes)
        if (NamedValueLayerUtils::IsEffectiveLayerForKey(key, _layers->*Providers, provider.Type()))
            visible[key] = value;
    if (!visible.empty()) (this->*Updated)(visible);
}

float NamedValueService::FloatValue(std::string_view key) const { return LookUp(key, _layers->Floats); }

const std::string& NamedValueService::StringValue(std::string_view key) const {
    return LookUp(key, _layers->Strings);
}

int32_t NamedValueService::IntValue(std::string_view key) const { return LookUp(key, _layers->Ints); }

bool NamedValueService::BoolValue(std::string_view key) const { return LookUp(key, _layers->Bools); }

bool NamedValueService::IsEnabled(std::string_view key) const {
    return LookUp(key, _layers->Throttles) == ThrottleStatus::Enabled;
}

void NamedValueService::OnAppReset() {
    FloatValuesUpdated.Clear();
    StringValuesUpdated.Clear();
    IntValuesUpdated.Clear();
    BoolValuesUpdated.Clear();
    ThrottleStatusesUpdated.Clear();
}

}  // namespace Tallow
