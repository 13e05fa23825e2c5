#pragma once

#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/EnumModel.h"

namespace Tallow {

class IUIActionRegistry;

// What the player tapped on a unit's screen.
enum class UnitDetailsEvent : int32_t { None, UnitTapped, PlantFoodTapped, TacobilityTapped };
ENUM_NAMES(UnitDetailsEvent, None, UnitTapped, PlantFoodTapped, TacobilityTapped)

// An action of a unit's screen, with integer parameters: for example, to play an animation. Written in assets
// as ["PerformTransform", [1]].
struct UnitAction {
    std::string ActionName;
    std::vector<int32_t> Params;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_actionName", &T::ActionName)("_actionParams", &T::Params);
    }

    void Trigger(IUIActionRegistry& registry) const;
};

// Defines which actions are triggered by each kind of tap on a unit's screen. It is a component of the
// screen, or of a unit that needs other actions than the screen has.
class UnitDetailsEventConfig final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_unitDetailsEvents", &T::_unitDetailsEvents);
    }

    std::span<const UnitAction> GetAnimationActions(UnitDetailsEvent event) const;

  private:
    struct UnitDetailsEventMap {
        UnitDetailsEvent Event = UnitDetailsEvent::None;
        std::vector<UnitAction> UnitActions;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("_event", &T::Event)("_unitActions", &T::UnitActions);
        }
    };

    std::vector<UnitDetailsEventMap> _unitDetailsEvents;
};

// At each tap, triggers the actions that the UnitDetailsEventConfig has for this kind of tap.
class UnitDetailsEventBinder final : public UIBinderBase<EnumModel<UnitDetailsEvent>> {
    INJECTABLE();

  public:
    void SetConfig(UnitDetailsEventConfig* config) { _config = config; }

  private:
    void Refresh() override;

    IUIActionRegistry* _actionRegistry = nullptr;
    Engine::Ref<UnitDetailsEventConfig> _config;
};

}  // namespace Tallow
