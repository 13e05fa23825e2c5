#include "client/telemetry/performance/PerformanceMonitor.h"

#include <gtest/gtest.h>

namespace Brindle {

TEST(PerformanceMonitor, GivesEachBufferTheSameWeight) {
    PerformanceMonitor monitor("fps", MetricType::Fps, 100);
    for (auto [count, value] : {std::pair{100, 30}, {100, 60}, {50, 15}})
        for (int i = 0; i < count; ++i)
            monitor.AddNewValue(value);
    monitor.FinalizePerformanceStats();
    monitor.AddNewValue(1000);
    monitor.FinalizePerformanceStats();
    EXPECT_EQ(monitor.Stats().FinalAverage, 35);
    EXPECT_EQ(monitor.Stats().FinalStandardDeviation, 0);
    EXPECT_EQ(monitor.Stats().HighestValue, 60);
    EXPECT_EQ(monitor.Stats().LowestValue, 15);
}

TEST(FpsMetricCollector, IgnoresAFrameOfZeroLength) {
    FpsMetricCollector collector;
    collector.Update(1, 0);
    collector.Update(2, 0.25f);
    EXPECT_EQ(collector.GetCurrentValue(), 8);
}

}  // namespace Brindle
