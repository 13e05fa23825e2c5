/*
 * Checks the conversions between C++ values, JSON text and the SDK's C types, mostly by sending a
 * value out and reading it back. The cases concentrate on the edges: empty and null input,
 * repeated keys, broken JSON, negative times. The native arrays are made by the conversions to the
 * SDK and freed by the ones from it, so a round trip also tests ownership.
 */
#include <gmock/gmock.h>

#include "client/foundation/time/TimeConversion.h"
#include "client/sdkbridge/Bridge_testing.h"
#include "client/sdkbridge/core/MarshalUtility.h"

namespace Tallow::MarshalUtility {
namespace {

TEST(Marshal, JsonKeepsItsOrderAndItsDigits) {
    const std::string text = R"({"z":[1,true,"x\n",4.990,18446744073709551615],"a":null,"m":{}})";
    const JsonNode node = JsonNode::Parse(text);
    EXPECT_EQ(node.ToString(), text);
    // Numbers and booleans become texts in a KestrelDictionary, so 4.990 keeps its last zero and
    // 18446744073709551615 loses no digit. Null and the empty object stay what they are.
    EXPECT_EQ(ConvertDictionaryToJson(ConvertJsonToDictionary(node)).ToString(),
              R"({"z":["1","true","x\n","4.990","18446744073709551615"],"a":null,"m":{}})");
    // Text that ends too early, goes on after its first value or nests 5000 levels deep gives a
    // null node, not an exception. The failure message shows nine characters, because the last
    // text has 10000.
    for (const std::string& bad : {std::string(""), std::string("{\"a\":"), std::string("1 2"),
                                   std::string(5000, '[') + std::string(5000, ']')})
        EXPECT_TRUE(JsonNode::Parse(bad).IsNull()) << bad.substr(0, 9);
}

TEST(Marshal, ValuesGoToJsonUnlessTheyHave64Bits) {
    // The float is written as 0.1, without the extra digits it would show as a double. The byte FF
    // is not valid UTF-8 and becomes the replacement character, and an empty KestrelValue becomes
    // null.
    EXPECT_EQ(ConvertListToJson({7, 0.1f, 2.5, false, std::string("\xFF"), {}}).ToString(),
              "[7,0.1,2.5,false,\"\uFFFD\",null]");
    // The type decides, not the size: 7 passes above as an int, while 5 is refused as an int64_t.
    EXPECT_THAT([] { ConvertListToJson({int64_t{5}}); },
                testing::ThrowsMessage<std::invalid_argument>("Unknown value in dictionary: 5"));
}

// If a conversion fails to free something, the sanitizer reports it.
TEST(Marshal, MapsAndArraysSurviveARoundTrip) {
    // ReturnValue makes the conversion back free the texts as well as the arrays.
    for (const KestrelTextMap& map : {KestrelTextMap{}, KestrelTextMap{{"b", ""}, {"a", "1"}}})
        EXPECT_EQ(ConvertMapToDictionary(ConvertDictionaryToMap(map), MarshalType::ReturnValue), map);
    for (const std::vector<std::string>& texts : {std::vector<std::string>{}, {"", "two"}})
        EXPECT_EQ(ConvertPtrToStringArray(ConvertArrayToPtr(texts), MarshalType::ReturnValue), texts);
    EXPECT_EQ(ConvertArrayToPtr({}), nullptr);
    // Empty bytes come back as no value, not as an empty string. Other bytes would have to be
    // freed here, since ConvertStructToData leaves them alone.
    EXPECT_EQ(ConvertStructToData(ConvertDataToStruct("")), std::nullopt);

    // The keys have one letter, so overwriting the first letter of the second turns a, b, c into
    // a, a, c. The third pair comes after the repeated key, so its texts must be freed even though
    // the conversion throws.
    const KestrelBridge_Map repeated = ConvertDictionaryToMap({{"a", "1"}, {"b", "2"}, {"c", "3"}});
    repeated.keys[1][0] = 'a';
    EXPECT_THROW(ConvertMapToDictionary(repeated, MarshalType::ReturnValue), std::invalid_argument);

    // With a null array `same` is never called, and the length of 2 alone gives two zeros. The
    // record type is spelled out because it can't be deduced from nullptr.
    const auto same = [](int32_t number, MarshalType) { return number; };
    EXPECT_THAT(ConvertPtrToArray<int32_t>(2, nullptr, MarshalType::ReturnValue, same),
                testing::ElementsAre(0, 0));
}

TEST(Marshal, TimesAreSentAsTheWholeSecondBelowAndComeBackLocal) {
    // Rounding goes down, not towards zero: 1.9 gives 1, but -0.5 gives -1.
    for (auto [seconds, sent] : {std::pair{1.9, 1.0}, {-0.5, -1.0}, {0.0, 0.0}})
        EXPECT_EQ(DateTimeToUnixTimeStamp(TimeConversion::UnixEpoch + TimeSpan::FromSeconds(seconds)), sent);

    // In the POSIX notation a minus sign means east of Greenwich, so this zone is three hours
    // ahead of UTC and the epoch reads 03:00.
    const TimeZone east("EAST-3");
    EXPECT_EQ(UnixTimeStampToDateTime(0).ToParts().Hour, 3);
    // The zone cancels out on the way back, and -1000.25 is rounded down to -1001.
    EXPECT_EQ(DateTimeToUnixTimeStamp(UnixTimeStampToDateTime(-1000.25)), -1001);
}

}  // namespace
}  // namespace Tallow::MarshalUtility
