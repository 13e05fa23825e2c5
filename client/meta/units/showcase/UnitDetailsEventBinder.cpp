#include "client/meta/units/showcase/UnitDetailsEventBinder.h"

#include "client/foundation/injection/Injector.h"
#include "client/ui/core/UIActionRegistry.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

void UnitAction::Trigger(IUIActionRegistry& registry) const {
    if (!ActionName.empty())
        registry.TriggerAction(ActionName, std::vector<ActionParam>(Params.begin(), Params.end()));
}

AUTHORED(UnitDetailsEventConfig);

std::span<const UnitAction> UnitDetailsEventConfig::GetAnimationActions(UnitDetailsEvent event) const {
    for (const UnitDetailsEventMap& entry : _unitDetailsEvents)
        if (entry.Event == event) return entry.UnitActions;
    return {};
}

AUTHORED(UnitDetailsEventBinder);
INJECT_FIELDS(UnitDetailsEventBinder, SmartBinderBase, _actionRegistry)

void UnitDetailsEventBinder::Refresh() {
    if (!_config) return;
    for (const UnitAction& action : _config->GetAnimationActions(DataContext()->Get()))
        action.Trigger(*_actionRegistry);
}

// Each time this component is enabled, triggers the UnitAction that its template contains.
class EnableUnitAction final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_action", &T::_action);
    }

    void OnEnabled() override {
        if (auto* registry = Larkhill::FindService<IUIActionRegistry>()) _action.Trigger(*registry);
    }

  private:
    UnitAction _action;
};
AUTHORED(EnableUnitAction);

}  // namespace Tallow
