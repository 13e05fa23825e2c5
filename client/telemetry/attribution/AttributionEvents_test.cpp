/*
 * Checks the JSON that the builder produces, the bracketed text made from the same parameters, and
 * the parsing of the SDK's answers, including broken input.
 */
#include "client/telemetry/attribution/AttributionEvents.h"

#include <gtest/gtest.h>

namespace Tallow {

TEST(AttributionEventParameters, KeepTheirOrderAndWriteSinglePrecisionAsNumbers) {
    using Builder = AttributionEventParametersBuilder;
    // Sets "b" twice, with other keys in between. The result must hold "x" in the first position,
    // which shows that a repeated key is replaced where it stands.
    const AttributionEventParameters parameters = Builder::Create()
                                                      .String("b", "old")
                                                      .Float("a", 0.5f)
                                                      .Object("in", Builder::Create().Long("n", 7).Build())
                                                      .String("b", "x")
                                                      .Build();
    EXPECT_EQ(parameters.Values.ToString(), R"({"b":"x","a":0.5,"in":{"n":7}})");
    EXPECT_EQ(parameters.ToString(), "[b:xa:0.5in:[n:7]]");
    // This event is created without parameters, so its values are null.
    EXPECT_EQ(AttributionTutorialCompleteEvent().Parameters.ToString(), "[Missing Value]");
}

TEST(AttributionSerialization, ReadsTheSdksJsonOrReturnsEmptyText) {
    using namespace TallowAttributionSdkSerializationUtility;
    EXPECT_EQ(DeserializeGlobalProperties(R"({"a":1,"b":"c"})"), (KestrelTextMap{{"a", "1"}, {"b", "c"}}));
    EXPECT_EQ(DeserializeAttributionLinkParams(R"({"Deeplink":"grove3://open/"})"), "grove3://open/");
    // Broken JSON must give empty text and not an exception.
    EXPECT_EQ(DeserializeAttributionLinkParams("{"), "");
}

}  // namespace Tallow
