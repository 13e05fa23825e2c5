#include "client/meta/liveops/events/EventSchedules.h"

#include <google/protobuf/text_format.h>
#include <gtest/gtest.h>

#include "client/foundation/time/TimeConversion.h"
#include "client/meta/liveops/events/EventMilestones.h"
#include "event/schemas/shared/EventConfig.proto.h"

namespace Tallow {
namespace {

grovenova::EventDefinition Event12(const std::string& text) {
    grovenova::EventDefinition definition;
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString("Id: 12 " + text, &definition));
    return definition;
}

// An event that runs every `weeks` weeks from the given day of the week (0 is Sunday) at ten o'clock, for two
// days. Its schedule begins on a Friday.
std::string Weekly(int day, int weeks, int64_t last = 1800000000) {
    return "Schedule { Weekly { StartDateTimestampSeconds: 1704412800 StartTimeOfDaySeconds: 36000 "
           "DurationSeconds: 172800 StartDay: " +
           std::to_string(day) + " WeeksBetweenRecurrence: " + std::to_string(weeks) +
           " EndDateTimestampSeconds: " + std::to_string(last) + " } }";
}

TEST(EventSchedules, FindTheActiveInstance) {
    const std::string once =
        "Schedule { Once { StartDateTimestampSeconds: 86400 StartTimeOfDaySeconds: 60 DurationSeconds: 10 } "
        "}";
    const struct {
        std::string schedule;
        double now;
        const char* instance;
    } cases[] = {
        {Weekly(3, 2), 1704880799, ""},
        {Weekly(3, 2), 1704880800, "12_1704880800"},
        {Weekly(3, 2), 1705053600, "12_1704880800"},
        {Weekly(3, 2), 1705053600.25, ""},
        {Weekly(3, 2), 1705485600, ""},
        {Weekly(3, 2), 1706090400, "12_1706090400"},
        {Weekly(5, 2), 1704448800, "12_1704448800"},
        {Weekly(0, 1), 1704621600, "12_1704621600"},
        {Weekly(3, 2, 1706090400), 1706100000, "12_1706090400"},
        {Weekly(3, 2, 1706090399), 1706100000, ""},
        {Weekly(3, 0), 1704880800, "12_1704880800"},
        {Weekly(3, 0), 1706090400, ""},
        {Weekly(3, -1), 1706090400, ""},
        {Weekly(10, 2), 1704880800, ""},
        {once, 86459, ""},
        {once, 86470, "12_86460"},
        {once, 86471, ""},
        {"Schedule { Daily { DurationSeconds: 86400 } }", 10, ""},
    };
    for (const auto& [schedule, now, instance] : cases) {
        const grovenova::EventDefinition definition = Event12(schedule);
        const auto found = EventSchedules::FindActiveInstance(
            definition, TimeConversion::UnixEpoch + TimeSpan::FromSeconds(now));
        EXPECT_EQ(found ? found->EventInstanceId() : "", instance) << schedule << " at " << std::fixed << now;
    }
}

TEST(EventMilestones, BecomeRewardMomentsWhenTheirProgressIsReached) {
    const grovenova::EventDefinition definition = Event12(R"(Contents {
        Rewards { Progress: 4 }
        Rewards { Progress: 5 Rewards { Boost { BoostId: 120 Quantity: 2 } } Rewards {} Rewards { Coins { Quantity: 9 } } }
        Rewards { Progress: 10 }
        Rewards { Progress: 11 } })");
    const auto moments = EventMilestones::GetRewardsForProgress({&definition, 100, 200}, 4, 10);
    ASSERT_EQ(moments.size(), 2u);
    EXPECT_EQ(moments[0].ShortDebugString(),
              "Id: \"12_100_5\" Cause { EventMilestone { EventId: 12 } } "
              "Contents { Rewards { Boost { PlantId: 120 Count: 2 } } Rewards { Coins { Count: 9 } } }");
    EXPECT_EQ(moments[1].Id(), "12_100_10");
}

}  // namespace
}  // namespace Tallow
