#pragma once

#include "client/sdkbridge/core/KestrelValue.h"
#include "client/sdkbridge/core/NativeHandle.h"

struct KestrelNativeMessage;

namespace Tallow {

class KestrelBridge_MessagingMessage;
using MessageHandle = std::shared_ptr<KestrelBridge_MessagingMessage>;

enum class KestrelBridge_MessageType : int32_t {
    CHAT_MESSAGE,
    NOTIFICATION_MESSAGE,
    CUSTOM_MESSAGE,
    MUTED_MESSAGE,
    UNMUTED_MESSAGE,
    STICKY_NOTIFICATION_MESSAGE,
};

enum class KestrelBridge_NotificationType : int32_t {
    USER_CONNECTED,
    USER_DISCONNECTED,
    USER_JOINED,
    USER_KICKED,
    USER_LEFT,
    USER_TYPING,
};

// The base of all messages in a chat. Each type of message has a class of its own.
class KestrelBridge_MessagingMessage : public NativeHandle<KestrelNativeMessage> {
  public:
    explicit KestrelBridge_MessagingMessage(KestrelNativeMessage* pointer);
    virtual ~KestrelBridge_MessagingMessage() = default;

    // Creates the object for a native message. Throws if the type of the message is unknown; then the caller
    // still owns the pointer.
    static MessageHandle PtrToMessage(KestrelNativeMessage* pointer);

    KestrelBridge_MessageType GetMessageType() const;
    int64_t GetTimestamp() const;
    std::string GetMessageId() const;
    std::string GetAuthorUserId() const;
    std::string GetAuthorDisplayName() const;
    std::string GetAuthorNickName() const;
};

// A chat message that a player has written.
class KestrelBridge_ChatMessage final : public KestrelBridge_MessagingMessage {
  public:
    using KestrelBridge_MessagingMessage::KestrelBridge_MessagingMessage;
    explicit KestrelBridge_ChatMessage(const OptionalText& text);

    void SetText(const OptionalText& text);
    std::string GetText() const;
    std::string GetOriginalText() const;
};

// Announces something about the author of this message, for example that the author has joined or left the
// chat.
class KestrelBridge_NotificationMessage final : public KestrelBridge_MessagingMessage {
  public:
    using KestrelBridge_MessagingMessage::KestrelBridge_MessagingMessage;

    KestrelBridge_NotificationType GetNotificationType() const;
};

// A chat message whose content and meaning the game defines, and not the SDK.
class KestrelBridge_CustomMessage final : public KestrelBridge_MessagingMessage {
  public:
    using KestrelBridge_MessagingMessage::KestrelBridge_MessagingMessage;
    KestrelBridge_CustomMessage(const OptionalText& recipientUserId, const OptionalText& customType,
                                const OptionalText& payload, const OptionalText& payloadType);

    std::string GetRecipientUserId() const;
    std::string GetCustomType() const;
    std::string GetPayload() const;
    std::string GetPayloadType() const;
};

// Announces in a chat that the author of this message has been muted.
class KestrelBridge_UserMutedMessage final : public KestrelBridge_MessagingMessage {
  public:
    using KestrelBridge_MessagingMessage::KestrelBridge_MessagingMessage;

    std::string GetMutedByUserId() const;
    std::string GetMutedByUserDisplayName() const;
    std::string GetMutedByUserNickName() const;
};

// Announces in a chat that the author of this message may write again.
class KestrelBridge_UserUnmutedMessage final : public KestrelBridge_MessagingMessage {
  public:
    using KestrelBridge_MessagingMessage::KestrelBridge_MessagingMessage;

    std::string GetUnmutedByUserId() const;
    std::string GetUnmutedByUserDisplayName() const;
    std::string GetUnmutedByUserNickName() const;
};

// Announces that a sticky message was added to the channel at an index, or removed from there.
class KestrelBridge_StickyNotificationMessage final : public KestrelBridge_MessagingMessage {
  public:
    using KestrelBridge_MessagingMessage::KestrelBridge_MessagingMessage;

    enum class KestrelBridge_StickyMessageChangeType : int32_t { ADDED, REMOVED };

    KestrelBridge_StickyMessageChangeType GetStickyMessageChangeType() const;
    int32_t GetIndex() const;
    std::string GetText() const;
    std::string GetStickyAuthorPersonaId() const;
    std::string GetStickyAuthorDisplayName() const;
    std::string GetStickyAuthorNickName() const;
    std::string GetStickyTimestamp() const;
};

template <class T>
struct As;
// These functions create the handles for native messages. A message of an unknown type is logged and
// released: its handle is null, and lists leave the message out. For a null pointer, the handle is null, too.
MessageHandle FromNative(As<MessageHandle>, KestrelNativeMessage* pointer);
std::vector<MessageHandle> FromNative(As<std::vector<MessageHandle>>, KestrelNativeMessage** pointers);

}  // namespace Tallow
