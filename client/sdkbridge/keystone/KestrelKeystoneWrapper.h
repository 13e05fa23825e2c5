#pragma once

#include "client/foundation/events/Event.h"
#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneService.h"

namespace Tallow {

class IFrameEventNotifierSystem;

using KeystoneStatusInfo = KestrelBridge_KeystoneService::StatusInfo;
using KeystoneStatus = KeystoneStatusInfo::Status;

// Keeps the latest status of the SDK's identity service. Only the full boot initializes this class, so in the
// shipped boot the status stays UNAVAILABLE. For everything else that the identity service does, use
// KestrelBridge_KeystoneService.
class KestrelKeystoneWrapper final : public Larkhill::Object,
                                     public IInitializable,
                                     public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    Larkhill::Event<const KeystoneStatusInfo&> OnStatusUpdate;

    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnAppReset() override;

    const KeystoneStatusInfo& CurrentStatus() const { return _currentStatus; }

  private:
    void ReadStatus(bool isPaused);

    IFrameEventNotifierSystem* _frames = nullptr;
    KestrelBridge_KeystoneService::StatusUpdateListener _listener;
    KeystoneStatusInfo _currentStatus;
};

}  // namespace Tallow
