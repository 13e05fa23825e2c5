#include <gmock/gmock.h>

#include "client/foundation/text/ByteArrayParser.h"
#include "client/foundation/text/InternedString.h"
#include "client/foundation/text/PlayersText.h"
#include "client/foundation/text/SmallString.h"
#include "client/foundation/text/StringBuilder.h"
#include "client/foundation/text/StringUtils.h"
#include "client/foundation/text/Unicode.h"

namespace Vantor::Text {

using testing::Pair;
using testing::UnorderedElementsAre;

TEST(StringBuilder, ReplacesPlaceholdersByValues) {
    struct {
        std::string_view format, text;
    } cases[] = {
        {"{0} of {1}", "a of {0}"},
        {"{0}{0}", "aa"},
        {"{2} {x} {{0}} {", "{2} {x} {a} {"},
        {"{1", "{1"},
        {"", ""},
    };
    for (const auto& [format, text] : cases)
        EXPECT_EQ(StringBuilder().AppendFormat(format, {"a", "{0}"}).View(), text) << format;
}

TEST(StringBuilder, GrowsAndChanges) {
    StringBuilder builder;
    builder.Append("cd").Insert(0, "ab").Insert(2, "x").Append(INT64_MIN).Append('!');
    EXPECT_EQ(builder.View(), "abxcd-9223372036854775808!");
    EXPECT_EQ(builder.Remove(5, 100).Remove(2, 1).Remove(9, 1).ToUpper().View(), "ABCD");

    EXPECT_EQ(builder.Clear().AppendLine("a").AppendLine("b\n").AppendLine("").View(), "a\nb\n\n");
    builder.Clear().Append(std::string(3000, 'x')).Insert(1500, "y");
    EXPECT_EQ(builder.View().find('y'), 1500u);
}

TEST(InternedString, IsEqualOnlyForEqualTexts) {
    std::string text = "HasNews";
    InternedString name(text);
    text = "Changed";
    EXPECT_EQ(name, InternedString("HasNews"));
    EXPECT_NE(name, InternedString("HasNew"));
    EXPECT_EQ(name.ToString(), "HasNews");
    EXPECT_EQ(InternedString(), InternedString(""));
}

TEST(SmallString, HoldsTextsUpToItsSizeAndRefusesLongerTexts) {
    for (const size_t length : {0, 1, 8, 9, 63, 64}) {
        const std::string text(length, 'x');
        EXPECT_EQ(std::string_view(SmallString64(text)), text);
        EXPECT_EQ(SmallString64(text).Length(), length);
    }
    EXPECT_THROW(SmallString64(std::string(65, 'x')), std::length_error);
}

TEST(SmallString, HashesAllOfItsBytes) {
    EXPECT_EQ(SmallString8("gems").GetHashCode(), 0x736D6567u);
    EXPECT_EQ(SmallString16("gems").GetHashCode(), 0x8F29BF32u);
    EXPECT_EQ(SmallString32("gems").GetHashCode(), 0xAACCDE7Au);
    EXPECT_EQ(SmallString64("gems").GetHashCode(), 0x8EE87491u);
    EXPECT_EQ(SmallString64("OnBlockingLoadStatusChanged").GetHashCode(), 0xFE42E068u);
}

TEST(SmallString, IsOrderedAlphabeticallyByItsFirstCharacterOnly) {
    const char* const inOrder[] = {"", "-", "_", "1", "a", "aB", "aa", "aab", "A", "b", "B", "z", "Z"};
    for (size_t i = 0; i < std::size(inOrder); ++i)
        for (size_t j = 0; j < std::size(inOrder); ++j)
            EXPECT_EQ(SmallString8(inOrder[i]).CompareTo(inOrder[j]) <=> 0, i <=> j)
                << inOrder[i] << " " << inOrder[j];
}

TEST(Unicode, RepairsAndChangesCase) {
    EXPECT_EQ(Unicode::Repair("a\xC3 \xFFé"), "a\uFFFD \uFFFDé");
    EXPECT_EQ(Unicode::ToUpper("straße é"), "STRASSE É");
    EXPECT_EQ(Unicode::ToUpper("i", "tr"), "İ");
}

TEST(PlayersText, FitsIntoItsFieldAndHasNoLineBreaks) {
    using namespace Tallow::PlayersText;
    const std::string forged = "Pip\r\nJo left the club\u2028\u202Eevil\xFF",
                      blanks = "Pip  Jo left the club  evil\uFFFD";
    const struct {
        std::string (*take)(std::string_view);
        size_t longest;
    } fields[] = {{Name, 24}, {DisplayName, 24}, {Description, 100}, {ChatLine, 280}};
    for (const auto& [take, longest] : fields) {
        EXPECT_EQ(take(std::string(200'000, 'W')), std::string(longest, 'W'));
        EXPECT_EQ(take(forged), longest == 24 ? blanks.substr(0, 24) : blanks);
        EXPECT_EQ(take("Бабушка Зина 🌻"), "Бабушка Зина 🌻");
    }
    EXPECT_EQ(Name(std::string(20, 'W') + "👨‍👩‍👧‍👦"), std::string(20, 'W'))
        << "no half of a family";
    EXPECT_EQ(DisplayName(std::string(30, 'W') + "#1649c68f"), std::string(24, 'W') + "#1649c68f");
}

TEST(PlayersText, AnOwnNameCanBeSeenAndHasNoBlanksAroundIt) {
    using Tallow::PlayersText::OwnName;
    for (const char* name : {"Ivy  Jo", "❤️", "👨‍👩‍👧‍👦", "é", "שָׁלוֹם", "ﷺ"})
        EXPECT_EQ(OwnName(std::string("\u202E \u3000") + name + "\n\u00A0"), name);
    for (const char* nothing : {"", " \u3000", "\u200B\u200B", "\u0301\u0301", "\u3164", "\u2800", "\uFE0F"})
        EXPECT_EQ(OwnName(nothing), "");
}

TEST(StringUtils, SplitsAndTruncates) {
    using namespace Larkhill::StringUtils;
    EXPECT_THAT(CommaDelimitedToArray(" a, b;c,,"), testing::ElementsAre("a", "b", "c"));
    EXPECT_THAT(Split("//", "/"), testing::IsEmpty());
    EXPECT_EQ(Truncate("Äpfel🌻!", 6), "Äpfel🌻");
    EXPECT_EQ(Truncate("Äpfel", 9), "Äpfel");
}

TEST(StringExtensions, ReadTextsAsPeopleDo) {
    using namespace Tallow::StringExtensions;
    EXPECT_TRUE(EqualsWithInvariantCulture("caf\u00E9", "cafe\u0301"));
    EXPECT_FALSE(EqualsWithInvariantCulture("Rose", "rose"));
    EXPECT_FALSE(EqualsWithInvariantCulture("a b", "ab"));

    EXPECT_TRUE(IsNullOrWhiteSpace(" \t\u00A0\u3000"));
    EXPECT_FALSE(IsNullOrWhiteSpace(" \u200B"));

    EXPECT_EQ(RemoveHTMLTags("a <b>bold</b> <#ff0000>move"), "a bold move");
    EXPECT_EQ(RemoveHTMLTags("I <3 U, 3 > 2 <"), "I <3 U, 3 > 2 <");
    EXPECT_EQ(RemoveHTMLTags("<<b>b>two<</b>/b>"), "two");
}

class TranslationFile : public testing::Test {
  protected:
    bool Read(std::string_view file) { return ByteArrayParser::FillFromJsonStringArray(file, texts); }

    Tallow::StringMap<std::string> texts;
};

TEST_F(TranslationFile, GivesTextsByTheirIds) {
    EXPECT_TRUE(Read("\xEF\xBB\xBF { \"A\": \"x\",\n \"B\" : \"\", \"A\":\"y\", }"));
    EXPECT_THAT(texts, UnorderedElementsAre(Pair("A", "y"), Pair("B", "")));
}

TEST_F(TranslationFile, UnescapesTexts) {
    struct {
        std::string_view escaped, text;
    } cases[] = {
        {R"(a\nb\t\/\"q\")", "a\nb\t/\"q\""},
        {R"(C:\\)", "C:\\"},
        {R"(\\\"x\\\\)", "\\\"x\\\\"},
        {R"(\u00e9\u0041\u00G1)", "éA\x01"},
        {R"(\uD83C\uDF3B!)", "🌻!"},
        {R"(\uD83C\u0041 \uDF3B)", "\uFFFDA \uFFFD"},
        {R"(cut \u00)", "cut "},
        {"bad \xFF", "bad \uFFFD"},
    };
    for (const auto& [escaped, text] : cases) {
        EXPECT_TRUE(Read("{\"Key\": \"" + std::string(escaped) + "\", \"Next\": \"\"}")) << escaped;
        EXPECT_THAT(texts, UnorderedElementsAre(Pair("Key", text), Pair("Next", "")));
    }
}

TEST_F(TranslationFile, KeepsTheTextsBeforeAFault) {
    for (const char* file : {R"({"A": "x")", R"({"A": "x", "B)", R"({"A": "x", "B")", R"({"A": "x", "B": )",
                             R"({"A": "x", "B": "\")"}) {
        texts.clear();
        EXPECT_FALSE(Read(file)) << file;
        EXPECT_THAT(texts, UnorderedElementsAre(Pair("A", "x"))) << file;
    }
    texts.clear();
    EXPECT_FALSE(Read(" \n"));
    EXPECT_TRUE(Read("{ }"));
    EXPECT_THAT(texts, testing::IsEmpty());
}

TEST(ByteArrayParser, ReadsLinesAndStaysWithinItsBytes) {
    ByteArrayParser parser("one\n\nkey=a\\tb");
    std::vector<std::string_view> lines;
    while (parser.MoveToNextLine())
        lines.push_back(parser.Line());
    EXPECT_THAT(lines, testing::ElementsAre("one", "", "key=a\\tb"));

    parser.SetPosition(1, 0);
    EXPECT_EQ(parser.Line(), "ne");
    parser.SetPosition(5, 100);
    EXPECT_EQ(parser.ToStringUnescape(4), "a\tb");
    EXPECT_EQ(parser.ToStringUnescape(100), "");
    parser.SetPosition(100, 0);
    EXPECT_EQ(parser.Line(), "");
    EXPECT_FALSE(parser.MoveToNextLine());
}

TEST(StringUtils, RepeatsReplacesAndKnowsNumbers) {
    using namespace Larkhill::StringUtils;
    EXPECT_EQ(Repeat("ab", 2) + Repeat("c", -1), "abab");
    EXPECT_EQ(Replace(",a,;b,", ",;", "--"), "a--b");
    for (const char* text : {"1", " -1.5e3 ", "+.5"})
        EXPECT_TRUE(IsNumeric(text)) << text;
    for (const char* text : {"", "1x", "+-1", "inf", "1 2"})
        EXPECT_FALSE(IsNumeric(text)) << text;
}

TEST(StringExtensions, SlicesByCharacters) {
    using Tallow::StringExtensions::Slice;
    EXPECT_EQ(Slice("h\u00e9llo", 3, 1), "\u00e9l");
    EXPECT_EQ(Slice("hello", -3, -1), "hell");
    EXPECT_THROW(Slice("h\u00e9llo", 0, 6), std::out_of_range);
}

}  // namespace Vantor::Text
