#pragma once

#include "app/Player.h"
#include "client/combat/session/CombatSceneState.h"
#include "engine/pointer/Hand.h"

namespace Tallow {

// Plays battles for a Player: finds cells and seed packets on the screen, and can win the first levels.
class LawnHand {
  public:
    static constexpr int32_t kShooter = 2;

    explicit LawnHand(Player& player) : _player(player) {}

    static bool IsInBattle();
    static CombatSceneState& Scene();
    static CombatSceneStateContext& Context() { return Scene().Context(); }
    static std::string Phase() { return std::string(Scene().ActiveLeafName()); }
    static bool IsDecided() { return Phase() == "GameOver" || Phase() == "PausedForLossAversion"; }
    static int32_t PlantOn(GridCell cell);  // returns the plant's unit id, or -1

    static Engine::Vector2 PointOf(Engine::Vector3 world);
    static Engine::Vector2 PointOf(GridCell cell);
    static Engine::Vector2 PointOfPacket(int32_t loadoutIndex);
    void TapCell(GridCell cell) { _player.Hand().Tap(PointOf(cell)); }
    void TapPacket(int32_t loadoutIndex) { _player.Hand().Tap(PointOfPacket(loadoutIndex)); }
    void Drag(Engine::Vector2 from, GridCell to) { _player.Hand().Drag(from, PointOf(to) - from); }

    // Collects sun, and puts plants where zombies come, until the time is up or the battle is decided.
    void Play(double seconds);
    void PlayToTheEnd();  // throws after 15 minutes
    void QuitBattle();    // uses the pause menu, and confirms that the player wants to leave

  private:
    bool GatherSun();
    void Plant();

    Player& _player;
    int _plantings = 0;
};

}  // namespace Tallow
