#pragma once

#include <string>

#include "client/combat/presentation/Names.h"
#include "engine/core/Component.h"

namespace Engine {
class Label;
}

namespace Tallow {

class ICombatObjectLifeCycleManager;

// The labels that a developer can show over one unit, for example its health.
struct PuppetDebugUiView final : Engine::Component {
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_offsetFromUnit", &T::OffsetFromUnit)("_levelText", &T::Level)("_baseScoreText", &T::BaseScore);
        f("_healthText", &T::Health)("_armorText", &T::Armor)("_nameText", &T::Name)("_speedText", &T::Speed);
    }

    void Initialize();              // hides all labels
    void MoveTo(Vector3 position);  // adds OffsetFromUnit, rotated like the camera

    Vector3 OffsetFromUnit;
    Ref<Engine::Label> Level, BaseScore, Health, Armor, Name, Speed;
};

// Shows a unit's hitbox as a box in a random colour, and its origin as a ball.
class UnitPuppetHitboxDebugView {
  public:
    static constexpr const char* kBoxId = "prefab.sharedCombatDebug.Cube";
    static constexpr const char* kOriginId = "prefab.sharedCombatDebug.Sphere";

    void Show(ICombatObjectLifeCycleManager& objectManager, Vector3 position, Vector3 size);
    void Hide();
    void Reset(ICombatObjectLifeCycleManager& objectManager);

  private:
    Ref<SceneObject> _hitbox, _unitOrigin;
};

}  // namespace Tallow
