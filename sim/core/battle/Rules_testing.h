#pragma once

#include <gmock/gmock.h>

#include <vector>

#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "sim/core/battle/Battle_testing.h"
#include "sim/core/battle/Inputs_testing.h"
#include "sim/core/economy/GameResourcesModel.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/runtime/UnitId.h"
#include "sim/core/saves/StateHash.h"

namespace TallowSimCoreLib::Game {

// Adds helpers for tests of the battle's rules: settings as text, the player's inputs, the resource banks,
// and the ticks in which events were raised.
class RulesTest : public BattleTest {
  protected:
    // These functions add settings to the battle, or units to its waves. Call them before the battle starts.
    void SetDefinition(const std::string& text) { Parse(text, *init.MutableGameDefinition()); }
    void SetParameters(const std::string& text) { SetDefinition("GlobalParameters { " + text + " }"); }
    void SetState(const std::string& text) { Parse(text, *init.MutableGameState()); }
    void AddWave(UnitId id, int32_t lane, const std::string& spawn = "") {
        SetDefinition(
            "GeneratedStageData { Waves { StandardWave { SpawnGroups { SpawnData { UnitLevel: 1  UnitId: " +
            std::to_string(id) + " SpawnLaneData { Specific { LaneIndex: " + std::to_string(lane) + " } } " +
            spawn + " } } } } }");
    }

    // Returns text for the definition of a unit that has this ability.
    std::string Has(const AbilityText& ability, const std::string& type = "DEFAULT_ABILITY_TYPE") {
        return " Behaviors { Abilities { Id: " + std::to_string(DefineAbility(ability.ToString())) +
               " Type: " + type + " } } ";
    }

    // Sends an input whose fields have these values. Returns the names of the events that the input raises,
    // or the reason why the battle refuses it.
    template <class Input, class... Values>
    std::string Send(const Values&... values) {
        Start();
        return InputSender(context).Send<Input>(values...);
    }

    template <class Input, class... Values>
    void ExpectRefusal(const std::string& reason, const Values&... values) {
        Start();
        const uint64_t before = HashState(context);
        EXPECT_EQ(Send<Input>(values...), reason);
        EXPECT_EQ(HashState(context), before) << reason;
    }

    // Returns a list that receives the tick of each event of this kind from now on.
    template <class Event>
    const std::vector<int32_t>& TicksOf() {
        auto stamps = std::make_shared<TickStamps<Event>>(context);
        _stamps.push_back(stamps);
        return stamps->Ticks;
    }

    int32_t Bank(ResourceType type) { return GameResourcesModel::GetResourceValue(context, type); }
    GameEntity& Find(InstanceId id) { return *context.SimObjects.FindSimObject(id); }
    static GridCell CellOf(const GameEntity& unit) { return BoardUtil::GetCellAt(PositionOf(unit)); }

  private:
    template <class Event>
    struct TickStamps : Subscriber {
        explicit TickStamps(GameContext& context) : Context(context) {
            context.Output.Subscribe<&TickStamps::OnEvent>(*this);
        }
        void OnEvent(const Event&) { Ticks.push_back(Context.CurrentTick()); }

        GameContext& Context;
        std::vector<int32_t> Ticks;
    };

    std::vector<std::shared_ptr<void>> _stamps;
};

}  // namespace TallowSimCoreLib::Game
