#pragma once

#include "client/foundation/propagation/PostDataPropagationEventDispatcher.h"
#include "client/foundation/propagation/SimpleListBaseGameDataSource.h"
#include "client/sdkbridge/social/KestrelBridge_MessagingService.h"

namespace Tallow {

// Keeps the chat channels that the SDK has last reported. The first one is the chat of the player's club.
class MessagingChannelDataSource final : public SimpleListBaseGameDataSource<ChannelHandle> {
    bool CompareMessage(const ChannelHandle& existing, const ChannelHandle& message) const override {
        return existing->ChannelId() == message->ChannelId();
    }
};

// Calls the SDK's chat service. Each response raises an event after the client's data has been updated. The
// event passes an error object; after a success, its IsNull() is true.
class KestrelMessagingApi final : public PostDataPropagationEventDispatcher {
    INJECTABLE();

  public:
    using Outcome = Larkhill::Event<const KestrelErrorHandle&>;

    void ConnectConnection();
    void ConnectMessaging(std::shared_ptr<KestrelBridge_MessagingNotificationListener> listener);
    void FetchChannelList();
    void ClearChannelList() { _channels->Clear(); }

    Outcome ConnectedConnection, ConnectedMessaging, FetchedChannelList;

  private:
    void Announce(Outcome& event, const KestrelErrorHandle& error);

    MessagingChannelDataSource* _channels = nullptr;
};

}  // namespace Tallow
