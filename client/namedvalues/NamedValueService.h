#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/namedvalues/NamedValueProvider.h"

namespace Tallow {

class NamedValueLayers;

// Returns the value of the first layer that has the key, and reports only changes that no higher layer hides.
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

    // For one type of value, `Providers` is the member of NamedValueLayers with its providers, and `Updated`
    // is the member of INamedValueService with its event.
    template <auto Providers, auto Updated>
    void Listen();
    template <auto Providers, auto Updated, class T>
    void OnValuesUpdated(const INamedValueProvider<T>& provider, const NamedValueMap<T>& changes);

    NamedValueLayers* _layers = nullptr;
};

}  // namespace Tallow
