#include "client/telemetry/battle/BattleSummaryOutputs.h"

#include <fmt/core.h>
#include <google/protobuf/util/json_util.h>

#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/start/CombatStarter.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/StringUtils.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/util/Uri.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/persistence/files/IFileSystem.h"
#include "client/telemetry/analytics/BackendAnalyticsWrapper.h"
#include "combat/schemas/shared/BattleSummary.proto.h"
#include "engine/platform/DataPath.h"
#include "sdk/backend/analytics/Storage.h"

namespace GroveNova::Telemetry {

using namespace Tallow;

INJECT_FIELDS(BattleTelemetryBackendDispatcher, Larkhill::Object, _combatModel, _battles, _collector,
              _analytics)

void BattleTelemetryBackendDispatcher::Initialize(Larkhill::Callback<> onInitialized) {
    using Self = BattleTelemetryBackendDispatcher;
    Larkhill::Subscribe<&Self::HandleBattleStarted>(_combatModel->OnBattleStarted, this);
    Larkhill::Subscribe<&Self::HandleBattleSummaryReady>(_collector->OnBattleSummaryReady, this);
    onInitialized();
}

void BattleTelemetryBackendDispatcher::HandleBattleStarted(const BattleEventArgs& battle) {
    _analytics->LogEvent("battle_start", {{"battle_id", battle.BattleId},
                                          {"battle_name", _battles->GetBattleName(battle.BattleId)}});
}

void BattleTelemetryBackendDispatcher::HandleBattleSummaryReady(const grovenova::BattleSummary& summary,
                                                                const RatingUpdate& rating) {
    const int64_t ratingBefore = summary.StartState().StartingPlayerAbilityRating();
    const int64_t ratingAfter = summary.EndState().EndingPlayerAbilityRating();
    AnalyticsParameters parameters = {
        {"battle_id", summary.BattleId()},
        {"battle_name", summary.BattleName()},
        {"resolution", summary.EndState().Won() ? "win" : "lost"},
        {"sun_remaining", summary.EndState().SunBalance()},
        {"ability_rating_before", ratingBefore},
        {"ability_rating", ratingAfter},
        {"ability_rating_delta", ratingAfter - ratingBefore},
        {"k_value", rating.KValue},
        {"board_strength", rating.BoardStrength},
        {"board_strength_expected", rating.ExpectedBoardStrength},
        {"attempts", rating.NumberOfAttempts},
        {"attempts_expected", rating.ExpectedNumberOfAttempts},
    };
    for (const auto* boosts :
         {&summary.StartState().PreBattleBoostsUsed(), &summary.EndState().InGameBoostsUsed()})
        for (const grovenova::BoostQuantity& boost : *boosts)
            parameters.push_back({"boost_used_count_" + boost.Alias(), boost.Quantity()});
    parameters.push_back(
        {"loss_aversion_used", summary.SimulationSummary().LossAversionSummary().Used() ? 1 : 0});
    parameters.push_back({"duration_seconds", summary.SimulationSummary().DurationInMs() / 1000});
    _analytics->LogEvent("battle_end", std::move(parameters));
}

INJECT_FIELDS(BattleTelemetryPersister, Larkhill::Object, _collector, _identity, _time, _namedValues,
              _fileSystem, _analytics)

void BattleTelemetryPersister::Initialize(Larkhill::Callback<> onInitialized) {
    Larkhill::Subscribe<&BattleTelemetryPersister::OnBattleSummaryReady>(_collector->OnBattleSummaryReady,
                                                                         this);
    onInitialized();
}

void BattleTelemetryPersister::OnBattleSummaryReady(const grovenova::BattleSummary& summary,
                                                    const RatingUpdate&) {
    const bool isKept = _namedValues->IsEnabled(NamedThrottles::PersistBattleSummariesLocally);
    const bool isUploaded = _namedValues->IsEnabled(NamedThrottles::SendBattleSummariesToBackend);
    if (!isKept && !isUploaded) return;

    google::protobuf::util::JsonPrintOptions options;
    options.always_print_primitive_fields = true;
    options.preserve_proto_field_names = true;
    std::string json;
    if (const auto status = google::protobuf::util::MessageToJsonString(summary, &json, options);
        !status.ok())
        return LogFailure("convert battle summary to json", status.ToString());

    const int64_t fileTime = (_time->UtcNow() - DateTime::Of({1601, 1, 1})).Ticks;
    const std::string fileName =
        fmt::format("{}-{}.json", Uri::Escape(_identity->CurrentPersonaId()), fileTime);
    const std::string& environment = summary.MetaData().Environment();
    if (isKept) SaveToFileSystem(fileName, json);
    if (isUploaded)
        SendToBackend(fileName, json,
                      StringExtensions::IsNullOrWhiteSpace(environment) ? "development" : environment);
}

void BattleTelemetryPersister::SaveToFileSystem(const std::string& fileName, const std::string& json) try {
    const std::string folder = Engine::DataPath::Get() / "battle_summaries";
    const std::string path = folder + "/" + fileName;
    _fileSystem->CreateDirectory(folder);
    Backend::MakeRoomForFile(folder);
    if (_fileSystem->FileExists(path)) _fileSystem->SetIsReadOnly(path, false);
    _fileSystem->WriteAllTextToFile(path, json);
} catch (const std::exception& exception) {
    LogFailure("write battle summary to file", DescribeException(exception));
}

void BattleTelemetryPersister::SendToBackend(const std::string& fileName, const std::string& json,
                                             const std::string& environment) try {
    if (!BackendStorageInitializer::IsBackendStorageEnabled() || !_analytics->IsAllowedToSendEvent()) return;
    const DateTime::Parts today = _time->UtcNow().ToParts();
    const std::string address = fmt::format("{}battle_summaries/{}/{:04}/{:02}/{:02}/{}",
                                            _namedValues->StringValue(NamedStrings::BackendBaseStoragePath),
                                            environment, today.Year, today.Month, today.Day, fileName);
    // A failed upload is not repeated.
    Backend::Storage(BackendStorageInitializer::Folder()).Upload(address, json);
} catch (const std::exception& exception) {
    LogFailure("send battle summary to backend", DescribeException(exception));
}

void BattleTelemetryPersister::LogFailure(const std::string& what, const std::string& why) const {
    TallowLog::Error(LogCategory::Telemetry, "Unable to " + what + ":\n" + why, this);
}

}  // namespace GroveNova::Telemetry
