#pragma once

#include "client/foundation/propagation/NonPropagatingGameController.h"
#include "client/meta/social/records/TallowGroupInfo.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneService.h"
#include "client/sdkbridge/social/KestrelBridge_MessagingService.h"

namespace Tallow {

class ActionDelayer;
class CurrentGroupsDataManager;
class GroupsController;
class IFrameEventNotifierSystem;
class KestrelMessagingApi;
class MessagingChannelDataSource;

// Keeps the connection to the chat service open, and the list of channels up to date with the player's clubs.
class MessagingController final : public NonPropagatingGameController {
    INJECTABLE();

  public:
    using DisconnectionReason = KestrelBridge_MessagingService::DisconnectionReason;
    static constexpr int32_t RECONNECT_MILLISECONDS = 5000;

    bool IsConnected() const { return _isConnected; }
    // The result of the last call to the chat service, even if it was successful; null before the first call.
    const KestrelErrorHandle& Error() const { return _error; }

    void Connect();
    void Disconnect();
    void Reconnect();
    void RefreshChannelList();

    Larkhill::Event<const KestrelErrorHandle&> ErrorChanged;
    Larkhill::Event<DisconnectionReason> Disconnected;

  private:
    void OnInitialize() override;
    void OnApplicationPaused(bool isPaused);
    void OnClubsChanged(const std::vector<GroupInfoPtr>&) { RefreshChannelList(); }
    void Resume();
    void ConnectWhenIdentityIsReady();
    void OnIdentityStatus();
    void OnConnectedConnection(const KestrelErrorHandle& error);
    void ConnectAgainLater();
    void OnChannelList(const KestrelErrorHandle& error);
    void OnDisconnected(DisconnectionReason reason);
    void SetError(const KestrelErrorHandle& error);

    IFrameEventNotifierSystem* _frames = nullptr;
    KestrelMessagingApi* _api = nullptr;
    CurrentGroupsDataManager* _currentGroups = nullptr;
    GroupsController* _groupsController = nullptr;
    const MessagingChannelDataSource* _channels = nullptr;
    ActionDelayer* _delayer = nullptr;

    Larkhill::HandleSource _nextAttempt;  // owns the attempt to connect that follows a failed one
    KestrelErrorHandle _error;
    KestrelBridge_KeystoneService::StatusUpdateListener _statusListener;
    KestrelBridge_MessagingConnectionService::DisconnectedListener _disconnectedListener;
    bool _isConnected = false;
    bool _shouldReconnect = false;  // true: the next OnDisconnected or Resume connects again
};

}  // namespace Tallow
