#include "client/combat/hud/stats/BattleGenErrorReporter.h"

#include <google/protobuf/stubs/strutil.h>

#include <algorithm>

#include "client/foundation/util/EnumUtil.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/telemetry/beacon/BeaconEvents.h"
#include "client/telemetry/beacon/IKestrelTracking.h"
#include "sim/battlegen/BattleGenErrorReportingService.h"

namespace Tallow {

INJECT_FIELDS(BattleGenErrorReporter, Larkhill::Object, _namedValues, _tracking)

bool BattleGenErrorReporter::ShouldPublishReport(const BattleGenerationReport& report) const {
    return _namedValues->IsEnabled(NamedThrottles::BattleGenPublishReportEnabled) &&
           TallowBattleGen::Report::BattleGenErrorReportingService::ShouldPublishReport(
               report,
               {_namedValues->IntValue(NamedInts::BattleGenPublishReportThresholdErrorCount),
                _namedValues->FloatValue(NamedFloats::BattleGenPublishReportThresholdGenerationTime)});
}

void BattleGenErrorReporter::TryPublishReport(const BattleGenerationReport& report) {
    if (!ShouldPublishReport(report)) return;
    Tracking::Texts codes;
    for (const BattleGenerationError& error : report.Errors()) {
        std::string code = Larkhill::EnumUtil::ToString(error.Code());
        if (std::ranges::count(codes, code) == 0) codes.push_back(std::move(code));
    }
    std::string encoded;
    google::protobuf::Base64Escape(report.SerializeAsString(), &encoded);

    Tracking::BeaconCustomErrorEvent event;
    event.addParameterAsFloat("battle_gen_total_time",
                              static_cast<float>(report.Metrics().TotalGenerationTime()));
    event.addParameterAsUInt("battle_gen_error_count", report.Errors().size(), true);
    event.addParameterAsStringArray("battle_gen_errors", codes, true);
    event.addParameterAsString("battle_gen_error_report", encoded);
    _tracking->LogEvent(event);
}

}  // namespace Tallow
