#pragma once

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/sdkbridge/social/KestrelBridge_MessagingMessage.h"

namespace Tallow {

// A notice is about its author.
enum class MessagingMessageKind { Chat, Joined, Kicked, Left };

// A line or a notice of a club's chat. Its texts are other players' own words: never markup, a format or a
// key.
struct MessagingMessage {
    static std::optional<MessagingMessage> From(
        const KestrelBridge_MessagingMessage& native);  // none for other kinds

    MessagingMessageKind Kind = MessagingMessageKind::Chat;
    std::string MessageId;
    std::string AuthorUserId;
    std::string AuthorDisplayName;  // may end in "#" and an id
    uint64_t MessageTimeStamp = 0;  // seconds since 1970
    std::string Text;
};
using MessagePtr = std::shared_ptr<const MessagingMessage>;

// The messages of one channel, the oldest first. It announces those that each change added.
class MessagingMessageDataManager final : public BaseGameDataManager<MessagePtr> {
  public:
    const std::vector<MessagePtr>& Messages() const { return _messages; }

    void Override(const std::vector<MessagePtr>& messages);
    void Override(const std::vector<MessageHandle>& history);
    void ApplyDelta(const std::vector<MessagePtr>& messages);
    void ApplyDelta(const MessageHandle& live);  // alone raises the three events, and at once

    Larkhill::Event<const std::string& /*personaId*/, const std::string& /*displayName*/> PlayerJoined;
    Larkhill::Event<const std::string&> PlayerLeft, PlayerKicked;

  private:
    std::vector<MessagePtr> _messages;
};

}  // namespace Tallow
