#include "client/sdkbridge/keystone/KestrelKeystoneWrapper.h"

#include "client/foundation/frame/IFrameEventNotifierSystem.h"

namespace Tallow {

INJECT_FIELDS(KestrelKeystoneWrapper, Larkhill::Object, _frames)

void KestrelKeystoneWrapper::Initialize(Larkhill::Callback<> onInitialized) {
    if (!_listener.listener) {
        _listener =
            KestrelBridge_KeystoneService::AddStatusUpdateListener([this](const KeystoneStatusInfo& status) {
                _currentStatus = status;
                OnStatusUpdate(status);
            });
        Subscribe<&KestrelKeystoneWrapper::ReadStatus>(_frames->OnApplicationPaused, this);
    }
    ReadStatus(false);
    onInitialized();
}

void KestrelKeystoneWrapper::ReadStatus(bool) {
    _currentStatus = KestrelBridge_KeystoneService::GetStatusInfo();
}

void KestrelKeystoneWrapper::OnAppReset() {
    OnStatusUpdate.Clear();
    Unsubscribe<&KestrelKeystoneWrapper::ReadStatus>(_frames->OnApplicationPaused, this);
}

}  // namespace Tallow
