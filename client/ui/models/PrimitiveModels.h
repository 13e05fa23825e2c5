#pragma once

#include "client/ui/core/ModelBase.h"

namespace Tallow {

// A value that can be read as every type, so that any binder can show it.
class IPrimitiveDataModel {
  public:
    virtual std::string AsString() const { return {}; }
    virtual float AsFloat() const { return 0; }
    virtual int32_t AsInt() const { return 0; }
    virtual int64_t AsLong() const { return 0; }
    virtual bool AsBool() const { return false; }
    virtual ActionParam GetValueObject() const = 0;  // returns the value in the model's own type
    // True if AsString returns an id to translate.
    virtual bool DoesStringRequireLocalization() const { return false; }
};

// A value that controls can also set. Set accepts every type, and does nothing if the model can't use the
// value.
class IPrimitiveModel : public IPrimitiveDataModel {
  public:
    virtual void Set(const ActionParam& value) = 0;
};

// The base of models that hold a single value. Code sets it by SetValue, which reports a change only if the
// new value differs. But an EnumModel reports every call.
class PrimitiveModel : public ModelBase, public IPrimitiveModel {
  public:
    using ModelBase::ModelBase;
    // Handles the data action "Set".
    bool TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams) override;
};

class BoolModel : public PrimitiveModel {
  public:
    Listeners<BoolModel&> ToggleActionHandled;

    static ModelRef<BoolModel> Create(std::string_view name, bool initialValue = false);
    explicit BoolModel(std::string_view name = {}, bool initialValue = false)
        : PrimitiveModel(name), _value(initialValue) {}

    void SetValue(bool value);
    void ToggleValue() { SetValue(!_value); }
    void Set(const ActionParam& value) override;

    std::string AsString() const override;
    float AsFloat() const override { return _value; }
    int32_t AsInt() const override { return _value; }
    int64_t AsLong() const override { return _value; }
    bool AsBool() const override { return _value; }
    ActionParam GetValueObject() const override { return _value; }

    // Handles the data actions "Set" and "Toggle".
    bool TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams) override;
    bool CompareValue(ModelBase* other) override;

  private:
    bool _value;
};

// A number. Besides "Set", it handles the data actions "Increment" and "Decrement".
class PrimitiveNumericModelBase : public PrimitiveModel {
  public:
    Listeners<PrimitiveNumericModelBase&> SetActionHandled, IncrementActionHandled, DecrementActionHandled;

    using PrimitiveModel::PrimitiveModel;
    virtual void Increment() = 0;
    virtual void Decrement() = 0;
    bool TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams) override;
};

class IntModel : public PrimitiveNumericModelBase {
  public:
    static ModelRef<IntModel> Create(std::string_view name, int32_t initialValue = 0);
    explicit IntModel(std::string_view name = {}, int32_t initialValue = 0)
        : PrimitiveNumericModelBase(name), _value(initialValue) {}

    void SetValue(int32_t value);
    void Set(const ActionParam& value) override;
    void Increment() override { SetValue(static_cast<int32_t>(_value + int64_t{1})); }
    void Decrement() override { SetValue(static_cast<int32_t>(_value - int64_t{1})); }

    std::string AsString() const override { return std::to_string(_value); }
    float AsFloat() const override { return static_cast<float>(_value); }
    int32_t AsInt() const override { return _value; }
    int64_t AsLong() const override { return _value; }
    bool AsBool() const override { return _value != 0; }
    ActionParam GetValueObject() const override { return _value; }
    bool CompareValue(ModelBase* other) override;

  private:
    int32_t _value;
};

class LongModel : public PrimitiveNumericModelBase {
  public:
    static ModelRef<LongModel> Create(std::string_view name, int64_t initialValue = 0);
    explicit LongModel(std::string_view name = {}, int64_t initialValue = 0)
        : PrimitiveNumericModelBase(name), _value(initialValue) {}

    bool SetValue(int64_t value);  // returns whether the value has changed
    void Set(const ActionParam& value) override;
    void Increment() override { SetValue(static_cast<int64_t>(static_cast<uint64_t>(_value) + 1)); }
    void Decrement() override { SetValue(static_cast<int64_t>(static_cast<uint64_t>(_value) - 1)); }

    std::string AsString() const override { return std::to_string(_value); }
    float AsFloat() const override { return static_cast<float>(_value); }
    int32_t AsInt() const override { return static_cast<int32_t>(_value); }
    int64_t AsLong() const override { return _value; }
    bool AsBool() const override { return _value != 0; }
    ActionParam GetValueObject() const override { return _value; }
    bool CompareValue(ModelBase* other) override;

  private:
    int64_t _value;
};

class FloatModel : public PrimitiveNumericModelBase {
  public:
    static constexpr float Epsilon = 0.0001f;  // values nearer to 0 count as false

    static ModelRef<FloatModel> Create(std::string_view name, float initialValue = 0);
    explicit FloatModel(std::string_view name = {}, float initialValue = 0)
        : PrimitiveNumericModelBase(name), _value(initialValue) {}

    void SetValue(float value);  // ignores a value that is nearly the same
    void ForceSetValue(float value);
    void Set(const ActionParam& value) override;
    void Increment() override { SetValue(_value + 1); }
    void Decrement() override { SetValue(_value - 1); }

    std::string AsString() const override;
    float AsFloat() const override { return _value; }
    int32_t AsInt() const override;
    int64_t AsLong() const override { return AsInt(); }
    bool AsBool() const override { return _value > Epsilon || _value < -Epsilon; }
    ActionParam GetValueObject() const override { return _value; }
    bool CompareValue(ModelBase* other) override;

  private:
    float _value;
};

class StringModel : public PrimitiveModel {
  public:
    static ModelRef<StringModel> Create(std::string_view name, std::string_view initialValue = {},
                                        bool stringRequiresLocalization = false);
    explicit StringModel(std::string_view name = {}, std::string_view initialValue = {},
                         bool stringRequiresLocalization = false)
        : PrimitiveModel(name), _value(initialValue), _requiresLocalization(stringRequiresLocalization) {}

    const std::string& Value() const { return _value; }
    void SetValue(std::string_view value);
    void SetRequiresLocalization(bool requiresLocalization);
    void Set(const ActionParam& value) override;

    std::string AsString() const override { return _value; }
    bool AsBool() const override { return !_value.empty(); }
    ActionParam GetValueObject() const override { return _value; }
    bool DoesStringRequireLocalization() const override { return _requiresLocalization; }
    bool CompareValue(ModelBase* other) override;

  private:
    std::string _value;
    bool _requiresLocalization;
};

// Names the selected tab of a group.
class TabGroupModel final : public StringModel {
  public:
    TabGroupModel(std::string_view modelName, std::string_view initialValue)
        : StringModel(modelName, initialValue) {}
};

}  // namespace Tallow
