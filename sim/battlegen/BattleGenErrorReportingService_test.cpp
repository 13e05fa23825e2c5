/*
 * Checks that ShouldPublishReport compares strictly: a report that just reaches a threshold is not
 * published, and one slightly above it is.
 */
#include "sim/battlegen/BattleGenErrorReportingService.h"

#include <gtest/gtest.h>

namespace TallowBattleGen::Report {
namespace {

using BattleGenErrorReportingService::ShouldPublishReport;

BattleGenerationReport MakeReport(int errors, double time) {
    BattleGenerationReport report;
    for (int i = 0; i < errors; ++i)
        report.MutableErrors()->Add();
    report.MutableMetrics()->SetTotalGenerationTime(time);
    return report;
}

TEST(BattleGenErrorReportingService, PublishesReportsThatExceedAThreshold) {
    EXPECT_FALSE(ShouldPublishReport({}));
    EXPECT_FALSE(ShouldPublishReport(MakeReport(0, 1.0)));
    // Still above 1 if it is rounded to a float, whose next value after 1 is about 1.00000012.
    EXPECT_TRUE(ShouldPublishReport(MakeReport(0, 1.0000001)));
    EXPECT_TRUE(ShouldPublishReport(MakeReport(1, 0)));
    // Three errors only equal the raised limit.
    EXPECT_FALSE(ShouldPublishReport(MakeReport(3, 0), {.ErrorCount = 3}));
    EXPECT_TRUE(ShouldPublishReport(MakeReport(4, 0), {.ErrorCount = 3}));
}

}  // namespace
}  // namespace TallowBattleGen::Report
