#include "client/namedvalues/NamedValueLayers.h"

#include "client/foundation/injection/Injector.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/namedvalues/ConfigModel.h"
#include "NamedValueOverrides.proto.h"

namespace Tallow {
namespace {

// Copies the values, because the next fetch frees the message that holds them.
template <class T>
NamedValueMap<T> CopyOf(const google::protobuf::Map<std::string, T>& values) {
    NamedValueMap<T> copy;
    for (const auto& [key, value] : values)
        copy[key] = value;
    return copy;
}

}  // namespace

INJECT_FIELDS(ServerNamedValueLayer, Larkhill::Object, _configModel)

void ServerNamedValueLayer::Initialize(Larkhill::Callback<> onInitialized) {
    const grovenova::NamedValueOverrides& overrides = _configModel->NamedValueOverrides();
    Bools.Update(CopyOf(overrides.Bools()));
    Floats.Update(CopyOf(overrides.Floats()));
    Ints.Update(CopyOf(overrides.Ints()));
    Strings.Update(CopyOf(overrides.Strings()));

    NamedValueMap<ThrottleStatus> throttles;
    for (const auto& [key, value] : overrides.Throttles())
        throttles[key] = NamedValueUtils::GetThrottleStatus(value > 0);
    Throttles.Update(std::move(throttles));
    onInitialized();
}

INJECT_FIELDS(AppSettingsNamedValueLayer, Larkhill::Object, _appSettings)

void AppSettingsNamedValueLayer::Initialize(Larkhill::Callback<> onInitialized) {
    NamedValueMap<std::string> strings = _appSettings->DeploymentStrings;
    strings[std::string(NamedStrings::DefaultServerUrl)] = _appSettings->GameServerBaseUrl;
    Strings.Update(std::move(strings));
    onInitialized();
}

INJECT_FIELDS(NamedValueLayers, Larkhill::Object, _serverNamedValueLayer, _appSettingsNamedValueLayer,
              _defaultNamedValueLayer)

void NamedValueLayers::PostConstruct() {
    const auto add = [this](auto& layer) {
        Bools.push_back(&layer.Bools);
        Floats.push_back(&layer.Floats);
        Ints.push_back(&layer.Ints);
        Strings.push_back(&layer.Strings);
        Throttles.push_back(&layer.Throttles);
    };
    // In the development program, the cheats bind a layer that overrides all others.
    if (auto* first = Larkhill::FindService<NamedValueOverrideSet>()) add(*first);
    add(*_serverNamedValueLayer);
    add(*_appSettingsNamedValueLayer);
    add(*_defaultNamedValueLayer);
}

}  // namespace Tallow
