#pragma once

#include <string>
#include <vector>

#include "client/foundation/events/Event.h"
#include "client/foundation/injection/Module.h"

namespace TallowSimCoreLib::Game {
struct GridCell;
}
namespace Tracking {
class BeaconEvent;
}

// The interfaces through which a test harness would drive and watch the game. No program has such a harness,
// so all programs bind the null implementations.
namespace Tallow {

// Lets a test harness play a battle.
class IAutomationCombat {
  public:
    using GridCell = TallowSimCoreLib::Game::GridCell;

    virtual bool IsCombatEnabled() const = 0;
    virtual bool CanPlacePlant(const GridCell& gridCell) const = 0;
    virtual bool PromotePlant(const GridCell& gridCell) = 0;
    virtual bool MovePlant(const GridCell& gridCellSource, const GridCell& gridCellTarget) = 0;
    virtual void TransitionOutTacoTime() = 0;
    virtual void Enable() = 0;
    virtual void Cleanup() = 0;
    virtual bool IsSimScriptActive() const = 0;
    virtual void AttachSimInterface() = 0;
};

class NullAutomationCombatController : public IAutomationCombat {
  public:
    bool IsCombatEnabled() const override { return false; }
    bool CanPlacePlant(const GridCell&) const override { return false; }
    bool PromotePlant(const GridCell&) override { return false; }
    bool MovePlant(const GridCell&, const GridCell&) override { return false; }
    void TransitionOutTacoTime() override {}
    void Enable() override {}
    void Cleanup() override {}
    bool IsSimScriptActive() const override { return false; }
    void AttachSimInterface() override {}
};

// These classes are empty because there is no harness. In a harness, TestDriver would run the tests, and
// TelemetryCollector would store telemetry events.
class TestDriver {};
namespace Automation {
class TelemetryCollector {};
}  // namespace Automation

// Lets a test harness measure the frame rate, and receive telemetry events and failed downloads.
class IAutomationSystem {
  public:
    virtual double Fps() const = 0;
    virtual std::string AverageFpsString() const = 0;
    virtual void UpdateFpsData() = 0;
    virtual void ResetFpsData() = 0;
    virtual IAutomationCombat* AutomationCombat() const = 0;  // null without a test harness
    virtual void SetAutomationCombat(IAutomationCombat* combat) = 0;
    virtual Tallow::TestDriver* TestDriver() const = 0;  // null without a test harness
    virtual void LogBeaconEvent(const std::string& sessionId, const Tracking::BeaconEvent& payload) = 0;
    virtual void LogFailedAssetDownload(const std::string& assetName,
                                        const std::string& exceptionMessage) = 0;

    Larkhill::Event<> CombatToggleEvent;
    bool TelemetryCollectionEnabled = false;  // LogBeaconEvent is called only if true
};

class NullAutomationSystem : public Larkhill::Object, public IAutomationSystem {
  public:
    double Fps() const override { return 0; }
    std::string AverageFpsString() const override { return {}; }
    void UpdateFpsData() override {}
    void ResetFpsData() override {}
    IAutomationCombat* AutomationCombat() const override { return nullptr; }
    void SetAutomationCombat(IAutomationCombat*) override {}
    Tallow::TestDriver* TestDriver() const override { return nullptr; }
    void LogBeaconEvent(const std::string&, const Tracking::BeaconEvent&) override {}
    void LogFailedAssetDownload(const std::string&, const std::string&) override {}
};

class AutomationModule final : public Larkhill::Module {
    void Configure() override { BindInterfaceFromTo<IAutomationSystem, NullAutomationSystem>(); }
};

enum class TimingCategory : int32_t {
    Boot,
    Initialization,
    Audio,
    Network,
    Assets,
    GameState,
    Loom,
    Combat,
    Event,
    Automation
};
enum class StepContext : int32_t { Enter, Exit, Info };
struct TimingDatapoint {};

// Without a harness, timings are not stored.
namespace TimeRecorder {
inline void RecordTiming(std::string_view, std::string_view, TimingCategory, StepContext) {}
inline std::vector<TimingDatapoint> GetTimingData() { return {}; }
}  // namespace TimeRecorder

}  // namespace Tallow
