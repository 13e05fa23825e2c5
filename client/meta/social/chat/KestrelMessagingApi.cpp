#include "client/meta/social/chat/KestrelMessagingApi.h"

namespace Tallow {

INJECT_FIELDS(KestrelMessagingApi, PostDataPropagationEventDispatcher, _channels)

void KestrelMessagingApi::ConnectConnection() {
    KestrelBridge_MessagingConnectionService::Connect(
        [this](const KestrelErrorHandle& error) { Announce(ConnectedConnection, error); });
}

void KestrelMessagingApi::ConnectMessaging(
    std::shared_ptr<KestrelBridge_MessagingNotificationListener> listener) {
    const auto onAnswer = [this](const std::vector<ChannelHandle>&, const KestrelErrorHandle& error) {
        Announce(ConnectedMessaging, error);
    };
    KestrelBridge_MessagingService::Connect(onAnswer, std::move(listener));
}

void KestrelMessagingApi::FetchChannelList() {
    KestrelBridge_MessagingService::FetchChannelList(
        [this](const std::vector<ChannelHandle>& channels, const KestrelErrorHandle& error) {
            if (error->IsNull()) _channels->Override(channels);
            Announce(FetchedChannelList, error);
        });
}

void KestrelMessagingApi::Announce(Outcome& event, const KestrelErrorHandle& error) {
    EnqueuePostPropagationEvent([&event, error] { event(error); });
}

}  // namespace Tallow
