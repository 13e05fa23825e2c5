#pragma once

#include "client/ui/core/ModelBase.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"

namespace Tallow {

// A model that holds a value of the engine, such as a colour. Setting nearly the same value reports no
// change.
template <class Model, class Value>
class EngineValueModel : public ModelBase {
  public:
    static ModelRef<Model> Create(std::string_view name, Value value = {}) {
        return NewModel<Model>(name, value);
    }
    EngineValueModel(std::string_view name, Value value) : ModelBase(name), _value(value) {}

    void SetValue(Value value);
    ModelRef<Model> Clone() const { return Create(Name(), _value); }
    void DeepCopyFrom(const ModelBase& other);  // logs an error if `other` is of another class

  protected:
    Value _value;
};

class ColorModel final : public EngineValueModel<ColorModel, Engine::Color> {
  public:
    using EngineValueModel::EngineValueModel;
    Engine::Color ColorValue() const { return _value; }
};

class Vector3Model final : public EngineValueModel<Vector3Model, Engine::Vector3> {
  public:
    using EngineValueModel::EngineValueModel;
    Engine::Vector3 Vector3Value() const { return _value; }
};

}  // namespace Tallow
