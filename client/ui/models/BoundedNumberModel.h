#pragma once

#include "client/ui/models/NamedModelCollection.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

// A number with limits, for sliders, steppers and bars. Its children are "Min", "Max", "Current" and "Ratio".
// Reading or setting the model itself reads or sets "Current". A new value of "Current" is clamped to the
// limits, but a new limit doesn't change "Current".
class BoundedNumberModel : public NamedModelCollection, public IPrimitiveModel {
  public:
    using Number = PrimitiveNumericModelBase;

    Listeners<BoundedNumberModel&> SetActionHandled, IncrementActionHandled, DecrementActionHandled;

    // `min`, `max` and `current` must have the same type: int32_t, int64_t or float. "Min", "Max" and
    // "Current" then have this type, too.
    BoundedNumberModel(std::string_view name, const ActionParam& min, const ActionParam& max,
                       const ActionParam& current);

    Number& Min() const { return *_min; }
    Number& Max() const { return *_max; }
    Number& Current() const { return *_current; }
    void SetRange(const ActionParam& min, const ActionParam& max, const ActionParam& current);

    void Set(const ActionParam& value) override { _current->Set(value); }
    std::string AsString() const override { return _current->AsString(); }
    float AsFloat() const override { return _current->AsFloat(); }
    int32_t AsInt() const override { return _current->AsInt(); }
    int64_t AsLong() const override { return _current->AsLong(); }
    bool AsBool() const override { return _current->AsBool(); }
    ActionParam GetValueObject() const override { return _current->GetValueObject(); }

    bool TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams) override;

  protected:
    // The limits to which "Current" is clamped.
    virtual Number& LowerLimit() const { return *_min; }
    virtual Number& UpperLimit() const { return *_max; }

    ModelRef<Number> AddNumber(std::string_view name, const ActionParam& value);
    float RatioOf(const Number& number) const;  // 0 if "Max" equals "Min"

  private:
    void OnMinChanged();
    void OnMaxChanged();
    void OnCurrentChanged();
    void ClampCurrentToBounds();
    bool HandleSet(ActionParams actionParams);

    ModelRef<Number> _min, _max, _current;
    ModelRef<FloatModel> _ratioModel;
};

// A BoundedNumberModel whose "Current" is limited to a narrower range, from "SoftMin" to "SoftMax". The
// children "SoftMinRatio" and "SoftMaxRatio" are for showing these limits on the bar.
class SoftBoundedNumberModel final : public BoundedNumberModel {
  public:
    SoftBoundedNumberModel(std::string_view name, const ActionParam& min, const ActionParam& max,
                           const ActionParam& current);

    Number& SoftMin() const { return *_softMin; }
    Number& SoftMax() const { return *_softMax; }

  protected:
    Number& LowerLimit() const override { return *_softMin; }
    Number& UpperLimit() const override { return *_softMax; }

  private:
    void OnLimitChanged();

    ModelRef<Number> _softMin, _softMax;
    ModelRef<FloatModel> _softMaxRatioModel, _softMinRatioModel;
};

}  // namespace Tallow
