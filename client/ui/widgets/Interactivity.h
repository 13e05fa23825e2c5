#pragma once

#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Engine {
class Selectable;
}

namespace Tallow {

// A binder that decides whether a control is interactable. Two such binders may share one control.
class IIteractivitySettingBinder {
  public:
    virtual ~IIteractivitySettingBinder() = default;
    virtual bool WantsTargetInteractive() const = 0;
};

namespace InteractivitySettingBinderUtils {
// Makes the control interactable only if both binders want that. A null binder is ignored.
void SetInteractivity(Engine::Selectable* selectable, const IIteractivitySettingBinder* binder1,
                      const IIteractivitySettingBinder* binder2);
}  // namespace InteractivitySettingBinderUtils

// Makes the control on its object interactable while its value is true.
class InteractivityBinder final : public UIBinderBase<PrimitiveModel>, public IIteractivitySettingBinder {
  public:
    bool Inverse = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("Inverse", &T::Inverse)("_conflictingBinder", &T::_conflictingBinder);
    }

    bool WantsTargetInteractive() const override { return _wantsTargetInteractive; }
    void RegisterConflictingBinder(Engine::Component* binder) { _conflictingBinder = binder; }

  private:
    void Refresh() override;

    // The other IIteractivitySettingBinder of the same control, or null.
    Engine::Ref<Engine::Component> _conflictingBinder;
    bool _wantsTargetInteractive = false;
};

}  // namespace Tallow
