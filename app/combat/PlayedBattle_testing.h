#pragma once

#include <functional>

#include "app/LawnHand.h"
#include "app/Player_testing.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/session/CombatSceneState.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "engine/pointer/Hand.h"
#include "sim/core/messaging/MessageFactory.h"

namespace Tallow {

// Plays battles in the real program, by taps and drags on the lawn and the seed packets.
class PlayedBattleTest : public PlayerTest, protected LawnHand {
  protected:
    PlayedBattleTest() : LawnHand(player) {}

    static constexpr int32_t kWall = 3, kWalker = 201;
    using Change = std::function<void(StartCombatConfig&)>;

    // Enters the battle from the hub. `change` can edit its configuration before the battle is loaded.
    void Request(int32_t battleId, const Change& change = nullptr);
    void WaitUntilEntered();
    void WaitUntilRunning();
    // Enters a battle without waves, which never ends by itself. The team has a shooter and a wall, and
    // enough sun.
    void EnterPractice(const Change& change = nullptr);
    void RequestPractice(const Change& change = nullptr);
    void ReturnToHub();

    static std::string InputMode();
    static Sim::ITallowSimContext& Simulation() {
        return Scene().CoreSim().ContextOnlyForCheatingAndAutomation();
    }
    void WaitForPhase(std::string_view phase, double seconds = Player::kPatience);

    // Raises the event of a HUD button.
    static void Press(const GameEvent<>& event) { Player::Get<GameEventManager>().Broadcast(event); }
    static void Press(const GameEvent<Engine::Vector3>& event) {
        Player::Get<GameEventManager>().Broadcast(event, {});
    }
    template <class Input, class... Values>
    static void Cheat(const Values&... values) {
        Simulation().Send(Sim::MessageFactory::Create<Input>(values...));
    }
    void SpawnZombie(int32_t unitId, GridCell cell);

    BattleElementaryDefinition practice;  // the battle that EnterPractice enters
};

}  // namespace Tallow
