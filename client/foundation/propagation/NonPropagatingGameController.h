#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

// The base of controllers that collect no changes, unlike a DataPropagator. If they announce a change, they
// do so at once.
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
