/*
 * Wraps one native chat channel of the SDK. The getters ask the SDK again on each call and turn
 * its answer into a C++ value; the class has no fields of its own to go stale. A request with a
 * callback hands the SDK a matching pair, the function Receive for that callback type and what
 * Keep returns for the callback. The FromNative overloads turn native structs into the values that
 * callbacks take. New messages of a subscribed channel travel a separate path, through
 * KeepChannelListener to a listener that is held weakly.
 */
#include "client/sdkbridge/social/KestrelBridge_MessagingChannel.h"

#include "client/sdkbridge/social/SocialMarshal.h"

namespace Tallow {

using BridgedChannel = KestrelBridge_MessagingChannel;

// C++ can't choose an overload by its return type, so the otherwise unused As argument does it.
static BridgedChannel::ChannelDetails FromNative(As<BridgedChannel::ChannelDetails>,
                                                 ChannelDetailsImpl native) {
    using namespace MarshalUtility;
    // The reader passes its MarshalType on to the user id and the inner array, so that nested data
    // is treated as part of the same callback parameter as the outer array.
    const auto readUser = [](const MutedUserImpl& user, MarshalType type) {
        // A plain number owns no native memory, so the MarshalType isn't needed. The cast maps 0
        // to ADMIN_MUTED and 1 to USER_MUTED; any other number is kept as a value without a name.
        const auto readBy = [](int32_t by, MarshalType) { return static_cast<BridgedChannel::MutedBy>(by); };
        return BridgedChannel::MutedUser{ReadText(user.userId, type),
                                         ConvertPtrToArray(user.mutedByLength, user.mutedBy, type, readBy)};
    };
    return {
        std::make_shared<BridgedChannel>(native.channel),
        ConvertPtrToArray(native.mutedUsersLength, native.mutedUsers, MarshalType::CallbackParam, readUser)};
}

static BridgedChannel::FetchMembersResponse FromNative(As<BridgedChannel::FetchMembersResponse>,
                                                       NativeFetchMembersResponse native) {
    // The braces fill the struct by position. Both numbers are int32_t, so swapping them would
    // still compile. For 120 members and a page that starts at 50, the result begins with 120, 50.
    return {native.totalMemberCount, native.startIndex,
            FromNative(As<std::vector<std::string>>(), native.memberArray)};
}

static auto FromNative(As<std::vector<BridgedChannel::StickyMessageInfo>>,
                       KestrelBridge_StickyMessageInfoArray array) {
    // If the type of a message is unknown, its entry stays in the list with a null message and the
    // other fields filled. A list of MessageHandle leaves such a message out instead, so whoever
    // reads this list must check message first.
    const auto read = [](const StickyMessageInfoImpl& info, MarshalUtility::MarshalType) {
        // Four texts of the same type follow the message, so their order must match the fields of
        // StickyMessageInfo; the compiler wouldn't notice a swap.
        return BridgedChannel::StickyMessageInfo{
            FromNative(As<MessageHandle>(), info.message), CopyPlayersText(info.stickyAuthorPersonaId),
            PlayersText::DisplayName(CopyPlayersText(info.stickyAuthorDisplayName)),
            PlayersText::Name(CopyPlayersText(info.stickyAuthorNickName)),
            CopyPlayersText(info.stickyTimestamp)};
    };
    return MarshalUtility::ConvertPtrToArray(array.Size, array.StickyMessageInfos,
                                             MarshalUtility::MarshalType::CallbackParam, read);
}

// The action captures a weak pointer, so a subscription doesn't prolong the life of the listener.
static BridgeChannelListener KeepChannelListener(BridgedChannel::Listener listener) {
    using OnMessage = Larkhill::Action<const ChannelHandle&, const MessageHandle&>;
    // The shared pointer from lock keeps the listener alive until OnMessageReceived returns, even
    // if its owner lets go of it meanwhile. The event is dropped if the listener is gone or the
    // message is null, which is what FromNative returns for an unknown type.
    OnMessage onMessage = [listener](const ChannelHandle& channel, const MessageHandle& message) {
        if (const auto alive = listener.lock(); alive && message) alive->OnMessageReceived(channel, message);
    };
    // Receive and Keep have to agree on the type. A lambda has a type of its own, so it is stored
    // as an OnMessage first.
    return {Receive<OnMessage>, Keep(onMessage)};
}

// Channels and messages have different dispose functions in the SDK, so the base class is given
// the one that fits the pointer.
KestrelBridge_MessagingChannel::KestrelBridge_MessagingChannel(KestrelNativeChannel* pointer)
    : NativeHandle(pointer, sdk.MessagingChannel_dispose) {}

std::string KestrelBridge_MessagingChannel::Name() const {
    return ReadPlayersText(sdk.MessagingChannel_getName(Hold(*this)));
}

std::string KestrelBridge_MessagingChannel::ChannelId() const {
    return ReadPlayersText(sdk.MessagingChannel_getId(Hold(*this)));
}

// This time is text, while one overload of FetchMessageHistory takes an int64_t, so the result
// can't be passed on there without a conversion.
std::string KestrelBridge_MessagingChannel::LastReadTimestamp() const {
    return ReadPlayersText(sdk.MessagingChannel_getLastReadTimestamp(Hold(*this)));
}

std::string KestrelBridge_MessagingChannel::CustomProperties() const {
    return ReadPlayersText(sdk.MessagingChannel_getCustomProperties(Hold(*this)));
}

// The number isn't checked: 0 is GROUP, 1 is INVITE and 2 is WORLD, and anything else passes
// through without a name. A switch over the result should allow for that.
KestrelBridge_MessagingChannelType KestrelBridge_MessagingChannel::Type() const {
    return static_cast<KestrelBridge_MessagingChannelType>(sdk.MessagingChannel_getType(Hold(*this)));
}

// Wraps the pointer as a chat message without the choice of class that PtrToMessage makes. A
// notification comes back as a KestrelBridge_ChatMessage too, so a dynamic_cast can't tell them
// apart; GetMessageType can, because it asks the SDK.
std::shared_ptr<KestrelBridge_ChatMessage> KestrelBridge_MessagingChannel::LastMessageInfo() const {
    KestrelNativeMessage* message = sdk.MessagingChannel_getLastMessageInfo(Hold(*this));
    return message ? std::make_shared<KestrelBridge_ChatMessage>(message) : nullptr;
}

int32_t KestrelBridge_MessagingChannel::UnreadMessageCount() const {
    return sdk.MessagingChannel_getUnreadMessageCount(Hold(*this));
}

void KestrelBridge_MessagingChannel::SetCustomProperties(const std::string& properties) {
    sdk.MessagingChannel_setCustomProperties(Hold(*this), properties.c_str());
}

// The array is the return value of a native call here and not data handed to a callback, hence
// ReturnValue where the conversions above use CallbackParam.
std::vector<std::string> KestrelBridge_MessagingChannel::GetMutedUsers() const {
    return MarshalUtility::ConvertPtrToStringArray(sdk.MessagingChannel_getMutedUsers(Hold(*this)),
                                                   MarshalUtility::MarshalType::ReturnValue);
}

void KestrelBridge_MessagingChannel::SetTypingEventRequestInterval(int64_t requestInterval) {
    sdk.MessagingChannel_setTypingEventRequestInterval(Hold(*this), requestInterval);
}

// Two separate pairs go to the SDK: the callback learns how the subscribing went, and the listener
// gets the messages. The caller must keep a shared pointer to the listener for as long as it wants
// messages, as nothing here does.
void KestrelBridge_MessagingChannel::Subscribe(ChannelCallback callback, Listener listener) {
    sdk.MessagingChannel_subscribe(Hold(*this), Receive<ChannelCallback>, Keep(callback),
                                   KeepChannelListener(std::move(listener)));
}

void KestrelBridge_MessagingChannel::SubscribeWithDetails(ChannelDetailCallback callback, Listener listener) {
    sdk.MessagingChannel_subscribeWithDetails(Hold(*this), Receive<ChannelDetailCallback>, Keep(callback),
                                              KeepChannelListener(std::move(listener)));
}

// Takes no listener; the callback is only for the answer. A single listener also falls silent once
// its last shared pointer is gone, because lock then fails.
void KestrelBridge_MessagingChannel::Unsubscribe(ChannelCallback callback) {
    sdk.MessagingChannel_unsubscribe(Hold(*this), Receive<ChannelCallback>, Keep(callback));
}

void KestrelBridge_MessagingChannel::Leave(ChannelCallback callback) {
    sdk.MessagingChannel_leave(Hold(*this), Receive<ChannelCallback>, Keep(callback));
}

void KestrelBridge_MessagingChannel::FetchMessageHistory(int32_t count, FetchMessagesCallback callback) {
    sdk.MessagingChannel_fetchMessageHistory(Hold(*this), count, Receive<FetchMessagesCallback>,
                                             Keep(callback));
}

void KestrelBridge_MessagingChannel::FetchMessageHistory(int32_t count, int64_t timestamp,
                                                         FetchMessagesCallback callback) {
    sdk.MessagingChannel_fetchMessageHistoryWithTimestamp(Hold(*this), count, timestamp,
                                                          Receive<FetchMessagesCallback>, Keep(callback));
}

// The SDK needs the native object behind both the channel and the message, so Hold is applied to
// each.
void KestrelBridge_MessagingChannel::SendMessage(const MessageHandle& message, SendMessageCallback callback) {
    sdk.MessagingChannel_sendMessage(Hold(*this), Hold(message, "message"), Receive<SendMessageCallback>,
                                     Keep(callback));
}

// The pointer from c_str belongs to the caller's string. The callback gets the user id as an
// argument of its own, so it needn't refer back to that string.
void KestrelBridge_MessagingChannel::MuteUser(const std::string& userId, MuteUserCallback callback) {
    sdk.MessagingChannel_muteUser(Hold(*this), userId.c_str(), Receive<MuteUserCallback>, Keep(callback));
}

void KestrelBridge_MessagingChannel::UnMuteUser(const std::string& userId, MuteUserCallback callback) {
    sdk.MessagingChannel_unmuteUser(Hold(*this), userId.c_str(), Receive<MuteUserCallback>, Keep(callback));
}

// Plain, group and world chat muting each have their own pair of native functions but share
// MuteUserCallback. The arguments of the callback don't tell which of them has answered.
void KestrelBridge_MessagingChannel::MuteGroupUser(const std::string& userId, MuteUserCallback callback) {
    sdk.MessagingChannel_muteGroupUser(Hold(*this), userId.c_str(), Receive<MuteUserCallback>,
                                       Keep(callback));
}

void KestrelBridge_MessagingChannel::UnMuteGroupUser(const std::string& userId, MuteUserCallback callback) {
    sdk.MessagingChannel_unmuteGroupUser(Hold(*this), userId.c_str(), Receive<MuteUserCallback>,
                                         Keep(callback));
}

void KestrelBridge_MessagingChannel::MuteWorldChatUser(const std::string& userId, MuteUserCallback callback) {
    sdk.MessagingChannel_muteWorldChatUser(Hold(*this), userId.c_str(), Receive<MuteUserCallback>,
                                           Keep(callback));
}

void KestrelBridge_MessagingChannel::UnmuteWorldChatUser(const std::string& userId,
                                                         MuteUserCallback callback) {
    sdk.MessagingChannel_unmuteWorldChatUser(Hold(*this), userId.c_str(), Receive<MuteUserCallback>,
                                             Keep(callback));
}

void KestrelBridge_MessagingChannel::FetchWorldChatMutedUsers(FetchWorldChatMutedUsersCallback callback) {
    sdk.MessagingChannel_fetchWorldChatMutedUsers(Hold(*this), Receive<FetchWorldChatMutedUsersCallback>,
                                                  Keep(callback));
}

// The answer holds only the list of members. The overload with a FetchMembersRequest also reports
// the total count and the start index, which a caller needs to go through pages.
void KestrelBridge_MessagingChannel::FetchMembers(FetchMembersCallback callback) {
    sdk.MessagingChannel_fetchMembers(Hold(*this), Receive<FetchMembersCallback>, Keep(callback));
}

void KestrelBridge_MessagingChannel::StickMessage(const MessageHandle& message, int32_t index,
                                                  StickMessageCallback callback) {
    sdk.MessagingChannel_stickMessage(Hold(*this), Hold(message, "message"), index,
                                      Receive<StickMessageCallback>, Keep(callback));
}

void KestrelBridge_MessagingChannel::UnstickMessage(int32_t index, UnstickMessageCallback callback) {
    sdk.MessagingChannel_unstickMessage(Hold(*this), index, Receive<UnstickMessageCallback>, Keep(callback));
}

void KestrelBridge_MessagingChannel::FetchStickyMessages(FetchStickyMessagesCallback callback) {
    sdk.MessagingChannel_fetchStickyMessages(Hold(*this), Receive<FetchStickyMessagesCallback>,
                                             Keep(callback));
}

// The answer has the type of SendMessage and so lacks the index, which StickMessage does report. A
// caller with several requests under way must remember the index in its callback.
void KestrelBridge_MessagingChannel::SendStickyMessage(const MessageHandle& message, int32_t index,
                                                       SendMessageCallback callback) {
    sdk.MessagingChannel_sendStickyMessage(Hold(*this), Hold(message, "message"), index,
                                           Receive<SendMessageCallback>, Keep(callback));
}

void KestrelBridge_MessagingChannel::SendTypingEvent(ChannelCallback callback) {
    sdk.MessagingChannel_sendTypingEvent(Hold(*this), Receive<ChannelCallback>, Keep(callback));
}

void KestrelBridge_MessagingChannel::SendTypingEventWithCustomStatusMessage(const std::string& customMessage,
                                                                            ChannelCallback callback) {
    sdk.MessagingChannel_sendTypingEventWithCustomStatusMessage(Hold(*this), customMessage.c_str(),
                                                                Receive<ChannelCallback>, Keep(callback));
}

void KestrelBridge_MessagingChannel::SendChannelReadUpdate(ChannelCallback callback) {
    sdk.MessagingChannel_sendChannelReadUpdate(Hold(*this), Receive<ChannelCallback>, Keep(callback));
}

void KestrelBridge_MessagingChannel::FetchMessageHistory(const MessageHistoryRequest& request,
                                                         FetchMessagesCallback callback) {
    // The native struct only borrows the characters of the three texts. They belong to request,
    // which outlives this call, so don't build the struct from temporaries.
    const NativeMessageHistoryRequest native{request.count, request.timestamp.c_str(),
                                             request.primaryFilterType.c_str(),
                                             request.secondaryFilterType.c_str()};
    sdk.MessagingChannel_fetchMessageHistoryWithParams(Hold(*this), native, Receive<FetchMessagesCallback>,
                                                       Keep(callback));
}

void KestrelBridge_MessagingChannel::FetchMembers(FetchMembersRequest request,
                                                  FetchMembersWithParamsCallback callback) {
    // The start index comes before the count. Both are int32_t, so only the order tells them
    // apart: 50, 25 asks for 25 members from index 50.
    sdk.MessagingChannel_fetchMembersWithParams(Hold(*this), {request.startIndex, request.count},
                                                Receive<FetchMembersWithParamsCallback>, Keep(callback));
}

}  // namespace Tallow
