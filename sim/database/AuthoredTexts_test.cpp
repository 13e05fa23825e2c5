#include "sim/database/AuthoredTexts.h"

#include <gmock/gmock.h>

namespace TallowSimCoreLib::Game {
namespace {

TEST(AuthoredTexts, AreReducedToOneLanguageWhichEachTextMustHave) {
    const std::string json = R"({"Id": 7, "Tips": [{"Text": {"en": "Dig", "ru": "Копай"}}]} // the shovel)";
    EXPECT_EQ(AuthoredTexts::InLanguage(json, "ru"), R"({"Id":7,"Tips":[{"Text":"Копай"}]})");
    EXPECT_THAT(
        [&] { AuthoredTexts::InLanguage(json, "es"); },
        testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(R"(language es: {"en":"Dig")")));
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
