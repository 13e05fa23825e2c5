#pragma once

#include <mutex>
#include <vector>

#include "client/foundation/frame/IMainThreadActionRouter.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class MainThreadActionRouter final : public Larkhill::Object,
                                     public IMainThreadActionRouter,
                                     public IInitializable {
  public:
    MainThreadActionRouter();
    void Initialize(Larkhill::Callback<> onInitialized) override;
    bool WasInitialized() const override;
    void RunActionOnMainThread(Larkhill::Callback<> action) override;

  private:
    const uint32_t _generation;
    mutable std::mutex _mutex;
    bool _wasInitialized = false;
    std::vector<Larkhill::Callback<>> _waiting;  // the actions that wait for Initialize
};

}  // namespace Tallow
