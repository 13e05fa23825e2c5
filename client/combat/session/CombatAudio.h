#pragma once

#include <cstdint>

#include "engine/core/Ref.h"
#include "engine/math/Vector3.h"

enum ImpactType : int;
enum UnitMaterialType : int;
namespace Engine {
class SceneObject;
}

namespace Tallow {

class CombatSceneStateContext;
class GameSoundManager;
class IPuppetAvatarView;
class UnitPuppet;

// Plays the sound of a hit, which depends on what hits and on the material that is hit.
class CombatImpactSoundManager {
  public:
    explicit CombatImpactSoundManager(const CombatSceneStateContext& context) : _context(context) {}
    ~CombatImpactSoundManager();

    void SetMaterialSwitch(Engine::SceneObject& object, UnitMaterialType material) const;
    void PlayImpactEvent(ImpactType type, const IPuppetAvatarView& puppet) const;
    void PlayBoardEdgeImpactEvent(ImpactType type, Engine::Vector3 position);

  private:
    int32_t GetImpactEventId(ImpactType type) const;

    const CombatSceneStateContext& _context;
    Engine::Ref<Engine::SceneObject> _boardEdgeObject;
};

// Tells the sound system how many zombies are on the board.
class CombatUnitAudioTracker {
  public:
    explicit CombatUnitAudioTracker(GameSoundManager& soundManager) : _soundManager(soundManager) {}

    void Reset() { SetCount(0); }
    void AddUnit(const UnitPuppet& unit) { Count(unit, 1); }
    void RemoveUnit(const UnitPuppet& unit) { Count(unit, -1); }

  private:
    void Count(const UnitPuppet& unit, int32_t change);
    void SetCount(int32_t count);

    GameSoundManager& _soundManager;
    int32_t _zombieCount = 0;
};

}  // namespace Tallow
