// Binders that show and hide objects. Put them on a parent of their targets, because a binder on a hidden
// object can't start.

#include "client/foundation/log/TallowLog.h"
#include "client/ui/binders/AdvancedBinderCondition.h"
#include "client/ui/binding/BindingContainer.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Random.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {
namespace {

using SceneObjects = std::vector<Engine::Ref<Engine::SceneObject>>;

// Null entries are skipped but can still be chosen, and then the other objects are all hidden.
void ShowOneOf(const SceneObjects& objects) {
    const int chosen = Engine::Random::Range(0, static_cast<int32_t>(objects.size()));
    for (int index = 0; index < std::ssize(objects); ++index)
        if (objects[index]) objects[index]->SetActive(index == chosen);
}

// The error is only a report: the target's state is still set afterwards. A binder that hides its
// own object is a problem because it can't start while that object is hidden.
void ShowTarget(const SmartBinderBase& binder, Engine::SceneObject& target, bool isShown) {
    if (&target == &binder.Object())
        TallowLog::Error(LogCategory::Ui,
                         "Visibility binder and target are the same object, this is not supported. " +
                             binder.BinderDescription());
    target.SetActive(isShown);
}

}  // namespace

// Shows or hides a single object by the truth of its value.
class VisibilityBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("Target", &T::Target)("Inverse", &T::Inverse);
    }

    void OnCreated() override {
        // Hides the target until the first Refresh, so that it doesn't appear before its value is
        // known. A binder that isn't enabled leaves the target as it was set up.
        if (Target && Enabled()) Target->SetActive(false);
    }

  private:
    void Refresh() override {
        // Comparing with Inverse flips the result: a true value shows the target if Inverse is
        // false and hides it if Inverse is true.
        if (Target) ShowTarget(*this, *Target, DataContext()->AsBool() != Inverse);
    }

    Engine::Ref<Engine::SceneObject> Target;
    bool Inverse = false;
};
AUTHORED(VisibilityBinder);

// Shows its target while the model's number equals one chosen value, or, when inverted, while it
// differs. With _enumValue 2, the value 2 shows the target and 3 hides it, and _inverse swaps the
// two.
class EnumVisibilityBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_target", &T::_target)("_enumValue", &T::_enumValue)("_inverse", &T::_inverse);
    }

    void OnCreated() override {
        // The target stays hidden until a value arrives.
        if (_target) _target->SetActive(false);
    }

  private:
    void Refresh() override {
        // Returns here if there is a target, so the error below is logged only when none is set.
        // It names the data key to help find the binder in question.
        if (_target) return ShowTarget(*this, *_target, (DataContext()->AsInt() == _enumValue) != _inverse);
        TallowLog::Error(LogCategory::Ui,
                         "A VisibilityBinder (" + DataKey.ToString() +
                             ") does not have its target set. The VisibilityBinder should be "
                             "placed on a parent of the target.");
    }

    Engine::Ref<Engine::SceneObject> _target;
    int32_t _enumValue = 0;
    bool _inverse = false;
};
AUTHORED(EnumVisibilityBinder);

// Hides its target without deactivating it: the target is invisible, ignores touches, and its binders are
// unbound.
class CanvasVisibilityBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_target", &T::_target)("_inverse", &T::_inverse);
    }

    // Starts invisible, which also keeps the target's container from binding until the first value
    // allows it.
    void OnCreated() override { SetVisible(false); }

  private:
    void Refresh() override { SetVisible(DataContext()->AsBool() != _inverse); }
    void SetVisible(bool isVisible) {
        // Each of the three components below is optional, and one that is missing is skipped. The
        // target itself stays active throughout.
        if (!_target) return;
        if (auto* group = _target->Get<Engine::CanvasGroup>()) {
            // The bool becomes an opacity of 1 or 0.
            group->Alpha = isVisible;
            group->IsInteractable = isVisible;
            group->BlocksTouches = isVisible;
        }
        if (auto* canvas = _target->Get<Engine::Canvas>()) canvas->CatchesTouches = isVisible;
        // Switches the container on the target itself. Containers below it take its permission
        // into account, so they are affected as well.
        if (auto* container = _target->Get<IBindingContainer>())
            container->GetBindingContainerImplementation().SetBindingEnabled(isVisible);
    }

    Engine::Ref<Engine::SceneObject> _target;
    bool _inverse = false;
};
AUTHORED(CanvasVisibilityBinder);

// Switches a single component on and off and leaves its object active. Nothing is set at creation,
// so the component keeps its initial state until the first Refresh.
class MonobehaviourEnableBinder final : public UIBinderBase<BoolModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_component", &T::_component);
    }

  private:
    void Refresh() override {
        if (_component) _component->SetEnabled(DataContext()->AsBool());
    }

    Engine::Ref<Engine::Component> _component;
};
AUTHORED(MonobehaviourEnableBinder);

// One condition together with the objects that depend on it. AdvancedVisibilityBinder checks each
// group on its own, so several can hold at once.
struct ConditionalVisibilityTargets : InvertibleCondition {
    SceneObjects Targets;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        InvertibleCondition::Fields(f);
        f("Targets", &T::Targets);
    }
};

// Shows each group of targets while its condition holds, and the else-targets while no condition holds.
class AdvancedVisibilityBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_targets", &T::_targets)("_elseTargets", &T::_elseTargets);
    }

    void OnCreated() override {
        // An inactive binder leaves its targets as they were set up.
        if (!IsActive()) return;
        for (const ConditionalVisibilityTargets& group : _targets) {
            // Checked before the group is hidden, because hiding the binder's own object would
            // keep the binder from starting. The return leaves this group and the later ones
            // unchanged, while earlier groups are already hidden.
            if (std::ranges::any_of(group.Targets,
                                    [&](const auto& target) { return target.Get() == &Object(); }))
                return TallowLog::Error(
                    LogCategory::Ui, "Visibility binder is on one of the targets, this is not supported. " +
                                         BinderDescription());
            SetAllActive(group.Targets, false);
        }
    }

  private:
    void Refresh() override {
        bool none = true;
        // Groups are applied in order, so for an object in two groups the later one decides. If
        // the first holds and the second doesn't, the object ends up hidden.
        for (ConditionalVisibilityTargets& group : _targets) {
            const bool holds = group.Holds(*this);
            SetAllActive(group.Targets, holds);
            // Stays true only if no group holds. With no groups at all, the else-targets are
            // shown.
            none &= !holds;
        }
        SetAllActive(_elseTargets, none);
    }

    // A null entry is logged and skipped, and the remaining targets are still set.
    void SetAllActive(const SceneObjects& targets, bool isActive) const {
        for (const auto& target : targets) {
            if (target)
                target->SetActive(isActive);
            else
                TallowLog::Error(LogCategory::Ui, "Cannot toggle a null object. " + BinderDescription());
        }
    }

    std::vector<ConditionalVisibilityTargets> _targets;
    SceneObjects _elseTargets;
};
AUTHORED(AdvancedVisibilityBinder);

// Moves its object in front of its siblings whenever the value is true.
class SetAsLastSiblingBinder final : public UIBinderBase<PrimitiveModel> {
    void Refresh() override {
        // A false value leaves the order alone and doesn't move the object back.
        if (DataContext()->AsBool()) Object().MoveToLast();
    }
};
AUTHORED(SetAsLastSiblingBinder);

// Shows one of its objects at random whenever it is enabled.
class ObjectRandomizer final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_objects", &T::_objects);
    }

    // The last choice isn't remembered, so the same object can come up twice in a row.
    void OnEnabled() override { ShowOneOf(_objects); }

  private:
    SceneObjects _objects;
};
AUTHORED(ObjectRandomizer);

// Shows one child of its object at random, and hides the others. It chooses only once.
class RandomChildVisibilitySelector final : public Engine::Component {
  public:
    // Works on a list of the children taken at creation, so children added later keep their own
    // state.
    void OnCreated() override { ShowOneOf({Object().Children().begin(), Object().Children().end()}); }
};
AUTHORED(RandomChildVisibilitySelector);

}  // namespace Tallow
