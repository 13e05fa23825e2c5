#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include "client/meta/social/chatscreen/ChatTexts.h"

namespace Tallow {

namespace {

TEST(ChatTexts, ALineIsTrimmedThenCutThenStrippedOfTags) {
    const auto letters = [](size_t count) { return std::string(count, 'a'); };
    const std::pair<std::string, std::optional<std::string>> cases[] = {
        {" \t\n", std::nullopt},
        {"\u2800\u200B", std::nullopt},
        {"👋", "👋"},
        {"\U0001FAFF", "\U0001FAFF"},  // a code point for a future emoji
        {"  word ", "word"},
        {"<b></b>", std::nullopt},
        {"I <3 U", "I <3 U"},
        {"  " + letters(300), letters(280)},
        {letters(279) + "🌱", letters(279)},
        {letters(278) + "🌱b", letters(278) + "🌱"},
        {letters(279) + "яя", letters(279) + "я"},
        {"<i>" + letters(280), letters(277)},
    };
    for (const auto& [typed, sent] : cases)
        EXPECT_EQ(ChatTexts::LineToSend(typed), sent) << typed;
}

TEST(ChatTexts, ATranscriptHasTheLastFiftyMessages) {
    std::vector<MessagePtr> messages;
    EXPECT_EQ(ChatTexts::Transcript(messages), "{}");
    messages.push_back(
        std::make_shared<MessagingMessage>(MessagingMessageKind::Kicked, "m", "7", "Fern#7", 1'767'614'405));
    EXPECT_EQ(
        ChatTexts::Transcript(messages),
        R"({"chat":[{"time":"2026-01-05 12:00:05Z","messageId":"m","chatLine":"Fern#7 was kicked from the club.",)"
        R"("senderId":"7","senderDisplayName":"Fern#7"}]})");

    for (int line = 1; line <= 50; ++line)
        messages.push_back(
            std::make_shared<MessagingMessage>(MessagingMessage{.Text = std::to_string(line)}));
    const nlohmann::json chat = nlohmann::json::parse(ChatTexts::Transcript(messages))["chat"];
    EXPECT_EQ(chat.size(), 50u);
    EXPECT_EQ(chat.front()["chatLine"], "1");
    EXPECT_EQ(chat.back()["chatLine"], "50");
}

}  // namespace

}  // namespace Tallow
