#pragma once

#include <gtest/gtest.h>
#include <memory>
#include <string>
#include <vector>
#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/battle/SimState.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/runtime/AllComponents.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Game {

// The parts of an ability with one timeline, as text. By default, the ability attacks the nearest enemy at
// once, and again every second.
struct AbilityText {
    std::string Trigger = "Trigger: ON_ACTION";
    std::string Targeting =
        "Targeting: TARGET_TYPE_ENEMIES  MaxTargets: 1  TargetingStrategy { AllUnits {} }";
    std::string ActionType = "Instant {}";
    std::string Actions = "Actions { Effects { Effect { Attack {} } } }";
    int32_t IntervalInMs = 1000;
    std::string More = "";  // further fields of the ability's definition

    std::string ToString() const;
};

// A battle with the systems of the real game, on an empty board. The battle is never won. Tests define units
// and abilities as text. The first call of Spawn, Run or Start starts the battle, so change `init` before
// that. Destroyed entities stay readable, so check IsAlive.
class BattleTest : public testing::Test {
  public:
    // Returns the definition of an ability's action as protobuf text. Takes the definitions of its effects,
    // such as "Heal { HealAmount { Base: 5 } }".
    static std::string Do(const std::vector<std::string>& effects, const std::string& constraints = "");
    // Parses protobuf text, and adds its fields to the message.
    static void Parse(const std::string& text, google::protobuf::Message& message);
    static void SetUpEmptyBoard(GameInitMessage& init);

  protected:
    static constexpr const char* kOnce = "Trigger: ON_ACTION  HasCharges: true  NumCharges { Base: 1 }";
    static constexpr const char* kSelf = "Targeting: TARGET_TYPE_SELF";
    // Text for a unit that walks 100 world units per tick.
    static constexpr const char* kWalks = " MovementType { Linear { ScalableSpeedInCGpS { Base: 30 } } } ";

    BattleTest() { SetUpEmptyBoard(init); }

    // The Define functions return the id of what they have defined. Units, abilities and patterns are each
    // numbered from 1. A unit has 100 health, 10 damage and a hitbox of 80 centigrids unless the text says
    // otherwise.
    UnitId DefinePlant(const std::string& text = "");
    UnitId DefineZombie(const std::string& text = "");
    UnitId DefineUnit(const std::string& text);
    int32_t DefineAbility(const std::string& text);
    // Defines a square target pattern with this range (TargetPatternDatabase::GetTargetPatternForRange).
    int32_t DefinePattern(int32_t rangeInCentigrids);

    GameEntity& Spawn(UnitId id, GridCell cell);
    GameEntity& AddPlant(GridCell cell, const std::string& text = "") {
        return Spawn(DefinePlant(text), cell);
    }
    GameEntity& AddZombie(GridCell cell, const std::string& text = "") {
        return Spawn(DefineZombie(text), cell);
    }
    // Defines the ability, gives it to the unit, and returns the id of the ability. `entry` is text with
    // further fields of the AbilityEntry, such as Weight: 3.
    int32_t Give(GameEntity& unit, const AbilityText& ability, const std::string& entry = "");

    // Applies the effects at once, as if an ability of the source had them. Consequences, such as deaths,
    // follow in the next tick.
    void Apply(const GameEntity& source, const GameEntity& target, const std::vector<std::string>& effects);

    void Start();
    void Run(int32_t ticks = 1);

    // Returns a list that receives all events of this kind from now on.
    template <class Event>
    const std::vector<Event>& Record() {
        auto recorder = std::make_shared<EventRecorder<Event>>(context.Output);
        _recorders.push_back(recorder);
        return recorder->Events;
    }

    static Position PositionOf(const GameEntity& entity);
    static int32_t HealthOf(const GameEntity& unit);

  private:
    const std::shared_ptr<GameInitMessage> _init = std::make_shared<GameInitMessage>();

  protected:
    GameInitMessage& init = *_init;
    GameContext context;

  private:
    SimState _state{context};
    bool _hasStarted = false;
    std::vector<std::shared_ptr<void>> _recorders;
};

}  // namespace TallowSimCoreLib::Game
