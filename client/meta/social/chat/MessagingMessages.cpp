#include "client/meta/social/chat/MessagingMessages.h"

#include <algorithm>

namespace Tallow {

std::optional<MessagingMessage> MessagingMessage::From(const KestrelBridge_MessagingMessage& native) {
    constexpr std::pair<KestrelBridge_NotificationType, MessagingMessageKind> kNotices[] = {
        {KestrelBridge_NotificationType::USER_JOINED, MessagingMessageKind::Joined},
        {KestrelBridge_NotificationType::USER_KICKED, MessagingMessageKind::Kicked},
        {KestrelBridge_NotificationType::USER_LEFT, MessagingMessageKind::Left},
    };
    const auto read = [&](MessagingMessageKind kind, std::string text) {
        return MessagingMessage{kind,
                                native.GetMessageId(),
                                native.GetAuthorUserId(),
                                native.GetAuthorDisplayName(),
                                static_cast<uint64_t>(native.GetTimestamp()),
                                std::move(text)};
    };
    if (const auto* line = dynamic_cast<const KestrelBridge_ChatMessage*>(&native))
        return read(MessagingMessageKind::Chat, line->GetText());
    if (const auto* notice = dynamic_cast<const KestrelBridge_NotificationMessage*>(&native))
        for (const auto& [type, kind] : kNotices)
            if (notice->GetNotificationType() == type) return read(kind, "");
    return std::nullopt;
}

void MessagingMessageDataManager::Override(const std::vector<MessagePtr>& messages) {
    _messages.clear();
    ApplyDelta(messages);
}

void MessagingMessageDataManager::Override(const std::vector<MessageHandle>& history) {
    std::vector<MessagePtr> messages;
    for (const MessageHandle& native : history)
        if (auto message = MessagingMessage::From(*native))
            messages.push_back(std::make_shared<MessagingMessage>(std::move(*message)));
    Override(messages);
}

void MessagingMessageDataManager::ApplyDelta(const std::vector<MessagePtr>& messages) {
    _messages.insert(_messages.end(), messages.begin(), messages.end());
    AddUpdatedItemRange(messages);
}

void MessagingMessageDataManager::ApplyDelta(const MessageHandle& live) {
    const std::optional<MessagingMessage> message = MessagingMessage::From(*live);
    if (!message) return;
    if (message->Kind == MessagingMessageKind::Joined)
        PlayerJoined(message->AuthorUserId, message->AuthorDisplayName);
    if (message->Kind == MessagingMessageKind::Left) PlayerLeft(message->AuthorUserId);
    if (message->Kind == MessagingMessageKind::Kicked) PlayerKicked(message->AuthorUserId);
    // The history may contain this message already, if it was written shortly before the history was read.
    if (std::ranges::count(_messages, message->MessageId, &MessagingMessage::MessageId) == 0)
        ApplyDelta(std::vector<MessagePtr>{std::make_shared<MessagingMessage>(*message)});
}

}  // namespace Tallow
