#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/namedvalues/NamedValueProvider.h"

namespace Tallow {

class IAppSettingsModel;
class IConfigModel;

// The overrides of named values that come from one source, such as the server. Each type of value has its own
// provider.
struct NamedValueOverrideSet {
    explicit NamedValueOverrideSet(NamedValueLayerType type)
        : Bools(type), Floats(type), Ints(type), Strings(type), Throttles(type) {}

    OverrideNamedValueProvider<bool> Bools;
    OverrideNamedValueProvider<float> Floats;
    OverrideNamedValueProvider<int32_t> Ints;
    OverrideNamedValueProvider<std::string> Strings;
    OverrideNamedValueProvider<ThrottleStatus> Throttles;
};

// The named values that the server overrides. They are set once in each boot, after they have been fetched.
class ServerNamedValueLayer final : public Larkhill::Object,
                                    public IInitializable,
                                    public NamedValueOverrideSet {
    INJECTABLE();

  public:
    ServerNamedValueLayer() : NamedValueOverrideSet(NamedValueLayerType::Server) {}
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    const IConfigModel* _configModel = nullptr;
};

// The values that are shipped with this build: the game server's address, and the deployment strings.
class AppSettingsNamedValueLayer final : public Larkhill::Object,
                                         public IInitializable,
                                         public NamedValueOverrideSet {
    INJECTABLE();

  public:
    AppSettingsNamedValueLayer() : NamedValueOverrideSet(NamedValueLayerType::AppSettings) {}
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    const IAppSettingsModel* _appSettings = nullptr;
};

// The built-in defaults of all named values. A lookup returns a default if no other layer has the key.
struct DefaultNamedValueLayer final : Larkhill::Object {
    DefaultNamedValueProvider<bool> Bools;
    DefaultNamedValueProvider<float> Floats;
    DefaultNamedValueProvider<int32_t> Ints;
    DefaultNamedValueProvider<std::string> Strings;
    DefaultNamedValueProvider<ThrottleStatus> Throttles;
};

// Lists the providers in which a named value of each type is looked up: first those of the cheats in the
// development program, then the server's overrides, the app settings and the defaults.
class NamedValueLayers final : public Larkhill::Object {
    INJECTABLE();

  public:
    NamedValueProviderList<bool> Bools;
    NamedValueProviderList<float> Floats;
    NamedValueProviderList<int32_t> Ints;
    NamedValueProviderList<std::string> Strings;
    NamedValueProviderList<ThrottleStatus> Throttles;

  private:
    void PostConstruct() override;

    ServerNamedValueLayer* _serverNamedValueLayer = nullptr;
    AppSettingsNamedValueLayer* _appSettingsNamedValueLayer = nullptr;
    DefaultNamedValueLayer* _defaultNamedValueLayer = nullptr;
};

}  // namespace Tallow
