/*
 * Turns native messages into C++ objects of the class that fits their type, and reads their
 * content. Pointers from the SDK come in through FromNative, which deals with null and with
 * failures and leaves the choice of class to PtrToMessage. Messages to be sent start at the text
 * constructors of the chat and custom message, which create the native message first. Both ways
 * end in the base constructor, which pairs the pointer with its dispose function. Names and chat
 * texts go through PlayersText on their way out; ids, payloads and timestamps don't.
 */
#include "client/sdkbridge/social/KestrelBridge_MessagingMessage.h"

#include "client/foundation/util/StackTrace.h"
#include "client/sdkbridge/social/SocialMarshal.h"

namespace Tallow {

// The pointer must not be null; FromNative checks that first. The type is read from the raw
// pointer because no handle exists yet.
MessageHandle KestrelBridge_MessagingMessage::PtrToMessage(KestrelNativeMessage* pointer) {
    const int32_t type = sdk.MessagingMessage_getType(pointer);
    // Each known type returns from its case, so only an unknown number gets past the switch: 3
    // gives a KestrelBridge_UserMutedMessage, while 6 ends at the throw. A new type needs an enum
    // value, a class and a case here.
    switch (static_cast<KestrelBridge_MessageType>(type)) {
        using enum KestrelBridge_MessageType;
        case CHAT_MESSAGE:
            return std::make_shared<KestrelBridge_ChatMessage>(pointer);
        case NOTIFICATION_MESSAGE:
            return std::make_shared<KestrelBridge_NotificationMessage>(pointer);
        case CUSTOM_MESSAGE:
            return std::make_shared<KestrelBridge_CustomMessage>(pointer);
        case MUTED_MESSAGE:
            return std::make_shared<KestrelBridge_UserMutedMessage>(pointer);
        case UNMUTED_MESSAGE:
            return std::make_shared<KestrelBridge_UserUnmutedMessage>(pointer);
        case STICKY_NOTIFICATION_MESSAGE:
            return std::make_shared<KestrelBridge_StickyNotificationMessage>(pointer);
    }
    // Reports the plain number, since an unknown type has no name to print.
    throw Larkhill::Exception("Got unknown message type: " + std::to_string(type));
}

MessageHandle FromNative(As<MessageHandle>, KestrelNativeMessage* pointer) {
    try {
        return pointer ? KestrelBridge_MessagingMessage::PtrToMessage(pointer) : nullptr;
    } catch (...) {
        // The exception ends here, so one bad message can't stop the conversion of the rest of a
        // list.
        TallowLog::Exception(LogCategory::Kestrel, std::current_exception());
        // Creating the handle failed, so the pointer still has no owner and would leak without
        // this call. It can't be null here, as only a real pointer leads to PtrToMessage.
        sdk.MessagingMessage_Dispose(pointer);
        return nullptr;
    }
}

std::vector<MessageHandle> FromNative(As<std::vector<MessageHandle>>, KestrelNativeMessage** pointers) {
    // Frees the array itself on every way out of the function, but not the messages in it, which
    // belong to their handles. For a null array, unique_ptr doesn't call its deleter.
    const std::unique_ptr<KestrelNativeMessage*, MarshalUtility::FreeNative> owned(pointers);
    std::vector<MessageHandle> messages;
    // A null pointer marks the end of the array, as no length is given. With a chat message, one
    // of unknown type, a notification and then null, the result has two handles in their old
    // order.
    for (KestrelNativeMessage** pointer = pointers; pointer && *pointer; ++pointer)
        if (MessageHandle message = FromNative(As<MessageHandle>(), *pointer))
            messages.push_back(std::move(message));
    return messages;
}

KestrelBridge_MessagingMessage::KestrelBridge_MessagingMessage(KestrelNativeMessage* pointer)
    : NativeHandle(pointer, sdk.MessagingMessage_Dispose) {}

// The SDK creates the native message first, and the base class then owns it just like a received
// one.
KestrelBridge_ChatMessage::KestrelBridge_ChatMessage(const OptionalText& text)
    : KestrelBridge_MessagingMessage(sdk.ChatMessage_ChatMessage(text.c_str())) {}

// All four arguments have the same type, so the compiler won't notice if two of them are swapped.
KestrelBridge_CustomMessage::KestrelBridge_CustomMessage(const OptionalText& recipientUserId,
                                                         const OptionalText& customType,
                                                         const OptionalText& payload,
                                                         const OptionalText& payloadType)
    : KestrelBridge_MessagingMessage(sdk.CustomMessage_CustomMessage(
          recipientUserId.c_str(), customType.c_str(), payload.c_str(), payloadType.c_str())) {}

// Asks the SDK and doesn't go by the C++ class, so the answer is right even for a message that
// LastMessageInfo has wrapped as a chat message.
KestrelBridge_MessageType KestrelBridge_MessagingMessage::GetMessageType() const {
    return static_cast<KestrelBridge_MessageType>(sdk.MessagingMessage_getType(Hold(*this)));
}

int64_t KestrelBridge_MessagingMessage::GetTimestamp() const {
    return sdk.MessagingMessage_getTimestamp(Hold(*this));
}

// Changes the native message itself, so everyone who shares this handle sees the new text.
void KestrelBridge_ChatMessage::SetText(const OptionalText& text) {
    sdk.ChatMessage_setText(Hold(*this), text.c_str());
}

// The number is cast unchecked: 0 is USER_CONNECTED and 5 is USER_TYPING, and a number beyond
// these gives a value without a name.
KestrelBridge_NotificationType KestrelBridge_NotificationMessage::GetNotificationType() const {
    return static_cast<KestrelBridge_NotificationType>(
        sdk.NotificationMessage_getNotificationType(Hold(*this)));
}

// The return type stands at the end because the enum is nested in the class. Before the method's
// name, it would have to be written with the class in front.
auto KestrelBridge_StickyNotificationMessage::GetStickyMessageChangeType() const
    -> KestrelBridge_StickyMessageChangeType {
    return static_cast<KestrelBridge_StickyMessageChangeType>(
        sdk.StickyNotificationMessage_getStickyMessageChangeType(Hold(*this)));
}

int32_t KestrelBridge_StickyNotificationMessage::GetIndex() const {
    return sdk.StickyNotificationMessage_getIndex(Hold(*this));
}

std::string KestrelBridge_MessagingMessage::GetMessageId() const {
    return ReadPlayersText(sdk.MessagingMessage_getMessageId(Hold(*this)));
}

std::string KestrelBridge_MessagingMessage::GetAuthorUserId() const {
    return ReadPlayersText(sdk.MessagingMessage_getAuthorUserId(Hold(*this)));
}

// Display names and nicknames take different functions of PlayersText, DisplayName and Name, so
// keep the pairing when you add a getter.
std::string KestrelBridge_MessagingMessage::GetAuthorDisplayName() const {
    return PlayersText::DisplayName(ReadPlayersText(sdk.MessagingMessage_getAuthorDisplayName(Hold(*this))));
}

std::string KestrelBridge_MessagingMessage::GetAuthorNickName() const {
    return PlayersText::Name(ReadPlayersText(sdk.MessagingMessage_getAuthorNickName(Hold(*this))));
}

std::string KestrelBridge_ChatMessage::GetText() const {
    return PlayersText::ChatLine(ReadPlayersText(sdk.ChatMessage_getText(Hold(*this))));
}

// Treated just like GetText, and only the native function differs. The original text goes through
// ChatLine as well, so it isn't the raw string of the SDK.
std::string KestrelBridge_ChatMessage::GetOriginalText() const {
    return PlayersText::ChatLine(ReadPlayersText(sdk.ChatMessage_getOriginalText(Hold(*this))));
}

std::string KestrelBridge_CustomMessage::GetRecipientUserId() const {
    return ReadPlayersText(sdk.CustomMessage_getRecipientUserId(Hold(*this)));
}

std::string KestrelBridge_CustomMessage::GetCustomType() const {
    return ReadPlayersText(sdk.CustomMessage_getCustomType(Hold(*this)));
}

// Returned without any PlayersText step, as the game defines what a payload means. Code that wants
// to show it as chat must prepare it itself.
std::string KestrelBridge_CustomMessage::GetPayload() const {
    return ReadPlayersText(sdk.CustomMessage_getPayload(Hold(*this)));
}

std::string KestrelBridge_CustomMessage::GetPayloadType() const {
    return ReadPlayersText(sdk.CustomMessage_getPayloadType(Hold(*this)));
}

// This is the user who did the muting. The muted user is the author of the message, so use
// GetAuthorUserId for that one.
std::string KestrelBridge_UserMutedMessage::GetMutedByUserId() const {
    return ReadPlayersText(sdk.UserMutedMessage_getMutedByUserId(Hold(*this)));
}

std::string KestrelBridge_UserMutedMessage::GetMutedByUserDisplayName() const {
    return PlayersText::DisplayName(
        ReadPlayersText(sdk.UserMutedMessage_getMutedByUserDisplayName(Hold(*this))));
}

std::string KestrelBridge_UserMutedMessage::GetMutedByUserNickName() const {
    return PlayersText::Name(ReadPlayersText(sdk.UserMutedMessage_getMutedByUserNickName(Hold(*this))));
}

std::string KestrelBridge_UserUnmutedMessage::GetUnmutedByUserId() const {
    return ReadPlayersText(sdk.UserUnmutedMessage_getUnmutedByUserId(Hold(*this)));
}

std::string KestrelBridge_UserUnmutedMessage::GetUnmutedByUserDisplayName() const {
    return PlayersText::DisplayName(
        ReadPlayersText(sdk.UserUnmutedMessage_getUnmutedByUserDisplayName(Hold(*this))));
}

std::string KestrelBridge_UserUnmutedMessage::GetUnmutedByUserNickName() const {
    return PlayersText::Name(ReadPlayersText(sdk.UserUnmutedMessage_getUnmutedByUserNickName(Hold(*this))));
}

std::string KestrelBridge_StickyNotificationMessage::GetText() const {
    return PlayersText::ChatLine(ReadPlayersText(sdk.StickyNotificationMessage_getText(Hold(*this))));
}

// Refers to the author of the sticky message, which the getters of the base class don't: they
// describe the author of this notification.
std::string KestrelBridge_StickyNotificationMessage::GetStickyAuthorPersonaId() const {
    return ReadPlayersText(sdk.StickyNotificationMessage_getStickyAuthorPersonaId(Hold(*this)));
}

std::string KestrelBridge_StickyNotificationMessage::GetStickyAuthorDisplayName() const {
    return PlayersText::DisplayName(
        ReadPlayersText(sdk.StickyNotificationMessage_getStickyAuthorDisplayName(Hold(*this))));
}

std::string KestrelBridge_StickyNotificationMessage::GetStickyAuthorNickName() const {
    return PlayersText::Name(
        ReadPlayersText(sdk.StickyNotificationMessage_getStickyAuthorNickName(Hold(*this))));
}

// Text, in contrast to GetTimestamp of the base class, which returns an int64_t; the two can't be
// compared directly.
std::string KestrelBridge_StickyNotificationMessage::GetStickyTimestamp() const {
    return ReadPlayersText(sdk.StickyNotificationMessage_getStickyTimestamp(Hold(*this)));
}

}  // namespace Tallow
