#pragma once

#include "combat/schemas/shared/BattleGeneration.proto.h"

// Decides whether the report of a battle's generation is worth publishing.
namespace TallowBattleGen::Report::BattleGenErrorReportingService {

// A report is published if it exceeds at least one threshold.
struct Thresholds {
    int32_t ErrorCount = 0;
    float GenerationTime = 1;
};

inline bool ShouldPublishReport(const BattleGenerationReport& report, const Thresholds& thresholds = {}) {
    return report.Errors().size() > thresholds.ErrorCount ||
           (report.HasMetrics() && report.Metrics().TotalGenerationTime() > thresholds.GenerationTime);
}

}  // namespace TallowBattleGen::Report::BattleGenErrorReportingService
