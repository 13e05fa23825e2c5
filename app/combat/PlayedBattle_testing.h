#pragma once

#include <functional>

#include "app/Player_testing.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/session/CombatSceneState.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "engine/pointer/Hand.h"
#include "sim/core/messaging/MessageFactory.h"

namespace Tallow {

// Battles in the real program, played by touches on the lawn and the seed packets.
class PlayedBattleTest : public PlayerTest {
  protected:
    static constexpr int32_t kShooter = 2, kWall = 3, kWalker = 201;
    using Change = std::function<void(StartCombatConfig&)>;

    // Asks for the battle from the hub; `change` has its say before that is loaded.
    void Request(int32_t battleId, const Change& change = nullptr);
    void WaitUntilEntered();
    void WaitUntilRunning();
    // A lawn without waves, on which nothing ends by itself: a shooter and a wall, and sun for all of them.
    void EnterPractice(const Change& change = nullptr);
    void RequestPractice(const Change& change = nullptr);
    void ReturnToHub();

    static bool IsInBattle();
    static CombatSceneState& Scene();
    static CombatSceneStateContext& Context() { return Scene().Context(); }
    static std::string Phase() { return std::string(Scene().ActiveLeafName()); }
    static std::string InputMode();
    static Sim::ITallowSimContext& Simulation() {
        return Scene().CoreSim().ContextOnlyForCheatingAndAutomation();
    }
    static int32_t PlantOn(GridCell cell);  // its unit id, or -1
    void WaitForPhase(std::string_view phase, double seconds = Player::kPatience);

    static Engine::Vector2 PointOf(Engine::Vector3 world);
    static Engine::Vector2 PointOf(GridCell cell);
    static Engine::Vector2 PointOfPacket(int32_t loadoutIndex);
    void TapCell(GridCell cell) { player.Hand().Tap(PointOf(cell)); }
    void TapPacket(int32_t loadoutIndex) { player.Hand().Tap(PointOfPacket(loadoutIndex)); }
    void Drag(Engine::Vector2 from, GridCell to) { player.Hand().Drag(from, PointOf(to) - from); }
    // Gathers sun and plants where zombies come, until the battle is over or the house is reached.
    void PlayToTheEnd();

    // As a button of the HUD would.
    static void Press(const GameEvent<>& event) { Player::Get<GameEventManager>().Broadcast(event); }
    static void Press(const GameEvent<Engine::Vector3>& event) {
        Player::Get<GameEventManager>().Broadcast(event, {});
    }
    template <class Input, class... Values>
    static void Cheat(const Values&... values) {
        Simulation().Send(Sim::MessageFactory::Create<Input>(values...));
    }
    void SpawnZombie(int32_t unitId, GridCell cell);

  private:
    bool GatherSun();
    void Plant();

    BattleElementaryDefinition _practice;
    int _plantings = 0;
};

}  // namespace Tallow
