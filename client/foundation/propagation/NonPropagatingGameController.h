#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

// The base of controllers that announce no changes to others, unlike a DataPropagator.
class NonPropagatingGameController : public Larkhill::Object,
                                     public IInitializable,
                                     public Larkhill::ILifecycleAware {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override {
        OnInitialize();
        onInitialized();
    }
    void OnAppReset() override {}

  protected:
    virtual void OnInitialize() {}
};

}  // namespace Tallow
