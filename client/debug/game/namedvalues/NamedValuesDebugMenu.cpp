#include "client/debug/game/namedvalues/NamedValuesDebugMenu.h"

#include <fmt/format.h>

#include <algorithm>

#include "client/debug/game/namedvalues/DebugNamedValueLayers.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/namedvalues/NamedValueLayerUtils.h"

namespace Tallow {

namespace {

bool IsSecret(std::string_view name) {
    constexpr std::string_view kSecrets[] = {
        NamedStrings::AttributionApiKey, NamedStrings::AttributionApiSecret, NamedStrings::RemoteLogToken,
        NamedStrings::SupportTokenSecret, NamedStrings::SupportTokenSalt};
    return std::ranges::count(kSecrets, name) > 0;
}

template <class T>
std::string TextOf(std::string_view, const T& value) {
    return Brindle::DebugMenu::ToText(value);
}
std::string TextOf(std::string_view, ThrottleStatus status) {
    return status == ThrottleStatus::Enabled ? "Enabled" : "Disabled";
}
std::string TextOf(std::string_view name, const std::string& text) {
    return IsSecret(name) ? DescribeSecret(text) : text;
}

// Converts a named value to the type that its command in the menu takes: a throttle becomes a bool.
template <class T>
T ToInput(const T& value) {
    return value;
}
bool ToInput(ThrottleStatus status) { return status == ThrottleStatus::Enabled; }

template <class T>
std::string PageOf(const std::string& name, const NamedValueProviderList<T>& providers) {
    std::string page;
    for (const INamedValueProvider<T>* provider : providers) {
        const T* value = provider->TryGetValue(name);
        const bool isEffective = provider == &NamedValueLayerUtils::GetEffectiveProvider(name, providers);
        const std::string line = fmt::format(
            "<color=\"#{}\">{}</color>: {}\n", isEffective ? "00FF00" : "FFFFFF",
            Larkhill::EnumUtil::ToString(provider->Type()), value ? TextOf(name, *value) : "<not set>");
        page += !value ? "<i>" + line + "</i>" : isEffective ? "<b>" + line + "</b>" : line;
    }
    return page;
}

}  // namespace

// Registers the commands for all named values of one type. `providers` begins with the debug layer, and ends
// with the defaults.
template <class T, class Input>
void NamedValuesDebugMenu::RegisterKind(const NamedValueProviderList<T>& providers, const DebugPath& pages,
                                        const DebugPath& overrides,
                                        void (DebugMenuNamedValueLayer::*override)(std::string_view, Input)) {
    for (const auto& [name, builtIn] : providers.back()->Values()) {
        const T* own = providers.front()->TryGetValue(name);
        const Input offered = ToInput(own ? *own : builtIn);
        const auto [registered, isNew] = _offeredValues.try_emplace(&builtIn, offered);
        if (!isNew && std::get<Input>(registered->second) == offered) continue;
        registered->second = offered;

        auto update = [this, override, name = name](Input value) {
            (_debugLayer->*override)(name, std::move(value));
        };
        Register(this, pages + "/" + name, [name = name, &providers] { return PageOf(name, providers); });
        Register(this, overrides + "/" + name + "/Add", [=] { update(offered); });
        Register(this, overrides + "/" + name + "/Update", update,
                 {.DefaultValue = IsSecret(name) ? Input() : offered});
    }
}

INJECT_FIELDS(NamedValuesDebugMenu, Larkhill::Object, _layers, _debugLayer, _localLayer)

void NamedValuesDebugMenu::SetUp() {
    Subscribe<&NamedValuesDebugMenu::RefreshDebugMenuOptions>(_debugLayer->ValuesUpdated, this);
    Subscribe<&NamedValuesDebugMenu::RefreshDebugMenuOptions>(_localLayer->ValuesUpdated, this);
    RefreshDebugMenuOptions();
    Register(this, TallowDebugMenuPaths::NamedValues::DebugOverrideClearAll,
             [this] { _debugLayer->ClearAllDebugOverrides(); });
}

void NamedValuesDebugMenu::RefreshDebugMenuOptions() {
    using namespace TallowDebugMenuPaths::NamedValues;
    using Layer = DebugMenuNamedValueLayer;
    RegisterKind(_layers->Bools, Bools, DebugOverrideBools, &Layer::OverrideBool);
    RegisterKind(_layers->Ints, Ints, DebugOverrideInts, &Layer::OverrideInt);
    RegisterKind(_layers->Floats, Floats, DebugOverrideFloats, &Layer::OverrideFloat);
    RegisterKind(_layers->Strings, Strings, DebugOverrideStrings, &Layer::OverrideString);
    RegisterKind(_layers->Throttles, Throttles, DebugOverrideThrottles, &Layer::OverrideThrottle);
}

}  // namespace Tallow
