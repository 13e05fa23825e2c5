#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "client/combat/presentation/avatars/PuppetAvatarContext.h"
#include "client/meta/units/showcase/UnitActionQueuer.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/EnumModel.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// The base of components that play animations on the puppet of their own object. That puppet is part of the
// scene, and needs no battle.
template <class Base>
class OnStandingPuppet : public Base {
  public:
    void OnCreated() override {
        Base::OnCreated();
        _puppet = this->Object().template Get<IUnitPuppetAvatarView>();
        if (_puppet) _puppet->Initialize(PuppetAvatarContext::NullInstance(), false);
    }
    void OnEnabled() override {
        if (_puppet) _puppet->StartAnimator();
        Base::OnEnabled();
    }
    void OnDisabled() override {
        if (_puppet) _puppet->ResetVisuals();
    }

  protected:
    void Play(UnitAnimationType animation) {
        UnitActionQueuer queue;
        queue.QueueSingleAction(animation);
        if (_puppet) queue.PerformQueuedActions(*_puppet);
    }

  private:
    Engine::Ref<IUnitPuppetAvatarView> _puppet;
};

// Plays each animation that its model is set to.
class UnitAnimationBinder final : public OnStandingPuppet<UIBinderBase<EnumModel<UnitAnimationType>>> {
    void PropertyChanged(std::string_view) override { Play(DataContext()->Get()); }
};
AUTHORED(UnitAnimationBinder);

// Plays one animation whenever it is enabled.
class UnitAnimationPlayer final : public OnStandingPuppet<Larkhill::GameComponent> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_animation", &T::_animation);
    }

    void OnEnabled() override {
        OnStandingPuppet::OnEnabled();
        Play(_animation);
    }

  private:
    UnitAnimationType _animation = UnitAnimationType::Idle;
};
AUTHORED(UnitAnimationPlayer);

}  // namespace Tallow
