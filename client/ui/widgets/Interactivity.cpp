#include "client/ui/widgets/Interactivity.h"

#include "client/ui/binders/AdvancedBinderCondition.h"
#include "engine/controls/Selectable.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

void InteractivitySettingBinderUtils::SetInteractivity(Engine::Selectable* selectable,
                                                       const IIteractivitySettingBinder* binder1,
                                                       const IIteractivitySettingBinder* binder2) {
    if (selectable)
        selectable->SetInteractable((!binder1 || binder1->WantsTargetInteractive()) &&
                                    (!binder2 || binder2->WantsTargetInteractive()));
}

AUTHORED(InteractivityBinder);

void InteractivityBinder::Refresh() {
    _wantsTargetInteractive = DataContext()->AsBool() != Inverse;
    InteractivitySettingBinderUtils::SetInteractivity(
        Object().Get<Engine::Selectable>(), this,
        dynamic_cast<IIteractivitySettingBinder*>(_conflictingBinder.Get()));
}

// Makes the control on the same object interactable while the model's value meets the condition.
class AdvancedInteractivityBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_condition", &T::_condition)("_inverse", &T::_inverse);
    }

  private:
    void Refresh() override {
        if (auto* selectable = Object().Get<Engine::Selectable>())
            selectable->SetInteractable(_condition.IsTrue(*DataContext()) != _inverse);
    }

    AdvancedBinderCondition _condition;
    bool _inverse = false;
};
AUTHORED(AdvancedInteractivityBinder);

}  // namespace Tallow
