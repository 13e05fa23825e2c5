#include "client/meta/economy/energy/EnergyServerDataModel.h"

#include <gtest/gtest.h>

#include "client/foundation/time/TimeConversion.h"
#include "shared/dto/EnergyDTO.proto.h"
#include "shared/meta/EnergyConfig.proto.h"

namespace Tallow {

TEST(EnergyServerDataModel, RefillsByTicksUpToItsCap) {
    constexpr int64_t kStatusTime = 1'700'000'000, kNone = -1;
    const auto secondsAfterStatus = [](std::optional<DateTime> time) {
        return time ? TimeConversion::FromDateTimeToTimestamp(*time) - kStatusTime : kNone;
    };
    const struct {
        int32_t perTick, period, units;
        int64_t later;
        std::tuple<int32_t, int64_t, int64_t> unitsNextAndFull;
    } cases[] = {
        {2, 600, 1, 700, {3, 1200, 1200}},           {2, 600, 1, 1300, {5, kNone, kNone}},
        {2, 600, 0, 1200, {4, 1800, 1800}},          {1, 600, 3, 599, {3, 600, 1200}},
        {1, 600, 7, 9000, {7, kNone, kNone}},        {1, 600, 2, -5000, {2, 600, 1800}},
        {1, 1, 0, 4'000'000'000, {5, kNone, kNone}}, {0, 600, 2, 9000, {2, kNone, kNone}},
        {1, 0, 2, 9000, {2, kNone, kNone}},
    };
    for (const auto& row : cases) {
        EnergyDefinition definition;
        definition.SetSoftCap(5);
        definition.SetAutoRefillQuantity(row.perTick);
        definition.SetAutoRefillDuration(row.period);
        EnergyServerDataModel pool{EnergyStaticData(definition)};
        EnergyStatus status;
        status.SetCurrentUnits(row.units);
        status.SetLastChangedTimestamp(kStatusTime);
        pool.UpdateEnergyData(status);

        const DateTime now = TimeConversion::FromTimestampToDateTime(kStatusTime + row.later);
        EXPECT_EQ(std::tuple(pool.CalculateEstimatedCurrentEnergy(now),
                             secondsAfterStatus(pool.TryCalculateNextTickDateTime(now)),
                             secondsAfterStatus(pool.TryCalculateFullTime(now))),
                  row.unitsNextAndFull)
            << &row - cases;
    }
}

}  // namespace Tallow
