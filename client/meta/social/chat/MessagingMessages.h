#pragma once

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/sdkbridge/social/KestrelBridge_MessagingMessage.h"

namespace Tallow {

// All kinds but Chat are notices about the author of the message.
enum class MessagingMessageKind { Chat, Joined, Kicked, Left };

// A line or a notice in a club's chat. Players have written its texts, so never use them as markup, as a
// format or as a text id.
struct MessagingMessage {
    // Returns nullopt if the SDK's message is of a kind that MessagingMessageKind doesn't have.
    static std::optional<MessagingMessage> From(const KestrelBridge_MessagingMessage& native);

    MessagingMessageKind Kind = MessagingMessageKind::Chat;
    std::string MessageId;
    std::string AuthorUserId;
    std::string AuthorDisplayName;  // may end in "#" and an id
    uint64_t MessageTimeStamp = 0;  // seconds since 1970
    std::string Text;
};
using MessagePtr = std::shared_ptr<const MessagingMessage>;

// Keeps the messages of one chat channel, the oldest first. Whenever messages are added, it announces the new
// ones.
class MessagingMessageDataManager final : public BaseGameDataManager<MessagePtr> {
  public:
    const std::vector<MessagePtr>& Messages() const { return _messages; }

    void Override(const std::vector<MessagePtr>& messages);
    void Override(const std::vector<MessageHandle>& history);
    void ApplyDelta(const std::vector<MessagePtr>& messages);
    // Adds a message that has just arrived. Only this overload raises the three events below, and does so at
    // once.
    void ApplyDelta(const MessageHandle& live);

    Larkhill::Event<const std::string& /*personaId*/, const std::string& /*displayName*/> PlayerJoined;
    Larkhill::Event<const std::string&> PlayerLeft, PlayerKicked;

  private:
    std::vector<MessagePtr> _messages;
};

}  // namespace Tallow
