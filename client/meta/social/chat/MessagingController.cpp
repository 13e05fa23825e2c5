#include "client/meta/social/chat/MessagingController.h"

#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/timers/ActionDelayer.h"
#include "client/meta/social/chat/KestrelMessagingApi.h"
#include "client/meta/social/groups/GroupsController.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/sdkbridge/log/KestrelBridge_Log.h"

namespace Tallow {

namespace {

// Writes the errors and disconnects of the chat service to the SDK's log.
class MessagingNotificationListener final : public KestrelBridge_MessagingNotificationListener {
    static void Log(const std::string& line) { KestrelBridge_Log::LOGDS("MessagingManager", line); }

    void OnConnectionError(const KestrelErrorHandle& error) override {
        Log("KestrelMessaging connection error occurred: " + error->GetReason());
    }

    void OnDisconnect(MessagingController::DisconnectionReason reason) override {
        constexpr const char* kCauses[] = {"due to explicit disconnect call", "due to app suspend",
                                           "due to user ID change"};
        const auto index = static_cast<size_t>(reason);
        Log(std::string("KestrelMessaging disconnected from Messaging Service ") +
            (index < std::size(kCauses) ? kCauses[index] : "for unknown reason"));
    }
};

bool IsIdentityReady() {
    return KestrelBridge_KeystoneService::GetStatusInfo().status ==
           KestrelBridge_KeystoneService::StatusInfo::Status::READY;
}

}  // namespace

INJECT_FIELDS(MessagingController, Larkhill::Object, _frames, _api, _currentGroups, _groupsController,
              _channels, _delayer)

void MessagingController::OnInitialize() {
    using Larkhill::Subscribe;
    Subscribe<&MessagingController::OnApplicationPaused>(_frames->OnApplicationPaused, this);
    Subscribe<&MessagingController::OnClubsChanged>(_currentGroups->DataUpdated(), this);
    Subscribe<&MessagingController::SetError>(_api->ConnectedMessaging, this);
    Subscribe<&MessagingController::OnChannelList>(_api->FetchedChannelList, this);
    Subscribe<&MessagingController::OnConnectedConnection>(_api->ConnectedConnection, this);
    KestrelBridge_MessagingService::Attach();
    Connect();
}

void MessagingController::Connect() {
    if (!_isConnected) Resume();
}

void MessagingController::Disconnect() {
    KestrelBridge_MessagingConnectionService::Disconnect();
    _api->ClearChannelList();
    _isConnected = false;
}

void MessagingController::Reconnect() {
    Disconnect();
    _shouldReconnect = true;
    // Before the first successful connection, no listener waits for the SDK's report of the disconnect.
    if (!_disconnectedListener.listener) OnDisconnected(DisconnectionReason::EXPLICIT_DISCONNECT);
}

void MessagingController::RefreshChannelList() {
    _api->ClearChannelList();
    if (_isConnected) _api->FetchChannelList();
}

void MessagingController::OnApplicationPaused(bool isPaused) {
    if (!isPaused) Resume();
}

void MessagingController::Resume() {
    if (_shouldReconnect)
        Reconnect();
    else
        ConnectWhenIdentityIsReady();
}

void MessagingController::ConnectWhenIdentityIsReady() {
    if (IsIdentityReady()) {
        _api->ConnectMessaging(std::make_shared<MessagingNotificationListener>());
        _api->ConnectConnection();
    } else if (!_statusListener.listener) {
        _statusListener = KestrelBridge_KeystoneService::AddStatusUpdateListener(
            [this](const KestrelBridge_KeystoneService::StatusInfo&) { OnIdentityStatus(); });
    }
}

void MessagingController::OnIdentityStatus() {
    if (!IsIdentityReady()) return;
    KestrelBridge_KeystoneService::RemoveStatusUpdateListener(_statusListener);
    Connect();
}

void MessagingController::OnConnectedConnection(const KestrelErrorHandle& error) {
    _nextAttempt.End();  // or else the attempt would end the connection that exists now
    if (!error->IsNull()) {
        SetError(error);
        return ConnectAgainLater();
    }
    _isConnected = true;
    if (!_disconnectedListener.listener)
        _disconnectedListener = KestrelBridge_MessagingConnectionService::AddDisconnectedListener(
            {this, &MessagingController::OnDisconnected});
    RefreshChannelList();
}

void MessagingController::ConnectAgainLater() {
    const auto connectAgain = [this] { OnDisconnected(DisconnectionReason::CONNECTION_ERROR); };
    _delayer->DelayAction({_nextAttempt.Of(this), connectAgain}, RECONNECT_MILLISECONDS / 1000.0f);
}

void MessagingController::OnChannelList(const KestrelErrorHandle& error) {
    SetError(error);
    if (_isConnected) {
        _nextAttempt.End();                                // cancels the planned retry
        if (!error->IsNull()) return ConnectAgainLater();  // or else the chat would load for ever
    }
    if (!error->IsNull()) return;
    // Refresh the list of members if it is open, because no changes were reported while the chat was not
    // connected.
    _groupsController->OnNeedRefreshCurrentRole();
    // If the chat has no channel, the player may have been removed from the club.
    if (_channels->DataList().empty() && _currentGroups->CurrentGroupInfo())
        _groupsController->FetchCurrentGroups();
}

void MessagingController::OnDisconnected(DisconnectionReason reason) {
    _api->ClearChannelList();
    _isConnected = false;
    switch (reason) {
        case DisconnectionReason::EXPLICIT_DISCONNECT:
            if (std::exchange(_shouldReconnect, false)) Connect();
            break;
        case DisconnectionReason::APP_SUSPENDED:
            _shouldReconnect = true;
            break;
        case DisconnectionReason::USER_ID_CHANGE:
            _shouldReconnect = false;
            Connect();
            break;
        case DisconnectionReason::CONNECTION_ERROR:
            Reconnect();
            break;
    }
    Disconnected(reason);
}

void MessagingController::SetError(const KestrelErrorHandle& error) {
    _error = error;
    ErrorChanged(error);
}

}  // namespace Tallow
