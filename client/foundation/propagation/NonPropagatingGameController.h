#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

// The base of controllers that announce changes at once. (A DataPropagator collects its changes first.)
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
