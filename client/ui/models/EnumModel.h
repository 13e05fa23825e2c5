#pragma once

#include "client/foundation/util/EnumUtil.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/core/TypeName.h"

namespace Tallow {

// Holds a value of an enumeration with ENUM_NAMES, or of a protobuf enumeration. AsString returns
// "Type.Value". Each SetValue reports a change, even if the value is the same. The reported property is the
// model's own name.
template <class T>
class EnumModel final : public PrimitiveModel {
  public:
    static ModelRef<EnumModel> Create(std::string_view name) { return NewModel<EnumModel>(name); }
    static ModelRef<EnumModel> Create(std::string_view name, T initialValue) {
        return NewModel<EnumModel>(name, initialValue);
    }
    explicit EnumModel(std::string_view name) : PrimitiveModel(name) {}
    EnumModel(std::string_view name, T initialValue)
        : PrimitiveModel(name), _value(initialValue), _isSet(true) {}

    T Get() const { return _value; }
    bool IsSet() const { return _isSet; }
    void SetValue(T value) { Store(value, true); }
    void Clear(T value) { Store(value, false); }
    void Set(const ActionParam& value) override {
        if (auto* name = std::get_if<std::string>(&value))
            if (std::optional<T> named = Larkhill::EnumUtil::TryParse<T>(*name)) SetValue(*named);
    }

    std::string AsString() const override {
        static const std::string prefix = Engine::TypeName(typeid(T)) + '.';
        return prefix + Larkhill::EnumUtil::ToString(_value);
    }
    int32_t AsInt() const override { return static_cast<int32_t>(_value); }
    ActionParam GetValueObject() const override { return AsInt(); }

  private:
    void Store(T value, bool isSet) {
        _value = value;
        _isSet = isSet;
        OnPropertyChanged(Name());
    }

    T _value{};
    bool _isSet = false;
};

}  // namespace Tallow
