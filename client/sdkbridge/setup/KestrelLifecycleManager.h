#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/sdkbridge/setup/KestrelLifeCycle.h"

namespace Tallow {

class IFrameEventNotifierSystem;

// Starts the SDK with the game's own settings when it is constructed. From Initialize on, it tells the SDK
// about pauses.
class KestrelLifecycleManager final : public Larkhill::Object,
                                      public IInitializable,
                                      public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    KestrelLifecycleManager();

    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnAppReset() override;

    const std::string& StoragePath() const { return _storagePath; }
    JsonNode Configuration() const;

  private:
    void OnApplicationFocus(bool isFocused) { _lifeCycle.OnApplicationFocus(isFocused); }
    void OnApplicationPause(bool isPaused) { _lifeCycle.OnApplicationPause(isPaused); }

    IFrameEventNotifierSystem* _frames = nullptr;
    std::string _storagePath;
    KestrelLifeCycle _lifeCycle;
};

}  // namespace Tallow
