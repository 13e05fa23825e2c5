#include "client/meta/social/chatscreen/ChatTexts.h"

#include <nlohmann/json.hpp>
#include <span>

#include "client/foundation/text/PlayersText.h"
#include "client/foundation/text/StringUtils.h"
#include "client/foundation/time/DateTimeExtension.h"
#include "client/foundation/time/TimeConversion.h"

namespace Tallow {

namespace {

// Cuts the text to this number of UTF-16 code units, but never within a code point.
std::string_view CutToUtf16Units(std::string_view text, int32_t units) {
    for (size_t index = 0; index < text.size(); ++index) {
        const auto byte = static_cast<unsigned char>(text[index]);
        if ((byte & 0xC0) == 0x80) continue;
        units -= byte >= 0xF0 ? 2 : 1;
        if (units < 0) return text.substr(0, index);
    }
    return text;
}

std::string SortableTime(uint64_t timestamp) {
    using namespace Brindle::DateTimeExtension;
    const DateTime time = TimeConversion::FromTimestampToDateTime(timestamp);
    return ToIsoDate(time) + " " + To24HourShortString(time) + "Z";
}

std::string TranscriptLine(const MessagingMessage& message) {
    constexpr const char* kNoticeEndings[] = {"", " joined the club.", " was kicked from the club.",
                                              " left the club."};
    if (message.Kind == MessagingMessageKind::Chat) return message.Text;
    return message.AuthorDisplayName + kNoticeEndings[static_cast<size_t>(message.Kind)];
}

}  // namespace

std::optional<std::string> ChatTexts::LineToSend(std::string_view typed) {
    std::string line = StringExtensions::RemoveHTMLTags(
        CutToUtf16Units(Larkhill::StringUtils::Trim(typed), CHAT_MAX_CHAR_COUNT));
    if (!PlayersText::CanBeSeen(line)) return std::nullopt;
    return line;
}

std::string ChatTexts::Transcript(const std::vector<MessagePtr>& messages) {
    constexpr size_t kQuotedMessages = 50;
    auto content = nlohmann::ordered_json::object();
    for (const MessagePtr& message : std::span(messages).last(std::min(messages.size(), kQuotedMessages)))
        content["chat"].push_back({{"time", SortableTime(message->MessageTimeStamp)},
                                   {"messageId", message->MessageId},
                                   {"chatLine", TranscriptLine(*message)},
                                   {"senderId", message->AuthorUserId},
                                   {"senderDisplayName", message->AuthorDisplayName}});
    return content.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

}  // namespace Tallow
