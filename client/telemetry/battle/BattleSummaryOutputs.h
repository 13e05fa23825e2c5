#pragma once

#include "client/telemetry/battle/BattleTelemetryCollector.h"

namespace Tallow {
class IBackendAnalyticsWrapper;
class IFileSystem;
class INamedValueService;
class ISystemTimeProvider;
struct BattleEventArgs;
}  // namespace Tallow

// Classes that send or store the summary of a battle.
namespace GroveNova::Telemetry {

// Sends the analytics events "battle_start" and "battle_end".
class BattleTelemetryBackendDispatcher final : public Larkhill::Object, public Tallow::IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void HandleBattleStarted(const Tallow::BattleEventArgs& battle);
    void HandleBattleSummaryReady(const grovenova::BattleSummary& summary, const RatingUpdate& rating);

    Tallow::CombatGuiModel* _combatModel = nullptr;
    const Tallow::BattleDefinitionProvider* _battles = nullptr;
    BattleTelemetryCollector* _collector = nullptr;
    Tallow::IBackendAnalyticsWrapper* _analytics = nullptr;
};

// Writes each summary as JSON into "battle_summaries" in the data folder, which keeps the newest 200. Also
// uploads the summary if the player may be tracked.
class BattleTelemetryPersister final : public Larkhill::Object, public Tallow::IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnBattleSummaryReady(const grovenova::BattleSummary& summary, const RatingUpdate&);
    void SaveToFileSystem(const std::string& fileName, const std::string& json);
    void SendToBackend(const std::string& fileName, const std::string& json, const std::string& environment);
    void LogFailure(const std::string& what, const std::string& why) const;

    BattleTelemetryCollector* _collector = nullptr;
    const Tallow::IIdentityProvider* _identity = nullptr;
    const Tallow::ISystemTimeProvider* _time = nullptr;
    const Tallow::INamedValueService* _namedValues = nullptr;
    Tallow::IFileSystem* _fileSystem = nullptr;
    const Tallow::IBackendAnalyticsWrapper* _analytics = nullptr;
};

}  // namespace GroveNova::Telemetry
