#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/ui/animation/ProgrammaticAnimation.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/widgets/ActionSources.h"
#include "engine/controls/Button.h"
#include "engine/fields/NamedClass.h"

// The HUD's root, and its binders that have one small thing to do.
namespace Tallow {

// Makes the HUD's controls from their templates, back to front.
class CombatHud final : public Engine::Component {
  public:
    struct HudControl {
        Engine::Ref<Engine::SceneObject> Template;
        bool startActive = true;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("template", &T::Template)("startActive", &T::startActive);
        }
    };

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("controls", &T::controls)("hudRoot", &T::hudRoot);
    }

    void OnCreated() override {
        for (const HudControl& control : controls)
            Engine::Instantiate(*control.Template, hudRoot, false)->SetActive(control.startActive);
    }

  private:
    std::vector<HudControl> controls;
    Engine::Ref<Engine::SceneObject> hudRoot;
};
AUTHORED(CombatHud);

// Shows each of its objects from a number on.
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

// Lets an animation keep pace with the battle.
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

// The button of its object asks for the details of the plant whose unit id is its key.
class CombatInfoButtonBinder final : public ButtonBinderBase<IntModel> {
    INJECTABLE(SmartBinderBase, _gameEvents);

    void OnButtonClick() override {
        if (IsBound()) _gameEvents->Broadcast(GameEvents::Combat::PlantDetailsTapped, DataContext()->AsInt());
    }

    GameEventManager* _gameEvents = nullptr;
};
AUTHORED(CombatInfoButtonBinder);

}  // namespace Tallow
