/*
 * Checks tracking from two sides: what a registered tracker hears and what Kestrel::Control has
 * tracked. The fixture is itself the tracker and writes the calls it gets into heard as text, so
 * that one comparison covers both content and order. Tests call Start before they use the service,
 * and Settle before they compare heard.
 */
#include <gmock/gmock.h>

#include "client/sdkbridge/Bridge_testing.h"
#include "client/sdkbridge/notifications/KestrelBridge_NotificationCenter.h"
#include "client/sdkbridge/tracking/KestrelBridge_TrackingService.h"

namespace Tallow {
namespace {

struct SdkTracking : BridgeTest, IKestrelTracker {
    // The tracker list belongs to a static object that outlives the fixture, so a pointer left
    // there would dangle in the next test. In a test that never registered, the call finds nothing
    // to erase.
    ~SdkTracking() override { KestrelBridge_Tracker::Get().unregisterTracker(this); }

    void onSetDefaultEnableState(bool, bool) override {}
    void onSetEnable(bool enable) override { heard.push_back(enable ? "on" : "off"); }
    void onSetPostEnable(bool enable) override { heard.push_back(enable ? "post" : "no post"); }
    void onSetContextAttribute(const std::string& key, const JsonNode& value) override {
        heard.push_back(key + value.ToString());
    }
    std::string onLogEvent(const JsonNode& eventData) override {
        // emplace_back returns a reference to the new element, which is copied into the result.
        return heard.emplace_back(eventData.ToString());
    }

    std::vector<std::string> heard;
};

TEST_F(SdkTracking, EventsAreKeptWithTheirContextAndTrackersOutliveASoftReboot) {
    namespace Service = KestrelBridge_TrackingService;
    Start();
    // Also offers a null pointer and a duplicate. If the duplicate were accepted, each call would
    // appear twice in heard.
    for (IKestrelTracker* tracker : std::initializer_list<IKestrelTracker*>{this, nullptr, this})
        KestrelBridge_Tracker::Get().registerTracker(tracker);
    // Nothing registers the tracker again after this second Start, so whatever it hears below
    // proves that the registration lasted.
    Start();
    Service::SetContextAttribute("lev", JsonNode::Parse("[1]"));
    EXPECT_TRUE(Service::LogEvent(R"({"a":4.990})")->IsNull());
    EXPECT_EQ(Service::LogFTEvent("{")->GetCode(), KestrelErrorCode::INVALID_ARGUMENT);
    Service::SetPostEnable(false);
    Service::SetEnable(false);
    Service::LogEvent("{}");
    Settle();
    // The rejected "{" and the event logged after SetEnable(false) are both absent, and 4.990
    // keeps its final zero.
    EXPECT_THAT(heard, testing::ElementsAre("lev[1]", R"({"a":4.990})", "no post", "off"));
    EXPECT_THAT(Kestrel::Control::TrackedEvents(),
                testing::ElementsAre(testing::HasSubstr(R"("context":{"lev":[1]})")));
    // The switch set to off before this Start must still be off after it.
    Start();
    EXPECT_FALSE(Service::IsEnabled());
}

TEST_F(SdkTracking, APostIsAnsweredWithTwoEqualCounts) {
    namespace Service = KestrelBridge_TrackingService;
    Start();
    const auto listener = std::make_shared<KestrelBridge_NotificationListener>(
        [this](const std::string&, const KestrelDictionary& counts, const NotificationListenerHandle&) {
            heard.push_back(KestrelBridge_NotificationCenter::UserDataToString(counts));
        });
    KestrelBridge_NotificationCenter::RegisterListener(Service::KESTREL_NOTIFICATION_TRACKING2_POST_RESULTS,
                                                       listener);
    // Two events are logged but one answer is expected: the event logged while posting is on
    // yields counts of 1, and the one logged after SetPostEnable(false) yields no answer.
    for (bool isPosted : {true, false}) {
        Service::SetPostEnable(isPosted);
        Service::LogEvent("{}");
    }
    Settle();
    // The listener's lambda captures this, so it must be gone before the fixture is destroyed.
    KestrelBridge_NotificationCenter::UnregisterListener(listener);
    Settle();
    EXPECT_THAT(heard, testing::ElementsAre(R"({"totalEventsParsed":"1","totalValidEvents":"1"})"));
}

TEST_F(SdkTracking, AnEventWithAnErrorOfItsOwnIsNotSent) {
    struct Event {
        KestrelErrorHandle getError() const { return error; }
        std::string getJsonString() const { return "{}"; }
        KestrelErrorHandle error;
    };
    Start();
    const Event bad{std::make_shared<KestrelBridge_Error>(KestrelErrorCode::INVALID_ARGUMENT, "no name")};
    // Compares the handles, so LogEvent must return the event's own error and not a new one with
    // the same code.
    EXPECT_EQ(KestrelBridge_TrackingService::LogEvent(bad), bad.error);
    // A default-constructed error counts as null, so this event is sent and is the one counted
    // below.
    KestrelBridge_TrackingService::LogFTEvent(Event{std::make_shared<KestrelBridge_Error>()});
    EXPECT_EQ(Kestrel::Control::TrackedEvents().size(), 1u);
}

}  // namespace
}  // namespace Tallow
