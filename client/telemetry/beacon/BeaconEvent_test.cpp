/*
 * Checks the JSON and the errors that telemetry events produce, then the path of an event through
 * the dispatcher. The first tests build events directly and compare their text, so key order,
 * number form and error order all matter. The dispatcher tests share a fixture that boots an
 * injector with a recording tracker: what the dispatcher logs lands in the event log, and what it
 * hands to the tracker lands in a list of calls.
 */
#include <gmock/gmock.h>

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/log/Log_testing.h"
#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"
#include "client/telemetry/beacon/Beacon_testing.h"
#include "client/telemetry/beacon/BeaconEvents.h"
#include "client/telemetry/beacon/BeaconTaxonomy.h"
#include "client/telemetry/beacon/GameplayTelemetryStrings.h"
#include "client/telemetry/beacon/IKestrelTracking.h"

namespace Tallow {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(BeaconEvent, UsesTheServicesNamesForCurrencies) {
    using namespace SharedGameplayTelemetryStrings;
    Tracking::BeaconCustomErrorEvent event;
    event.addRequiredParameterAsUInt(CurrencyBalanceKey(CurrencyAliases[0]), 5);
    // The two alias lists live in different namespaces. Keys appear in the order of the calls,
    // which is why the expected text can hold both pairs side by side.
    event.addRequiredParameterAsUInt(CurrencyEarnedKey(GameplayTelemetryStrings::CurrencyAliases[2]), 1);
    EXPECT_THAT(event.getJsonString(), HasSubstr(R"("current_Coins_balance":5,"Happiness_earned":1)"));
}

TEST(BeaconEvent, LeavesOutKeepsOrRefusesEmptyValues) {
    Tracking::BeaconAccountEvent event(Tracking::BeaconAccountEvent::Type::DELETE_TYPE, "");
    event.setDuration(0);
    // An empty object and the zero duration above leave no key behind, while the empty account
    // type is kept as an empty text.
    event.setMetadata({});
    event.setLoadTime(5);
    // This is 2^24 + 1, the first whole number a 32-bit float cannot hold, so 16777216 is
    // expected. The second call replaces the 5 and adds no second key.
    event.setLoadTime(16'777'217);
    event.addRequiredParameterAsBool("no", false);
    event.addParameterAsStringArray("none", {}, true);
    event.addParameterAsTimestamp("never", {});
    event.addParameterAsTimestamp("then", DateTime::Of({2024, 2, 29, 13, 5, 9}));
    // The map keeps the order given, b before a, and is not sorted.
    event.setAccountIds({{"b", "1"}, {"a", "2"}});
    EXPECT_EQ(event.getJsonString(),
              R"({"core":{"en":"account"},"type":"delete","account_type":"","ldur":16777216,)"
              R"("no":false,"none":[],"then":"2024-02-29T13:05:09Z","acntid":{"b":"1","a":"2"}})");
    EXPECT_TRUE(event.getError()->IsNull());
}

TEST(BeaconEvent, CollectsItsErrorsInOrder) {
    // Only the empty name is refused here; the two zeros raise no error.
    BeaconPathEvent event("", "funnel", "boot", "first", "install", 0, 0);
    event.SetVisitId("");
    event.addParameterAsUInt("", 1);
    // A refused empty id still reads as "unknown" in the record.
    EXPECT_EQ(event.Record()["visit_id"].Value(), "unknown");
    EXPECT_EQ(event.getError()->GetCode(), KestrelErrorCode::INVALID_ARGUMENT);
    EXPECT_EQ(event.getError()->GetReason(),
              "Null/empty value for key name\nNull/empty value for key visit_id\nNull/empty key\n");

    Tracking::BeaconEvent nameless("");
    EXPECT_EQ(nameless.getJsonString(), "{}");
    // Without a name the event starts with no core group, and this call creates it. The name's
    // error stays.
    nameless.addCoreParameter("custom", 1);
    EXPECT_EQ(nameless.getJsonString(), R"({"core":{"custom":1}})");
    EXPECT_EQ(nameless.ErrorText(), "Invalid event name.\n");
}

TEST(BeaconEvent, WritesOnlyTheScalarOfANodeAndRefusesAnEmptyList) {
    Tracking::BeaconChallengeEvent challenge("sent");
    // The number comes out as the text "42", while the empty array leaves its key out.
    challenge.setChallenger(JsonNode(42));
    challenge.setRecipients(JsonNode::Array());
    EXPECT_EQ(challenge.getJsonString(), R"({"core":{"en":"challenge"},"status":"sent","challenger":"42"})");
    EXPECT_EQ(Tracking::BeaconFriendsEvent({}, "persona", "invite").ErrorText(),
              "Null/empty value for key frid\n");
}

// Attributes and sent events go into one list, so a test sees their order and also that nothing
// was sent.
struct RecordingTracking final : StubbedKestrelTrackingWrapper {
    void SetContextAttribute(const std::string& key, const JsonNode& value) override {
        Calls.push_back(key + "=" + value.Value());
    }
    std::shared_ptr<const IKestrelError> LogEvent(const Tracking::BeaconEvent&) override {
        Calls.push_back("sent");
        return nullptr;
    }
    std::vector<std::string> Calls;
};

// The using-declarations make both methods public here, so tests can call them directly.
struct OpenDispatcher final : BaseTelemetryDispatcher {
    using BaseTelemetryDispatcher::LogEvent, BaseTelemetryDispatcher::TryLogEvent;
};

// Members are initialized in this order: the tracker must exist before Boot binds it, and the
// injector before the dispatcher is fetched.
struct TelemetryDispatcher : ClientTest {
    RecordingTracking tracking;
    BeaconLog log;
    Larkhill::Injector& injector = Larkhill::Boot([this](Larkhill::TestModule& module) {
        module.BindInterfaceToInstance<IKestrelTracking>(tracking);
        module.BindConcreteType<GameDataModelProvider>();
        module.BindConcreteType<OpenDispatcher>();
    });
    OpenDispatcher& dispatcher = *injector.Get<OpenDispatcher>();
};

TEST_F(TelemetryDispatcher, AddsTheDataVersionIfItIsKnownAndSendsNothing) {
    // A blank version counts as unknown, so the first event carries no data_version.
    for (const char* version : {" ", "v7"}) {
        GameDataModel model;
        model.Version = version;
        injector.Get<GameDataModelProvider>()->Publish(std::move(model));
        dispatcher.LogEvent(Tracking::BeaconSettingsEvent("not UTF-8: \xff", "on"));
    }
    ASSERT_EQ(log.Events.size(), 2u);
    EXPECT_EQ(log.Events[0].Record()["core"].ToString(),
              R"({"en":"settings","custom":{"active_guild":"unknown"}})");
    EXPECT_THAT(log.Events[1].getJsonString(), HasSubstr(R"("data_version":"v7")"));
    EXPECT_THAT(tracking.Calls, ElementsAre("dob=unknown", "dob=unknown"));
}

TEST_F(TelemetryDispatcher, LogsTheExceptionOfAnEventThatCannotBeCreated) {
    // The return type is spelled out because a body that only throws would deduce void.
    dispatcher.TryLogEvent([]() -> Tracking::BeaconEvent { throw std::runtime_error("no checkpoint"); });
    // The exchange takes the expected error out of the fixture's list and leaves that list empty.
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("no checkpoint")));
    EXPECT_THAT(tracking.Calls, IsEmpty());
}

}  // namespace
}  // namespace Tallow
