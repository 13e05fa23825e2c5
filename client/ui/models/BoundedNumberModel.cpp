/*
 * Keeps a number, its limits and its ratio consistent while any of them is set through the model,
 * its children or an action. Changes of the three numbers arrive through immediate listeners,
 * which update the ratio and pass the change on under the child's name. Only a change of the
 * current number or a set action clamps it, against limits that the soft variant overrides with
 * its own narrower ones.
 */
#include "client/ui/models/BoundedNumberModel.h"

#include <stdexcept>

#include "client/ui/core/UIDataProvidingConstants.h"
#include "client/ui/core/UINumbers.h"

namespace Tallow {

namespace Names = UIDataProvidingConstants;

namespace {

// True if a < b. Both must have the same type.
bool IsBelow(const PrimitiveModel& a, const PrimitiveModel& b) {
    // Whole numbers are compared as int64_t, because a float can't tell 16777217 from 16777216.
    return std::holds_alternative<float>(a.GetValueObject()) ? a.AsFloat() < b.AsFloat()
                                                             : a.AsLong() < b.AsLong();
}

}  // namespace

BoundedNumberModel::BoundedNumberModel(std::string_view name, const ActionParam& min, const ActionParam& max,
                                       const ActionParam& current)
    : NamedModelCollection(name) {
    // IsBelow() picks the comparison from its first number alone, so mixed kinds are refused here.
    if (min.index() != max.index() || min.index() != current.index())
        throw std::invalid_argument("The numbers of " + Name() + " are not of one kind");
    _min = AddNumber(Names::MIN, min);
    _max = AddNumber(Names::MAX, max);
    _current = AddNumber(Names::CURRENT, current);
    _ratioModel = AddModel(FloatModel::Create(Names::RATIO, RatioOf(*_current)));
    // The listeners come last, because they use the ratio model and all three numbers.
    Subscribe<&BoundedNumberModel::OnMinChanged>(_min->PropertyChangedImmediate, this);
    Subscribe<&BoundedNumberModel::OnMaxChanged>(_max->PropertyChangedImmediate, this);
    Subscribe<&BoundedNumberModel::OnCurrentChanged>(_current->PropertyChangedImmediate, this);
}

ModelRef<BoundedNumberModel::Number> BoundedNumberModel::AddNumber(std::string_view name,
                                                                   const ActionParam& value) {
    if (auto* wide = std::get_if<int64_t>(&value)) return AddModel(LongModel::Create(name, *wide));
    if (auto* number = std::get_if<float>(&value)) return AddModel(FloatModel::Create(name, *number));
    // Any other kind of value, such as a text, makes std::get throw std::bad_variant_access.
    return AddModel(IntModel::Create(name, std::get<int32_t>(value)));
}

float BoundedNumberModel::RatioOf(const Number& number) const {
    const float range = _max->AsFloat() - _min->AsFloat();
    // With limits of 10 and 30, the number 15 gives 5 / 20 = 0.25. Equal limits give 0 instead of
    // a division by zero.
    return range == 0 ? 0 : (number.AsFloat() - _min->AsFloat()) / range;
}

void BoundedNumberModel::SetRange(const ActionParam& min, const ActionParam& max,
                                  const ActionParam& current) {
    _min->Set(min);
    _max->Set(max);
    // The limits must be set first. Going from 0-10 to 0-100 with a new current number of 50, the
    // old maximum would otherwise clamp it to 10.
    _current->Set(current);
}

void BoundedNumberModel::OnMinChanged() {
    // The current number stays as it is, so the ratio can leave the range from 0 to 1: with limits
    // of 5 and 10, a current number of 0 gives -1.
    _ratioModel->SetValue(RatioOf(*_current));
    OnPropertyChanged(Names::MIN);
}

void BoundedNumberModel::OnMaxChanged() {
    _ratioModel->SetValue(RatioOf(*_current));
    OnPropertyChanged(Names::MAX);
}

void BoundedNumberModel::OnCurrentChanged() {
    // Comes before the ratio and the notification, so that both use the clamped number.
    ClampCurrentToBounds();
    _ratioModel->SetValue(RatioOf(*_current));
    OnPropertyChanged(Names::CURRENT);
}

void BoundedNumberModel::ClampCurrentToBounds() {
    const Number* clamped = _current;
    if (IsBelow(*clamped, LowerLimit())) clamped = &LowerLimit();
    // Checked second, so the upper limit wins if the limits cross: with 10 as the lower and 5 as
    // the upper limit, 7 becomes 5.
    if (IsBelow(UpperLimit(), *clamped)) clamped = &UpperLimit();
    // Sets nothing when the number is within the limits, which also ends the calls that a
    // correction causes through OnCurrentChanged().
    if (clamped != _current) _current->Set(clamped->GetValueObject());
}

bool BoundedNumberModel::TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams) {
    if (actionName == Names::SET) return HandleSet(actionParams);
    if (actionName == Names::INCREMENT && IsBelow(*_current, UpperLimit())) {
        _current->Increment();
        IncrementActionHandled(*this);
    }
    if (actionName == Names::DECREMENT && IsBelow(LowerLimit(), *_current)) {
        _current->Decrement();
        DecrementActionHandled(*this);
    }
    // At a limit, the action still counts as handled, but nothing changes and the listeners for
    // handled actions aren't called.
    return actionName == Names::INCREMENT || actionName == Names::DECREMENT;
}

bool BoundedNumberModel::HandleSet(ActionParams actionParams) {
    if (actionParams.empty() || actionParams.Get<bool>(0) || actionParams.Get<ModelRef<ModelBase>>(0))
        return false;
    // A text that can't be parsed counts as 0, which is then clamped: with a lower limit of 5, the
    // result is 5.
    if (auto* text = actionParams.Get<std::string>(0))
        _current->Set(UINumbers::ToInt(UINumbers::ParseNumber(*text).value_or(0)));
    else
        _current->Set(actionParams[0]);
    // A limit may have moved past the current number since it was last set, so it is clamped here
    // before the listeners hear of the action.
    ClampCurrentToBounds();
    SetActionHandled(*this);
    return true;
}

// The soft limits start equal to the hard ones, so their ratios start at 0 and 1, or both at 0 if
// the limits are equal. The ratio models read the soft limits, which must therefore be declared
// before them.
SoftBoundedNumberModel::SoftBoundedNumberModel(std::string_view name, const ActionParam& min,
                                               const ActionParam& max, const ActionParam& current)
    : BoundedNumberModel(name, min, max, current),
      _softMin(AddNumber(Names::SOFT_MIN, min)),
      _softMax(AddNumber(Names::SOFT_MAX, max)),
      _softMaxRatioModel(AddModel(FloatModel::Create(Names::SOFT_MAX_RATIO, RatioOf(*_softMax)))),
      _softMinRatioModel(AddModel(FloatModel::Create(Names::SOFT_MIN_RATIO, RatioOf(*_softMin)))) {
    for (Number* limit : {&Min(), &Max(), &SoftMin(), &SoftMax()})
        Subscribe<&SoftBoundedNumberModel::OnLimitChanged>(limit->PropertyChanged, this);
}

void SoftBoundedNumberModel::OnLimitChanged() {
    // A hard limit pushes the soft one inwards but never pulls it back out. If the minimum goes
    // from 0 to 20, a soft minimum of 10 becomes 20, and stays there when the minimum returns to
    // 0.
    if (IsBelow(*_softMin, Min())) _softMin->Set(Min().GetValueObject());
    if (IsBelow(Max(), *_softMax)) _softMax->Set(Max().GetValueObject());
    // Equal limits would turn both ratios into 0, so the last ones are kept.
    if (Max().AsFloat() == Min().AsFloat()) return;
    _softMaxRatioModel->SetValue(RatioOf(*_softMax));
    _softMinRatioModel->SetValue(RatioOf(*_softMin));
}

}  // namespace Tallow
