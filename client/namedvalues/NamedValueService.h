#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/namedvalues/NamedValueProvider.h"

namespace Tallow {

class NamedValueLayers;

// Looks up named values. If several layers have a value for the key, returns the value of the highest layer.
// Reports a change only if no higher layer hides it.
class NamedValueService final : public Larkhill::Object,
                                public INamedValueService,
                                public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    float FloatValue(std::string_view key) const override;
    const std::string& StringValue(std::string_view key) const override;
    int32_t IntValue(std::string_view key) const override;
    bool BoolValue(std::string_view key) const override;
    bool IsEnabled(std::string_view key) const override;

    void OnAppReset() override;

  private:
    void PostConstruct() override;

    // Lets the service raise its event `Updated` when values in the layers' `Providers` change. Called once
    // for each type of value.
    template <auto Providers, auto Updated>
    void Listen();
    template <auto Providers, auto Updated, class T>
    void OnValuesUpdated(const INamedValueProvider<T>& provider, const NamedValueMap<T>& changes);

    NamedValueLayers* _layers = nullptr;
};

}  // namespace Tallow
