#pragma once

#include "client/namedvalues/NamedValueLayers.h"

namespace Tallow {

class ILocalPrefs;

// Lets a developer's tools override named values. An override takes effect at once, and survives a restart.
class INamedValueLayerOverrideController {
  public:
    virtual void OverrideBool(std::string_view key, bool value) = 0;
    virtual void OverrideInt(std::string_view key, int32_t value) = 0;
    virtual void OverrideFloat(std::string_view key, float value) = 0;
    virtual void OverrideString(std::string_view key, std::string value) = 0;
    virtual void OverrideThrottle(std::string_view key, bool enabled) = 0;
};

// A developer's overrides, which take precedence over all other layers. All players of the device share them.
class DebugMenuNamedValueLayer final : public Larkhill::Object,
                                       public NamedValueOverrideSet,
                                       public INamedValueLayerOverrideController {
    INJECTABLE();

  public:
    static constexpr const char* PersistenceDebugNamedValueOverridesKey = "DebugNamedValueOverrides";

    DebugMenuNamedValueLayer() : NamedValueOverrideSet(NamedValueLayerType::Debug) {}

    void OverrideBool(std::string_view key, bool value) override { Override(Bools, key, value); }
    void OverrideInt(std::string_view key, int32_t value) override { Override(Ints, key, value); }
    void OverrideFloat(std::string_view key, float value) override { Override(Floats, key, value); }
    void OverrideString(std::string_view key, std::string value) override {
        Override(Strings, key, std::move(value));
    }
    void OverrideThrottle(std::string_view key, bool enabled) override {
        Override(Throttles, key, NamedValueUtils::GetThrottleStatus(enabled));
    }
    void ClearAllDebugOverrides();

    Larkhill::Event<> ValuesUpdated;

  private:
    template <class T>
    void Override(OverrideNamedValueProvider<T>& provider, std::string_view key, T value) {
        provider.SetValue(key, std::move(value));
        SaveDebugOverrides();
    }
    void PostConstruct() override { LoadDebugOverrides(); }
    void LoadDebugOverrides();
    void SaveDebugOverrides();

    ILocalPrefs* _localPrefs = nullptr;
};

// The values of the asset "LocalNamedValueOverrides", which a developer can add. They have no effect, because
// no lookup uses them.
class LocalNamedValueLayer final : public Larkhill::Object, public NamedValueOverrideSet {
  public:
    LocalNamedValueLayer() : NamedValueOverrideSet(NamedValueLayerType::Local) {}

    void Load(std::string_view json);  // ignores a text that can't be parsed

    Larkhill::Event<> ValuesUpdated;

  private:
    void PostConstruct() override;
};

}  // namespace Tallow
