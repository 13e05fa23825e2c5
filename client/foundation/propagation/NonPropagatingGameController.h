#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

// A controller that has nothing to announce.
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
