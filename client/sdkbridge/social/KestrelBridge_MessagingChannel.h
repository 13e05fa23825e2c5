/*
 * Declares the C++ side of a chat channel, the values its callbacks deliver and the interface that
 * receives new messages. Requests return nothing: their result arrives as arguments of the
 * callback, of which the last is the KestrelErrorHandle. Channels and messages are passed around
 * as shared pointers, but a listener is held weakly, so its owner decides how long it lives. The
 * .cpp fills several of the structs by position, which makes the order of their fields matter.
 */
#pragma once

#include "client/foundation/events/Callback.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"
#include "client/sdkbridge/social/KestrelBridge_MessagingMessage.h"

// Declared outside the namespace on purpose: inside Tallow, the same line would declare a
// different type. Pointers to it need no definition.
struct KestrelNativeChannel;

namespace Tallow {

// The listener below uses ChannelHandle before the class is defined. A shared pointer can be named
// for a type that is still incomplete.
class KestrelBridge_MessagingChannel;
using ChannelHandle = std::shared_ptr<KestrelBridge_MessagingChannel>;

// Native numbers are cast straight to these values, so GROUP must stay 0, INVITE 1 and WORLD 2.
enum class KestrelBridge_MessagingChannelType : int32_t { GROUP, INVITE, WORLD };

// Implementations must be owned by a shared pointer, because a subscription takes a weak one. An
// object on the stack can't be subscribed.
class KestrelBridge_MessagingChannelListener {
  public:
    // The message is not null here, as events without a usable message are dropped before this
    // call.
    virtual void OnMessageReceived(const ChannelHandle& channel, const MessageHandle& message) = 0;
};

// One chat room. Each answer of the SDK brings a new handle, so compare channels by their ids.
class KestrelBridge_MessagingChannel final : public NativeHandle<KestrelNativeChannel> {
  public:
    // The order must match the numbers of the SDK, which are cast without a check.
    enum class MutedBy : int32_t { ADMIN_MUTED, USER_MUTED };
    struct MutedUser {
        std::string userId;
        // A list, because one user can be muted in more than one way at a time, for example by
        // both an admin and a user.
        std::vector<MutedBy> mutedBy;
    };
    struct ChannelDetails {
        ChannelHandle channel;
        std::vector<MutedUser> mutedUsers;
    };
    struct MessageHistoryRequest {
        int32_t count = 0;
        // The timestamp is text here, unlike the int64_t that another overload of
        // FetchMessageHistory takes.
        OptionalText timestamp, primaryFilterType, secondaryFilterType;
    };
    struct FetchMembersRequest {
        int32_t startIndex = 0, count = 0;
    };
    struct FetchMembersResponse {
        // Both numbers are taken over from the SDK and not worked out from members, so don't use
        // the size of the list in place of the total.
        int32_t totalMemberCount = 0, startIndex = 0;
        std::vector<std::string> members;
    };
    struct StickyMessageInfo {
        // Null if the type of the message is unknown; the other fields are filled even then.
        MessageHandle message;
        // These four are filled by position. If you move one, change FromNative in the .cpp as
        // well, since all are strings and a mix-up would compile.
        std::string stickyAuthorPersonaId, stickyAuthorDisplayName, stickyAuthorNickName, stickyTimestamp;
    };

    using Listener = std::weak_ptr<KestrelBridge_MessagingChannelListener>;
    using ChannelCallback = Larkhill::Callback<const KestrelErrorHandle&>;
    using ChannelDetailCallback = Larkhill::Callback<const ChannelDetails&, const KestrelErrorHandle&>;
    using FetchMessagesCallback = Larkhill::Callback<const ChannelHandle&, const std::vector<MessageHandle>&,
                                                     const KestrelErrorHandle&>;
    using SendMessageCallback =
        Larkhill::Callback<const ChannelHandle&, const MessageHandle&, const KestrelErrorHandle&>;
    using MuteUserCallback =
        Larkhill::Callback<const ChannelHandle&, const std::string& /*userId*/, const KestrelErrorHandle&>;
    using FetchWorldChatMutedUsersCallback =
        Larkhill::Callback<const ChannelHandle&, const std::vector<std::string>&, const KestrelErrorHandle&>;
    using FetchMembersCallback =
        Larkhill::Callback<const ChannelHandle&, const std::vector<std::string>&, const KestrelErrorHandle&>;
    using FetchMembersWithParamsCallback =
        Larkhill::Callback<const ChannelHandle&, const FetchMembersResponse&, const KestrelErrorHandle&>;
    using StickMessageCallback = Larkhill::Callback<const ChannelHandle&, const MessageHandle&,
                                                    int32_t /*index*/, const KestrelErrorHandle&>;
    using UnstickMessageCallback =
        Larkhill::Callback<const ChannelHandle&, int32_t /*index*/, const KestrelErrorHandle&>;
    using FetchStickyMessagesCallback =
        Larkhill::Callback<const ChannelHandle&, const std::vector<StickyMessageInfo>&,
                           const KestrelErrorHandle&>;

    // Being explicit, it stops a raw pointer from turning into a channel unnoticed, which would
    // hand the pointer to a second owner.
    explicit KestrelBridge_MessagingChannel(KestrelNativeChannel* pointer);

    std::string Name() const;
    std::string ChannelId() const;
    KestrelBridge_MessagingChannelType Type() const;
    // Returns the last message, or null if there is none. It may be a message of any type, so check
    // GetMessageType before you use what only chat messages have.
    std::shared_ptr<KestrelBridge_ChatMessage> LastMessageInfo() const;
    int32_t UnreadMessageCount() const;
    std::string LastReadTimestamp() const;
    std::string CustomProperties() const;
    void SetCustomProperties(const std::string& properties);
    std::vector<std::string> GetMutedUsers() const;
    void SetTypingEventRequestInterval(int64_t requestInterval);

    void Subscribe(ChannelCallback callback, Listener listener);
    void SubscribeWithDetails(ChannelDetailCallback callback, Listener listener);
    void Unsubscribe(ChannelCallback callback);
    void Leave(ChannelCallback callback);
    void FetchMessageHistory(int32_t count, FetchMessagesCallback callback);
    void FetchMessageHistory(int32_t count, int64_t timestamp, FetchMessagesCallback callback);
    void SendMessage(const MessageHandle& message, SendMessageCallback callback);
    void MuteUser(const std::string& userId, MuteUserCallback callback);
    void UnMuteUser(const std::string& userId, MuteUserCallback callback);
    void MuteGroupUser(const std::string& userId, MuteUserCallback callback);
    void UnMuteGroupUser(const std::string& userId, MuteUserCallback callback);
    void MuteWorldChatUser(const std::string& userId, MuteUserCallback callback);
    void UnmuteWorldChatUser(const std::string& userId, MuteUserCallback callback);
    void FetchWorldChatMutedUsers(FetchWorldChatMutedUsersCallback callback);
    void FetchMembers(FetchMembersCallback callback);
    void StickMessage(const MessageHandle& message, int32_t index, StickMessageCallback callback);
    void UnstickMessage(int32_t index, UnstickMessageCallback callback);
    void FetchStickyMessages(FetchStickyMessagesCallback callback);
    void SendStickyMessage(const MessageHandle& message, int32_t index, SendMessageCallback callback);
    void SendTypingEvent(ChannelCallback callback);
    void SendTypingEventWithCustomStatusMessage(const std::string& customMessage, ChannelCallback callback);
    void SendChannelReadUpdate(ChannelCallback callback);
    void FetchMessageHistory(const MessageHistoryRequest& request, FetchMessagesCallback callback);
    void FetchMembers(FetchMembersRequest request, FetchMembersWithParamsCallback callback);
};

}  // namespace Tallow
