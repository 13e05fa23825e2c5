#include "sdk/kestrel/clubs/ClubWorld.h"
#include "sdk/kestrel/core/Values.h"

namespace Kestrel {

extern "C" {

KestrelNativeMessage* KestrelBridge_ChatMessage_ChatMessage(const char* text) {
    return new KestrelNativeMessage{{.text = Text(text)}};
}

KestrelNativeMessage* KestrelBridge_CustomMessage_CustomMessage(const char* recipient, const char* customType,
                                                                const char* payload,
                                                                const char* payloadType) {
    return new KestrelNativeMessage{{.type = kCustomMessage, .text = Text(payload)},
                                    Text(recipient),
                                    Text(customType),
                                    Text(payloadType)};
}

void KestrelBridge_MessagingMessage_Dispose(KestrelNativeMessage* message) { delete message; }

void KestrelBridge_ChatMessage_setText(KestrelNativeMessage* message, const char* text) {
    if (message) message->line.text = Text(text);
}

#define MESSAGE_FIELD(Result, entry, value) \
    Result KestrelBridge_##entry(KestrelNativeMessage* message) { return message ? value : 0; }

MESSAGE_FIELD(int32_t, MessagingMessage_getType, message->line.type)
MESSAGE_FIELD(int64_t, MessagingMessage_getTimestamp, message->line.time)
MESSAGE_FIELD(int32_t, NotificationMessage_getNotificationType, message->line.notice)
MESSAGE_FIELD(char*, MessagingMessage_getMessageId, NewText(message->line.id))
MESSAGE_FIELD(char*, MessagingMessage_getAuthorUserId, NewText(message->line.author))
MESSAGE_FIELD(char*, MessagingMessage_getAuthorDisplayName,
              NewText(message->line.authorName + "#" + message->line.author))
MESSAGE_FIELD(char*, MessagingMessage_getAuthorNickName, NewText(message->line.authorName))
MESSAGE_FIELD(char*, ChatMessage_getText, NewText(message->line.text))
MESSAGE_FIELD(char*, ChatMessage_getOriginalText, NewText(message->line.text))
MESSAGE_FIELD(char*, CustomMessage_getRecipientUserId, NewText(message->recipient))
MESSAGE_FIELD(char*, CustomMessage_getCustomType, NewText(message->customType))
MESSAGE_FIELD(char*, CustomMessage_getPayload, NewText(message->line.text))
MESSAGE_FIELD(char*, CustomMessage_getPayloadType, NewText(message->payloadType))

#undef MESSAGE_FIELD
}

}  // namespace Kestrel
