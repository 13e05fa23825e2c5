#include "client/combat/hud/binders/CombatHud.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/ui/animation/ProgrammaticAnimation.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/widgets/ActionSources.h"
#include "engine/controls/Button.h"
#include "engine/core/Scene.h"
#include "engine/fields/NamedClass.h"

// The HUD's root, and the simplest of its binders.
namespace Tallow {

void CombatHud::OnCreated() {
    for (const HudControl& control : controls)
        Engine::Instantiate(*control.Template, hudRoot, false)->SetActive(control.startActive);
}

void CombatHud::DestroySelf() {
    if (const auto* hud = Engine::Scene::Get<CombatHud>()) Engine::Destroy(hud->Object());
}
AUTHORED(CombatHud);

// Shows each TargetObject while the model's value is at least the object's ValueToMatch.
class PlantFoodMeterIconBinder final : public UIBinderBase<IntModel> {
  public:
    struct VisibilityConfig {
        Engine::Ref<Engine::SceneObject> TargetObject;
        int32_t ValueToMatch = 0;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("TargetObject", &T::TargetObject)("ValueToMatch", &T::ValueToMatch);
        }
    };

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_visibilityConfig", &T::_visibilityConfig);
    }

  private:
    void Refresh() override {
        for (const VisibilityConfig& entry : _visibilityConfig)
            entry.TargetObject->SetActive(DataContext()->AsInt() >= entry.ValueToMatch);
    }

    std::vector<VisibilityConfig> _visibilityConfig;
};
AUTHORED(PlantFoodMeterIconBinder);

// Gives an animation the battle's speed, which is the model's value.
class GameSpeedBinder final : public UIBinderBase<FloatModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_programmaticAnimation", &T::_programmaticAnimation);
    }

  private:
    void PropertyChanged(std::string_view) override {
        _programmaticAnimation->SetAnimationSpeed(DataContext()->AsFloat());
    }

    Engine::Ref<ProgrammaticAnimation> _programmaticAnimation;
};
AUTHORED(GameSpeedBinder);

// A button that asks for the details of a plant. The model's value is the plant's unit id.
class CombatInfoButtonBinder final : public ButtonBinderBase<IntModel> {
    INJECTABLE(SmartBinderBase, _gameEvents);

    void OnButtonClick() override {
        if (IsBound()) _gameEvents->Broadcast(GameEvents::Combat::PlantDetailsTapped, DataContext()->AsInt());
    }

    GameEventManager* _gameEvents = nullptr;
};
AUTHORED(CombatInfoButtonBinder);

}  // namespace Tallow
