#include "sdk/kestrel/ClubControl.h"
#include "sdk/kestrel/clubs/ClubWorld.h"
#include "sdk/kestrel/clubs/SocialListeners.h"
#include "sdk/kestrel/core/Values.h"

// The client's reference to the chat of a club. Each reference has its own number, because a subscription
// belongs to the reference that made it.
struct KestrelNativeChannel {
    std::string clubId;
    uint64_t number = 0;
    bool hasSubscribed = false;
};

// The chat of the SDK's stand-in. The player has only one channel, that of their club.
namespace Kestrel {

namespace {

constexpr int32_t kExplicitDisconnect = 0;
constexpr ClubRefusal kLineIsDown{104, "The messaging service is not connected", "MessagingError"};
constexpr ClubRefusal kNotInChannel{110, "The user is not in that channel", "MessagingError"};
constexpr ClubRefusal kNoChatLine{105, "Only chat messages can be sent", "MessagingError"};

struct Chat {
    struct Subscription {
        std::string clubId;
        BridgeChannelListener listener;
    };

    bool isConnected = false;
    BridgeMessagingNotificationListener session = {};
    std::map<uint64_t, Subscription> subscriptions;  // by the channel's number
};

KestrelNativeChannel* NewChannel(const std::string& clubId) {
    static uint64_t last = 0;
    return new KestrelNativeChannel{clubId, ++last};
}

KestrelNativeChannel CopyOf(const KestrelNativeChannel* channel) {
    return channel ? *channel : KestrelNativeChannel();
}

Club& RequireChannel(const std::string& clubId) {
    if (!Use<Chat>()->isConnected) throw kLineIsDown;
    const auto club = Use<ClubWorld>()->ClubOf(PlayerId());
    if (!club || club->id != clubId) throw kNotInChannel;
    return *club;
}

void EndSubscription(uint64_t number) {
    if (const auto ended = Use<Chat>()->subscriptions.extract(number))
        DisposeAfterLastReply(ended.mapped().listener.data);
}

void ListChannels(const char* entry, KestrelChannelsCallback callback, void* data,
                  std::function<void()> work) {
    Attempt(entry, data, work, [=](KestrelNativeError* error) {
        std::vector<KestrelNativeChannel*> channels;
        if (const auto club = Use<ClubWorld>()->ClubOf(PlayerId()); club && !error)
            channels.push_back(NewChannel(club->id));
        callback(NewArray(channels), error, data);
    });
}

void OpenLine(const char* entry, KestrelOutcomeCallback callback, void* data) {
    Attempt(
        entry, data, [] { Use<Chat>()->isConnected = true; },
        [=](KestrelNativeError* error) { callback(error, data); });
}

void Subscribe(const char* entry, KestrelNativeChannel* pointer, BridgeChannelListener listener, void* data,
               std::function<void(KestrelNativeError*)> answer) {
    if (pointer) pointer->hasSubscribed = true;
    const KestrelNativeChannel channel = CopyOf(pointer);
    Attempt(
        entry, data, [=] { RequireChannel(channel.clubId); },
        [=](KestrelNativeError* error) {
            EndSubscription(channel.number);
            if (error)
                DisposeAfterLastReply(listener.data);
            else
                Use<Chat>()->subscriptions[channel.number] = {channel.clubId, listener};
            answer(error);
        });
}

// Passes the messages that were written before the time `before` to the callback, the newest first.
void ListHistory(const char* entry, const std::string& clubId, int32_t count, int64_t before,
                 KestrelMessagesCallback callback, void* data) {
    Attempt(
        entry, data, [=] { RequireChannel(clubId); },
        [=](KestrelNativeError* error) {
            std::vector<KestrelNativeMessage*> messages;
            const std::deque<ChatLine> chat = error ? std::deque<ChatLine>() : RequireChannel(clubId).chat;
            for (auto line = chat.rbegin(); line != chat.rend() && std::ssize(messages) < count; ++line)
                if (line->time < before) messages.push_back(new KestrelNativeMessage{*line});
            callback(NewChannel(clubId), NewArray(messages), error, data);
        });
}

}  // namespace

void DeliverToSubscribers(const Club& club, const ChatLine& line) {
    const auto chat = Use<Chat>();
    if (!chat->isConnected || !std::ranges::count(club.members, PlayerId(), &ClubUser::id)) return;
    // Notifies only those who are subscribed now: later subscribers find the message in the history.
    Later([line, clubId = club.id, listening = chat->subscriptions] {
        for (const auto& [number, subscription] : listening)
            if (subscription.clubId == clubId && Use<Chat>()->subscriptions.contains(number))
                subscription.listener.onMessageReceived(NewChannel(clubId), new KestrelNativeMessage{line},
                                                        subscription.listener.data);
        Use<SocialListeners>()->ForEach<KestrelMessageCallback>(
            SocialListeners::Topic::Messages,
            [&](auto callback, void* data) { callback(new KestrelNativeMessage{line}, data); });
    });
}

extern "C" {

void KestrelBridge_MessagingConnectionService_connect(KestrelOutcomeCallback callback, void* data) {
    OpenLine(__func__, callback, data);
}

void KestrelBridge_MessagingConnectionService_reconnect(KestrelOutcomeCallback callback, void* data) {
    OpenLine(__func__, callback, data);
}

void KestrelBridge_MessagingConnectionService_disconnect() { KestrelClubs::DropLine(kExplicitDisconnect); }

void KestrelBridge_MessagingService_disconnect() { KestrelClubs::DropLine(kExplicitDisconnect); }

void KestrelBridge_MessagingService_connect(KestrelChannelsCallback callback, void* data,
                                            BridgeMessagingNotificationListener listener) {
    if (void* const replaced = std::exchange(Use<Chat>()->session, listener).data)
        DisposeRemovedListener(replaced);
    ListChannels(__func__, callback, data, [] {});
}

void KestrelBridge_MessagingService_fetchChannelList(KestrelChannelsCallback callback, void* data) {
    ListChannels(__func__, callback, data, [] {
        if (!Use<Chat>()->isConnected) throw kLineIsDown;
    });
}

void KestrelBridge_MessagingChannel_dispose(KestrelNativeChannel* channel) {
    // Ends the subscription on the worker thread, because that thread also begins it, and may not have done
    // so yet.
    if (channel && channel->hasSubscribed) Later([number = channel->number] { EndSubscription(number); });
    delete channel;
}

char* KestrelBridge_MessagingChannel_getId(KestrelNativeChannel* channel) {
    return channel ? NewText(channel->clubId) : nullptr;
}

char* KestrelBridge_MessagingChannel_getName(KestrelNativeChannel* channel) {
    const auto world = Use<ClubWorld>();
    const auto club = world->Find(CopyOf(channel).clubId);
    return club ? NewText(club->name) : nullptr;
}

KestrelNativeMessage* KestrelBridge_MessagingChannel_getLastMessageInfo(KestrelNativeChannel* channel) {
    const auto world = Use<ClubWorld>();
    const auto club = world->Find(CopyOf(channel).clubId);
    return club && !club->chat.empty() ? new KestrelNativeMessage{club->chat.back()} : nullptr;
}

void KestrelBridge_MessagingChannel_subscribe(KestrelNativeChannel* channel, KestrelOutcomeCallback callback,
                                              void* data, BridgeChannelListener listener) {
    Subscribe(__func__, channel, listener, data, [=](KestrelNativeError* error) { callback(error, data); });
}

void KestrelBridge_MessagingChannel_subscribeWithDetails(KestrelNativeChannel* channel,
                                                         KestrelChannelDetailsCallback callback, void* data,
                                                         BridgeChannelListener listener) {
    Subscribe(__func__, channel, listener, data,
              [=, clubId = CopyOf(channel).clubId](KestrelNativeError* error) {
                  callback({NewChannel(clubId)}, error, data);
              });
}

void KestrelBridge_MessagingChannel_unsubscribe(KestrelNativeChannel* channel,
                                                KestrelOutcomeCallback callback, void* data) {
    Attempt(
        __func__, data, [number = CopyOf(channel).number] { EndSubscription(number); },
        [=](KestrelNativeError* error) { callback(error, data); });
}

void KestrelBridge_MessagingChannel_fetchMessageHistory(KestrelNativeChannel* channel, int32_t count,
                                                        KestrelMessagesCallback callback, void* data) {
    ListHistory(__func__, CopyOf(channel).clubId, count, INT64_MAX, callback, data);
}

void KestrelBridge_MessagingChannel_fetchMessageHistoryWithTimestamp(KestrelNativeChannel* channel,
                                                                     int32_t count, int64_t timestamp,
                                                                     KestrelMessagesCallback callback,
                                                                     void* data) {
    ListHistory(__func__, CopyOf(channel).clubId, count, timestamp, callback, data);
}

void KestrelBridge_MessagingChannel_sendMessage(KestrelNativeChannel* channel, KestrelNativeMessage* message,
                                                KestrelSentCallback callback, void* data) {
    const std::string clubId = CopyOf(channel).clubId;
    const auto line = std::make_shared<ChatLine>(message ? message->line : ChatLine{.type = kCustomMessage});
    const auto send = [=] {
        Club& club = RequireChannel(clubId);
        if (line->type != kChatMessage) throw kNoChatLine;
        const auto world = Use<ClubWorld>();
        world->Change([&] {
            *line = world->Write(club, {.author = PlayerId(), .text = line->text});
            world->AnswerThePlayer(club);
        });
    };
    Attempt(__func__, data, send, [=](KestrelNativeError* error) {
        callback(NewChannel(clubId), error ? nullptr : new KestrelNativeMessage{*line}, error, data);
    });
}
}

}  // namespace Kestrel

void KestrelClubs::DropLine(int32_t reason) {
    using namespace Kestrel;
    Later([reason] {
        const auto chat = Use<Chat>();
        chat->isConnected = false;
        while (!chat->subscriptions.empty())
            EndSubscription(chat->subscriptions.begin()->first);
        if (chat->session.data) chat->session.onDisconnected(reason, chat->session.data);
        Use<SocialListeners>()->ForEach<KestrelDisconnectedCallback>(
            SocialListeners::Topic::ChatLine, [&](auto callback, void* data) { callback(reason, data); });
    });
}

int KestrelClubs::SubscriptionCount() { return Kestrel::Use<Kestrel::Chat>()->subscriptions.size(); }
