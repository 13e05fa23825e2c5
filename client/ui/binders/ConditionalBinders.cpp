// Binders that turn conditions into truth values and events, and components that combine truth values.

#include "client/foundation/log/TallowLog.h"
#include "client/ui/binders/AdvancedBinderCondition.h"
#include "client/ui/binders/BooleanValues.h"
#include "client/ui/binders/ValueEvent.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Makes the result of its condition available as an IBooleanValue.
class AdvancedBooleanValueBinder final : public UIBinderBase<PrimitiveModel>, public IBooleanValue {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_condition", &T::_condition);
    }

  private:
    void Refresh() override { SetValue(_condition.IsTrue(*this)); }

    AdvancedBinderCondition _condition;
};
AUTHORED(AdvancedBooleanValueBinder);

struct AdvancedConditionalGroup : InvertibleCondition {
    BooleanValueEvent onBooleanValueChanged;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        InvertibleCondition::Fields(f);
        f("onBooleanValueChanged", &T::onBooleanValueChanged);
    }
};

// Raises an event for each of its conditions, and another event that tells whether none of the conditions
// holds.
class AdvancedConditionalBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_conditions", &T::_conditions)("_initialBooleanValue", &T::_initialBooleanValue);
        f("onElseBooleanValueChanged", &T::onElseBooleanValueChanged);
    }

    void OnCreated() override {
        for (AdvancedConditionalGroup& group : _conditions)
            group.onBooleanValueChanged.SetValue(_initialBooleanValue);
        onElseBooleanValueChanged.SetValue(_initialBooleanValue);
    }

  private:
    void Refresh() override {
        bool none = true;
        for (AdvancedConditionalGroup& group : _conditions) {
            const bool holds = group.Holds(*this);
            group.onBooleanValueChanged.SetValue(holds);
            none &= !holds;
        }
        onElseBooleanValueChanged.SetValue(none);
    }

    std::vector<AdvancedConditionalGroup> _conditions;
    BooleanValueEvent onElseBooleanValueChanged;
    bool _initialBooleanValue = false;
};
AUTHORED(AdvancedConditionalBinder);

// Has one condition for each key, and raises an event that tells whether all conditions hold.
class AdvancedConjunctionBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_conditions", &T::_conditions)("_initialBooleanValue", &T::_initialBooleanValue);
        f("onBooleanValueChanged", &T::onBooleanValueChanged);
    }

    void OnCreated() override {
        UseMultipleDataKeys = true;
        if (std::ssize(_conditions) != BindableCount()) {
            TallowLog::Error(LogCategory::Ui, "AdvancedConjunctionBinder '" + Object().Name() +
                                                  "' has mismatched conditions and DataKeyList count.");
            _conditions.clear();
        }
        if (IsActive()) onBooleanValueChanged.SetValue(_initialBooleanValue);
    }

  private:
    void Refresh() override {
        bool all = !_conditions.empty() || _initialBooleanValue;
        // Evaluates every condition, even after one has failed, because some conditions store the present
        // value and compare it with the next value.
        for (int index = 0; index < std::ssize(_conditions); ++index)
            all &= DataContext(index) && _conditions[index].Holds(*DataContext(index));
        onBooleanValueChanged.SetValue(all);
    }

    std::vector<InvertibleCondition> _conditions;
    BooleanValueEvent onBooleanValueChanged;
    bool _initialBooleanValue = false;
};
AUTHORED(AdvancedConjunctionBinder);

// Refers to a component that is an IBooleanValue. Loading fails if the file names any other component.
class BooleanValueRef {
  public:
    void ReadFrom(const Engine::AuthoredValue& value) {
        _component = value.FindComponent(
            [](Engine::Component& component) { return dynamic_cast<IBooleanValue*>(&component) != nullptr; },
            "IBooleanValue");
    }
    void CloneFrom(const BooleanValueRef& from, const Engine::CloneMap& clones) {
        _component = clones(from._component);
    }

    IBooleanValue* Get() const { return dynamic_cast<IBooleanValue*>(_component.Get()); }
    bool Value() const { return Get() && Get()->Value(); }

  private:
    Engine::Ref<Engine::Component> _component;
};

// The base of components that combine several truth values into one, by "and" or by "or". The result is
// updated only while the component is enabled.
class ExpressionBooleanValue : public Larkhill::GameComponent, public IBooleanValue {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_booleanValues", &T::_booleanValues);
    }

    void OnEnabled() override {
        for (const BooleanValueRef& entry : _booleanValues)
            if (entry.Get()) Subscribe<&ExpressionBooleanValue::Refresh>(entry.Get()->ValueChanged, this);
        Refresh();
    }
    void OnDisabled() override {
        for (const BooleanValueRef& entry : _booleanValues)
            if (entry.Get()) Unsubscribe<&ExpressionBooleanValue::Refresh>(entry.Get()->ValueChanged, this);
    }

  protected:
    virtual void Refresh() = 0;

    std::vector<BooleanValueRef> _booleanValues;
};

class AndBooleanValue final : public ExpressionBooleanValue {
    void Refresh() override { SetValue(std::ranges::all_of(_booleanValues, &BooleanValueRef::Value)); }
};
AUTHORED(AndBooleanValue);

class OrBooleanValue final : public ExpressionBooleanValue {
    void Refresh() override { SetValue(std::ranges::any_of(_booleanValues, &BooleanValueRef::Value)); }
};
AUTHORED(OrBooleanValue);

// Raises an event with each new truth value, and another event with its opposite.
class BooleanValueEventDispatcher final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_expression", &T::_expression)("onBooleanValueChanged", &T::onBooleanValueChanged);
        f("onNegatedBooleanValueChanged", &T::onNegatedBooleanValueChanged);
    }

    void OnEnabled() override {
        if (!_expression.Get()) return;
        Subscribe<&BooleanValueEventDispatcher::Dispatch>(_expression.Get()->ValueChanged, this);
        Dispatch();
    }
    void OnDisabled() override {
        if (_expression.Get())
            Unsubscribe<&BooleanValueEventDispatcher::Dispatch>(_expression.Get()->ValueChanged, this);
    }

  private:
    void Dispatch() {
        const bool value = _expression.Value();
        onBooleanValueChanged.SetValue(value);
        onNegatedBooleanValueChanged.SetValue(!value);
    }

    BooleanValueRef _expression;
    BooleanValueEvent onBooleanValueChanged, onNegatedBooleanValueChanged;
};
AUTHORED(BooleanValueEventDispatcher);

}  // namespace Tallow
