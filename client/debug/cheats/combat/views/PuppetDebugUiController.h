#pragma once

#include <bitset>
#include <map>

#include "client/debug/cheats/combat/views/PuppetDebugViews.h"
#include "client/foundation/injection/Object.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/messaging/UnitEvents.h"

namespace Tallow {

class CombatSceneState;
class CombatSceneStateContext;
class UnitPuppet;

enum class PuppetOverlay { Level, Score, Health, HealthBar, Armor, Name, Hitbox, Speed, Count };

// Shows overlays over all units. In each frame, it moves the overlays after the units have moved.
class PuppetDebugUiController final : public Larkhill::Object, public Sim::Subscriber {
  public:
    // The objects that are shown over one unit, and the unit's values that these objects show.
    struct Views {
        Ref<PuppetDebugUiView> Labels;
        UnitPuppetHitboxDebugView Hitbox;
        Sim::Position HitboxSize;
        int32_t BaseSpeed = 0;  // of the unit along its lane, per tick
    };

    explicit PuppetDebugUiController(CombatSceneState& scene);

    void Toggle(PuppetOverlay overlay);
    void RemoveAllViews();

  private:
    void OnUnitSpawned(const Sim::UnitSpawnedEventArgs& event) { Add(event.UnitState); }
    void OnUnitInitialized(const Sim::UnitInitializedEventArgs& event) { Add(event.UnitState); }
    void OnHitboxChanged(const Sim::HitboxChangedEventArgs& event);
    void Add(const UnitState& state);
    Views& ViewsOf(InstanceId id, UnitId unitId);
    UnitPuppet* FindLiving(InstanceId id) const;
    void Refresh();
    void Show(UnitPuppet& unit);
    void Remove(Views& views);

    CombatSceneStateContext& _context;
    std::bitset<static_cast<size_t>(PuppetOverlay::Count)> _active;
    std::map<int32_t, Views> _views;  // by the instance ids of their units
    Ref<SceneObject> _container;
};

// While this controller is active, it shows the damage of each hit as a number at the unit.
class DamageNumberController final : public Sim::Subscriber {
  public:
    explicit DamageNumberController(CombatSceneState& scene);

    void ToggleDamageNumbers() { _isActive = !_isActive; }

  private:
    void ShowDamageNumber(const Sim::UnitDamagedEventArgs& event);

    CombatSceneStateContext& _context;
    bool _isActive = false;
};

}  // namespace Tallow
