#include "client/foundation/time/DateTimeExtension.h"

#include <gtest/gtest.h>

namespace Brindle::DateTimeExtension {

TEST(DateTimeExtension, PadsEachNumberAndDropsTheFraction) {
    const auto time = Tallow::DateTime::Of({2024, 3, 7, 13, 5, 9}) + Tallow::TimeSpan::FromMilliseconds(999);
    EXPECT_EQ(ToIsoDate(time), "2024-03-07");
    EXPECT_EQ(To24HourShortString(time), "13:05:09");
    EXPECT_EQ(ToInvariantText(time), "03/07/2024 13:05:09");
    EXPECT_EQ(ToInvariantText({}), "01/01/0001 00:00:00");
}

}  // namespace Brindle::DateTimeExtension
