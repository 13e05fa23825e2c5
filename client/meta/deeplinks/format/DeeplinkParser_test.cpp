#include "client/meta/deeplinks/format/DeeplinkParser.h"

#include <gtest/gtest.h>

#include "client/meta/deeplinks/format/DeeplinkNavigationUris.h"
#include "client/meta/deeplinks/format/DeeplinkOperation.h"

namespace Tallow {
namespace {

TEST(DeeplinkParser, TellsTheTypeOfALink) {
    using enum DeeplinkType;
    for (auto [uri, type] : {std::pair{"grove3://open/", AppLaunch},
                             {"https://open/", AppLaunch},
                             {"grove3://open", None},
                             {"GROVE3://open/nav?type=state+id=map", None},
                             {"grove3://open/navigate", None},
                             {"", None},
                             {"https://open/nav?", Navigation},
                             {"grove3://open/reward?x=1", Rewarded}})
        EXPECT_EQ(DeeplinkParser::GetDeeplinkType(uri), type) << uri;
}

TEST(DeeplinkParser, ReadsActionsInTheirOrder) {
    using Actions = DeeplinkParser::Actions;
    const std::pair<std::string, Actions> cases[] = {
        {"https://open/nav?id=map+colour=red+type=state/", {{"state", "map", ""}}},
        {DeeplinkNavigationUris::GoToMap + '&' + DeeplinkNavigationUris::GoToEvents,
         {{"state", "map", ""}, {"state", "events", ""}}},
        {MapNavigationUris::CreateFocusOnBlockAndTapNavigationAction("Elm"),
         {{"state", "map", ""}, {"mapfocus", "Elm", ""}, {"eventbroadcast", "enter_block", "Elm"}}},
    };
    for (const auto& [link, actions] : cases)
        EXPECT_EQ(DeeplinkParser::GetNavigationActionDataObjects(link), actions) << link;
}

TEST(DeeplinkParser, OneMalformedActionSpoilsTheWholeBody) {
    for (const char* body :
         {"", "type=state+id=map&", "type=state", "type=state+id=map+id=town", "type=state+id=a=b",
          "type=state++id=map", "type=state+id=", "type=state+id=map+=x", "type=state+param=map"})
        EXPECT_EQ(DeeplinkParser::ParseActionsFromBody(body), std::nullopt) << body;
}

TEST(DeeplinkParser, HidesTheCodeOfAnEmailAndNothingElse) {
    for (auto [link, shown] :
         {std::pair{"id=AutoVerify+param=123456&id=map", "id=AutoVerify+param=hidden&id=map"},
          {"param=123456+id=AutoVerify", "param=hidden+id=AutoVerify"},
          {"id%3DAutoVerify%2Bparam%3D123456", "id%3DAutoVerify%2Bparam=hidden"},
          {"id=select_offer+param=seeds", "id=select_offer+param=seeds"}})
        EXPECT_EQ(DeeplinkParser::WithoutSecrets(link), shown);
}

TEST(DeeplinkOperation, ListsEachFailureOnceWithItsLastDebugInfo) {
    DeeplinkOperation operation("link");
    operation.AddFailure(DeeplinkFailureReasons::NvsGatePassFailure, "A");
    operation.AddFailure(DeeplinkFailureReasons::NvsGatePassFailure, "B");
    EXPECT_TRUE(operation.HasFailure(DeeplinkFailureReasons::Gated));
    EXPECT_FALSE(operation.HasFailure(DeeplinkFailureReasons::CriticalGameState));
    EXPECT_EQ(operation.ToString(),
              "Uri : link\n\nThe game area you are trying to access is disabled via NVS. | B\n");
}

TEST(DeeplinkOperation, HasNoSentenceForGeneralReasonsAndReportsUnknownReasons) {
    const auto sentenceOf = [](int32_t value) {
        return DeeplinkOperation::GetDebugInfoForForFailureType(DeeplinkFailureReasons(value));
    };
    EXPECT_EQ(sentenceOf(0x30), "The deeplink URI is invalid");
    EXPECT_EQ(sentenceOf(0x2482), "");
    EXPECT_TRUE(sentenceOf(5).starts_with("Failure reason 5 does not have"));
}

}  // namespace
}  // namespace Tallow
