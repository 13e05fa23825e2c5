#include <gmock/gmock.h>

#include "client/foundation/log/Log_testing.h"
#include "client/foundation/util/ByteFormattingUtility.h"
#include "client/foundation/util/ClientVersionInfo.h"
#include "client/foundation/util/DebugUtils.h"
#include "client/foundation/util/DoubleVector2.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/foundation/util/MathUtils.h"
#include "client/foundation/util/StackTrace.h"
#include "client/foundation/util/Uri.h"
#include "client/foundation/util/VectorExtensions.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"

namespace Garden {

enum class Tool : int32_t { Rake = 3, Broken = -1, Spade = 1 };
ENUM_NAMES(Tool, Rake, Broken, Spade)

enum class Care { A = 1, B = 2, AB = 3, C = 4 };
ENUM_NAMES(Care, A, B, AB, C)

}  // namespace Garden

namespace {

using namespace Larkhill;
using namespace Tallow;
using Garden::Care;
using Garden::Tool;
using testing::ElementsAre;

TEST(EnumUtil, KnowsTheNamesOfAnEnumeration) {
    EXPECT_EQ(EnumUtil::ToString(Tool::Spade), "Spade");
    EXPECT_EQ(EnumUtil::ToString(static_cast<Tool>(7)), "7");
    EXPECT_THAT(EnumUtil::GetValuesArray<Tool>(), ElementsAre(Tool::Spade, Tool::Rake, Tool::Broken));

    EXPECT_EQ(EnumUtil::Parse("Rake", Tool::Broken), Tool::Rake);
    EXPECT_EQ(EnumUtil::Parse("rake", Tool::Broken), Tool::Broken);
    EXPECT_EQ(EnumUtil::Parse("", Tool::Broken), Tool::Broken);
    EXPECT_EQ(EnumUtil::Parse<Tool>("rAKE"), Tool::Rake);
    EXPECT_EQ(EnumUtil::Parse<Tool>("-1"), Tool::Broken);
    for (const char* text : {"", "Rak", "1x", "Rake,Spade"})
        EXPECT_THROW(EnumUtil::Parse<Tool>(text), std::invalid_argument) << text;
}

TEST(EnumUtil, KnowsProtobufEnumerationsByTheirShortNames) {
    EXPECT_EQ(EnumUtil::Parse("Zombies", LANE_SELECTION_UNIT_TYPE_NONE), LANE_SELECTION_UNIT_TYPE_ZOMBIES);
    EXPECT_EQ(EnumUtil::ToString(SLOPE_DOWN_RIGHT_TO_LEFT), "SlopeDownRightToLeft");
}

TEST(EnumUtil, WritesBitsAsNames) {
    EXPECT_EQ(EnumUtil::FromBitFieldEnumVal(Care::AB), "A|B|AB");
    EXPECT_EQ(EnumUtil::FromBitFieldEnumVal(Care()), "");
    EXPECT_EQ(EnumUtil::ToBitFieldEnum<Care>({"a", "C", "none"}), static_cast<Care>(5));
}

TEST(ByteFormattingUtility, TakesTheLargestUnitThatFits) {
    for (auto [count, text] : {std::pair<int64_t, const char*>{0, "0B"},
                               {1023, "1023B"},
                               {1024, "1KB"},
                               {1500, "1.46KB"},
                               {1536, "1.5KB"},
                               {1 << 20, "1MB"},
                               {-2048, "-2KB"},
                               {int64_t{1} << 50, "1024TB"}})
        EXPECT_EQ(ByteFormattingUtility::FormatBytes(count), text);
}

TEST(Uri, ResolvesReferences) {
    const Uri page("http://a/b/c/d;p?q");
    for (auto [reference, target] : {std::pair{"g", "http://a/b/c/g"},
                                     {"../../../g", "http://a/g"},
                                     {"/g?y/./x", "http://a/g?y/./x"},
                                     {"//g", "http://g/"},
                                     {"?y", "http://a/b/c/d;p?y"},
                                     {"#s", "http://a/b/c/d;p?q#s"},
                                     {"", "http://a/b/c/d;p?q"},
                                     {"two words", "http://a/b/c/two%20words"},
                                     {"HTTPS://B:443", "https://b/"}})
        EXPECT_EQ(page.Resolve(reference).ToString(), target) << reference;
    for (const char* text : {"", "session/v1/init", "//a/b", "http://a b/", "http://a/\n"})
        EXPECT_THROW(Uri{text}, std::invalid_argument) << text;
}

TEST(Uri, KeepsValuesInsideOfTheirParameters) {
    const Uri uri("https://a/b?old=1#top");
    EXPECT_EQ(uri.WithQueryParams({{"a", "1"}, {"b", "2"}}).ToString(), "https://a/b?a=1&b=2#top");
    // Only newer versions of libcurl write capitals here.
    EXPECT_THAT(uri.WithQueryParams({{"a", "1&b=2#x é"}}).Query(),
                testing::StrCaseEq("a=1%26b%3D2%23x%20%C3%A9"));
    EXPECT_EQ(Uri("https://a/%2F?signature=%3D").ToString(), "https://a/%2F?signature=%3D");
    EXPECT_EQ(uri.WithQueryParams({}).ToString(), "https://a/b#top");
    EXPECT_EQ(Uri::Escape("../x"), "..%2Fx");
}

TEST(Uri, TellsOneServerFromAnother) {
    const Uri uri("https://play.example/a");
    for (auto [other, isSame] : {std::pair{"HTTPS://Play.Example:443/b?c", true},
                                 {"http://play.example/a", false},
                                 {"https://play.example:444/a", false},
                                 {"https://play.example@evil.example/a", false},
                                 {"https://play.example.evil.example/a", false}})
        EXPECT_EQ(uri.HasSameOrigin(Uri(other)), isSame) << other;
}

TEST(MathUtils, SaturatesAndCompares) {
    EXPECT_TRUE(MathUtils::Approximately(0.1f, 0.1000005f));
    EXPECT_FALSE(MathUtils::Approximately(1, 1.00001f));
    EXPECT_EQ(MathUtils::SaturatedCastUint(-5), 0u);
    EXPECT_EQ(MathUtils::SaturatedCastUint(int64_t{1} << 40), UINT32_MAX);
    EXPECT_TRUE(DoubleVector2(0, 0) == DoubleVector2(1e-6, 0));
    EXPECT_FALSE(DoubleVector2(0, 0) == DoubleVector2(5, 0));
}

TEST(RectExtensions, MakeOtherRectangles) {
    using Engine::Rect;
    EXPECT_EQ(RectExtensions::Expand({10, 5, 20, 8}, -2), (Rect{12, 7, 16, 4}));
    EXPECT_EQ(RectExtensions::ExpandHorizontal({10, 5, 20, 8}, 2), (Rect{8, 5, 24, 8}));
    EXPECT_EQ(RectExtensions::NextHorizontal({10, 5, 20, 8}, 7), (Rect{30, 5, 7, 8}));
    EXPECT_EQ(RectExtensions::ToUniformLower({0, 0, 100, 40}), (Rect{30, 0, 40, 40}));
    EXPECT_EQ(RectExtensions::ToUniformLower({0, 0, 40, 100}), (Rect{0, 30, 40, 40}));
}

[[gnu::noinline]] void FailDeepInside() { throw Exception("broken"); }

TEST(Exception, KnowsWhereItWasThrown) {
    try {
        FailDeepInside();
    } catch (const std::exception& exception) {
        EXPECT_STREQ(exception.what(), "broken");
        const std::string trace = dynamic_cast<const Exception&>(exception).Trace().ToString();
        EXPECT_THAT(trace, testing::HasSubstr("FailDeepInside"));
        EXPECT_THAT(trace, testing::EndsWith("_start\n"));
    }
}

TEST(MathUtils, RaisesAndScalesExactly) {
    using namespace Larkhill::MathUtils;
    EXPECT_EQ(IntPow(-3, 3), -27);
    EXPECT_EQ(IntPow(0, 0), 1);
    EXPECT_EQ(IntPow(2, 31), INT32_MIN);
    EXPECT_EQ(UnscaledValue({-12349, 3}, 2), -1234);
    EXPECT_EQ(UnscaledValue({29, 2}, 4), 2900);
    EXPECT_EQ(ScaledValue(1230, 2).ToString(), "12.3");
    EXPECT_THROW(UnscaledValue({INT64_MAX, 0}, 1), std::overflow_error);
    EXPECT_THROW(ScaledValue(1, -1), std::out_of_range);
}

TEST(MathUtils, ComparesDecimalsByTheirValues) {
    using namespace Larkhill::MathUtils;
    EXPECT_EQ((Decimal{10, 1}), (Decimal{1, 0}));
    EXPECT_LT((Decimal{INT64_MAX, 9}), (Decimal{INT64_MAX, 0}));
    EXPECT_TRUE(Approximately(Decimal{1, 0}, Decimal{1'000'000'999, 9}));
    EXPECT_FALSE(Approximately(Decimal{1, 0}, Decimal{1'000'001, 6}));
    EXPECT_EQ(Clamp({5, 0}, {1, 0}, {25, 1}).ToString(), "2.5");

    std::vector<std::string> errors;
    Tallow::LoggedErrorCollector collector{errors};
    EXPECT_EQ(Clamp({5, 0}, {3, 0}, {-5, 2}).ToString(), "5");
    EXPECT_THAT(errors, testing::ElementsAre(testing::HasSubstr("Min 3 must be less than Max -0.05")));
}

TEST(MathUtils, CountsTheSignAsOneBit) {
    for (auto [number, count] : {std::pair{7, 3}, {-1, 2}, {-3, 3}, {INT32_MIN, 1}})
        EXPECT_EQ(Larkhill::MathUtils::CountSetBits(number), count) << number;
}

TEST(Vectors, AreClampedEvenIfTheMinimumIsAboveTheMaximum) {
    const Engine::Vector3 clamped =
        Tallow::Vector3Extensions::ClampPiecewise({0, 9, 9}, {2, 2, 0}, {1, 1, 5});
    EXPECT_EQ(std::tuple(clamped.x, clamped.y, clamped.z), std::tuple(2.0f, 1.0f, 5.0f));
}

TEST(Vectors, OfDoublesKeepSmallStepsFarFromZero) {
    const Tallow::DoubleVector2 far{1e9, 0}, step{0.25, 1};
    EXPECT_EQ((-(far + 2 * step - far)).ToString(), "(-0.5, -2)");
    EXPECT_FALSE(far + step == far);
    EXPECT_TRUE(far + step / 1e6 == far);
}

TEST(MathUtils, ReturnsTheFallbackIfATextIsNoUnsignedNumber) {
    EXPECT_EQ(Larkhill::MathUtils::SafeConvertUlong(" 18446744073709551615 ", 7), UINT64_MAX);
    for (const char* text : {"18446744073709551616", "-1", "12a", ""})
        EXPECT_EQ(Larkhill::MathUtils::SafeConvertUlong(text, 7), 7u) << text;
}

TEST(ClientVersionInfo, ToLongReturnsTheNumberThatItsDigitsForm) {
    for (auto [text, number] :
         {std::pair{"1.0.15", 1015}, {"+1. +2", 12}, {"1.-2", 0}, {"999999999.999999999.99", 0}})
        EXPECT_EQ(Tallow::ClientVersionInfo(text).ToLong(), number) << text;
}

TEST(DebugUtils, ABreakIsAnErrorInTheLog) {
    std::vector<std::string> errors;
    const Tallow::LoggedErrorCollector collector(errors);
    Larkhill::DebugUtils::Break("weeds");
    EXPECT_THAT(errors, testing::ElementsAre("Debug break: weeds"));
}

}  // namespace
