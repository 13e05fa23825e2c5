/*
 * Turns the values that actions carry into the type of each model and reports the changes. An
 * action goes through TryDefaultActionHandling to Set, which picks a conversion by the type held
 * in the ActionParam and calls SetValue. SetValue stores the new value before it calls
 * OnPropertyChanged, and does neither if nothing has changed. The events for handled actions come
 * last, so their listeners can read the result.
 */
#include "client/ui/models/PrimitiveModels.h"

#include <cmath>

#include "client/ui/core/ModelObjectPool.h"
#include "client/ui/core/UIDataProvidingConstants.h"
#include "client/ui/core/UINumbers.h"
#include "engine/math/Scalar.h"

namespace Tallow {

namespace Names = UIDataProvidingConstants;

// The result tells whether the action is known, not whether a value was set. "Set" without
// parameters, or with a value the model can't use, also returns true. Parameters after the first
// are ignored.
bool PrimitiveModel::TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams) {
    if (actionName != Names::SET) return false;
    if (!actionParams.empty()) Set(actionParams[0]);
    return true;
}

bool PrimitiveNumericModelBase::TryDefaultActionHandling(std::string_view actionName,
                                                         ActionParams actionParams) {
    // The event follows the action itself, not a change of the value, so it is raised even if the
    // model's limits leave the number as it was.
    if (actionName == Names::INCREMENT) {
        Increment();
        IncrementActionHandled(*this);
        return true;
    }
    if (actionName == Names::DECREMENT) {
        Decrement();
        DecrementActionHandled(*this);
        return true;
    }
    if (!PrimitiveModel::TryDefaultActionHandling(actionName, actionParams)) return false;
    // A bool or a model as the first parameter raises no event, though the action still counts as
    // handled. Unusable text such as "12x" does raise it, because only the parameter's type is
    // checked.
    if (!actionParams.empty() && !actionParams.Get<bool>(0) && !actionParams.Get<ModelRef<ModelBase>>(0))
        SetActionHandled(*this);
    return true;
}

// ---- BoolModel

ModelRef<BoolModel> BoolModel::Create(std::string_view name, bool initialValue) {
    return ModelObjectPool::GetObject<BoolModel>(name, initialValue);
}

void BoolModel::SetValue(bool value) {
    // std::exchange stores the value and returns the old one for the comparison, so listeners
    // already find the new value.
    if (std::exchange(_value, value) != value) OnPropertyChanged();
}

// An ActionParam holds one type at a time, so at most one branch runs. Numbers count as true only
// above 0, which makes -3 false and 0.5 true. Text and int64_t match no branch and change nothing.
void BoolModel::Set(const ActionParam& value) {
    if (auto* truth = std::get_if<bool>(&value)) SetValue(*truth);
    if (auto* integer = std::get_if<int32_t>(&value)) SetValue(*integer > 0);
    if (auto* number = std::get_if<float>(&value)) SetValue(*number > 0);
}

std::string BoolModel::AsString() const { return UINumbers::ToText(_value); }

bool BoolModel::TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams) {
    // Names other than "Toggle" go to the base class, which knows "Set".
    if (actionName != Names::TOGGLE)
        return PrimitiveModel::TryDefaultActionHandling(actionName, actionParams);
    ToggleValue();
    ToggleActionHandled(*this);
    return true;
}

bool BoolModel::CompareValue(ModelBase* other) {
    // The base comparison must come first, because the cast is valid only if `other` is of this
    // class too.
    return ModelBase::CompareValue(other) && static_cast<BoolModel*>(other)->_value == _value;
}

// ---- IntModel

ModelRef<IntModel> IntModel::Create(std::string_view name, int32_t initialValue) {
    return ModelObjectPool::GetObject<IntModel>(name, initialValue);
}

void IntModel::SetValue(int32_t value) {
    if (std::exchange(_value, value) != value) OnPropertyChanged();
}

// Overflow depends on the source type. An int64_t loses its upper 32 bits, so 2^32 + 5 becomes 5,
// while a float that is too large becomes the highest int32_t. Floats round down, not towards 0.
void IntModel::Set(const ActionParam& value) {
    if (auto* truth = std::get_if<bool>(&value)) SetValue(*truth);
    if (auto* integer = std::get_if<int32_t>(&value)) SetValue(*integer);
    if (auto* wide = std::get_if<int64_t>(&value)) SetValue(static_cast<int32_t>(*wide));
    if (auto* number = std::get_if<float>(&value)) SetValue(UINumbers::FloorToInt(*number));
    // Text that can't be parsed falls back to the current value, which SetValue then sees as no
    // change.
    if (auto* text = std::get_if<std::string>(&value)) SetValue(UINumbers::ParseInt(*text).value_or(_value));
}

bool IntModel::CompareValue(ModelBase* other) {
    return ModelBase::CompareValue(other) && static_cast<IntModel*>(other)->_value == _value;
}

// ---- LongModel

ModelRef<LongModel> LongModel::Create(std::string_view name, int64_t initialValue) {
    return ModelObjectPool::GetObject<LongModel>(name, initialValue);
}

bool LongModel::SetValue(int64_t value) {
    // The new value is stored in either case, but only a real change is reported and returns true.
    if (std::exchange(_value, value) == value) return false;
    OnPropertyChanged();
    return true;
}

void LongModel::Set(const ActionParam& value) {
    if (auto* truth = std::get_if<bool>(&value)) SetValue(*truth);
    if (auto* integer = std::get_if<int32_t>(&value)) SetValue(*integer);
    if (auto* wide = std::get_if<int64_t>(&value)) SetValue(*wide);
    if (auto* number = std::get_if<float>(&value)) SetValue(UINumbers::FloorToInt(*number));
    // As in IntModel, unreadable text keeps the current value and so causes no report.
    if (auto* text = std::get_if<std::string>(&value)) SetValue(UINumbers::ParseLong(*text).value_or(_value));
}

bool LongModel::CompareValue(ModelBase* other) {
    return ModelBase::CompareValue(other) && static_cast<LongModel*>(other)->_value == _value;
}

// ---- FloatModel

ModelRef<FloatModel> FloatModel::Create(std::string_view name, float initialValue) {
    return ModelObjectPool::GetObject<FloatModel>(name, initialValue);
}

// A nearly equal value is dropped, not just left unreported: with 1 stored, 1.0000001f leaves
// exactly 1. Use ForceSetValue where the exact number or a report is needed.
void FloatModel::SetValue(float value) {
    if (!Engine::Approximately(_value, value)) ForceSetValue(value);
}

void FloatModel::ForceSetValue(float value) {
    _value = value;
    OnPropertyChanged();
}

// An int64_t matches no branch, so a model at 3 stays at 3 when it is sent 9.
void FloatModel::Set(const ActionParam& value) {
    if (auto* truth = std::get_if<bool>(&value)) SetValue(*truth);
    if (auto* integer = std::get_if<int32_t>(&value)) SetValue(static_cast<float>(*integer));
    if (auto* number = std::get_if<float>(&value)) SetValue(*number);
    if (auto* text = std::get_if<std::string>(&value))
        if (std::optional<float> parsed = UINumbers::ParseFloat(*text)) SetValue(*parsed);
}

// NaN can be stored, and shows as empty text.
std::string FloatModel::AsString() const { return std::isnan(_value) ? "" : UINumbers::ToText(_value); }

// Rounds down, so -1.5 reads as -2. AsLong uses this result as well.
int32_t FloatModel::AsInt() const { return UINumbers::FloorToInt(_value); }

bool FloatModel::CompareValue(ModelBase* other) {
    return ModelBase::CompareValue(other) &&
           Engine::Approximately(static_cast<FloatModel*>(other)->_value, _value);
}

// ---- StringModel

ModelRef<StringModel> StringModel::Create(std::string_view name, std::string_view initialValue,
                                          bool stringRequiresLocalization) {
    return ModelObjectPool::GetObject<StringModel>(name, initialValue, stringRequiresLocalization);
}

void StringModel::SetValue(std::string_view value) {
    // Compares before assigning, so setting the same text again neither copies it nor causes a
    // report.
    if (value == _value) return;
    _value = value;
    OnPropertyChanged();
}

void StringModel::SetRequiresLocalization(bool requiresLocalization) {
    // The flag decides whether the text is shown as it is or used as an id to translate. So a
    // change of it is reported like a change of the text.
    if (std::exchange(_requiresLocalization, requiresLocalization) != requiresLocalization)
        OnPropertyChanged();
}

void StringModel::Set(const ActionParam& value) {
    // Writes "1" or "0", not the "True" or "False" that a BoolModel shows.
    if (auto* truth = std::get_if<bool>(&value)) SetValue(*truth ? "1" : "0");
    if (auto* integer = std::get_if<int32_t>(&value)) SetValue(std::to_string(*integer));
    if (auto* number = std::get_if<float>(&value)) SetValue(UINumbers::ToText(*number));
    if (auto* text = std::get_if<std::string>(&value)) SetValue(*text);
}

bool StringModel::CompareValue(ModelBase* other) {
    return ModelBase::CompareValue(other) && static_cast<StringModel*>(other)->_value == _value;
}

}  // namespace Tallow
