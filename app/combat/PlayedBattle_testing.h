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

// Battles in the real program, played by touches on the lawn and the seed packets.
class PlayedBattleTest : public PlayerTest, protected LawnHand {
  protected:
    PlayedBattleTest() : LawnHand(player) {}

    static constexpr int32_t kWall = 3, kWalker = 201;
    using Change = std::function<void(StartCombatConfig&)>;

    // Asks for the battle from the hub; `change` has its say before that is loaded.
    void Request(int32_t battleId, const Change& change = nullptr);
    void WaitUntilEntered();
    void WaitUntilRunning();
    // A lawn without waves, on which nothing ends by itself: a shooter and a wall, and sun for all of them.
    void EnterPractice(const Change& change = nullptr);
    void RequestPractice(const Change& change = nullptr);
    void ReturnToHub();

    static std::string InputMode();
    static Sim::ITallowSimContext& Simulation() {
        return Scene().CoreSim().ContextOnlyForCheatingAndAutomation();
    }
    void WaitForPhase(std::string_view phase, double seconds = Player::kPatience);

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
    BattleElementaryDefinition _practice;
};

}  // namespace Tallow
