/*
 * Stores colours and vectors, and reports a change only when SetValue moves the value far enough
 * or a copy is made.
 */
#include "client/ui/models/ValueModels.h"

#include <cmath>

#include "engine/core/Log.h"

namespace Tallow {

namespace {

float DistanceBetween(Engine::Vector3 a, Engine::Vector3 b) {
    return std::hypot(a.x - b.x, a.y - b.y, a.z - b.z);
}

float DistanceBetween(Engine::Color a, Engine::Color b) {
    return std::hypot(std::hypot(a.r - b.r, a.g - b.g, a.b - b.b), a.a - b.a);
}

}  // namespace

template <class Model, class Value>
void EngineValueModel<Model, Value>::SetValue(Value value) {
    // The stored value stays when a step is ignored, so small steps add up: from 0, an x of
    // 0.000004 or 0.000008 is ignored, but 0.000012 is stored.
    if (DistanceBetween(value, _value) < 1e-5f) return;
    _value = value;
    OnPropertyChanged();
}

template <class Model, class Value>
void EngineValueModel<Model, Value>::DeepCopyFrom(const ModelBase& other) {
    auto* source = dynamic_cast<const EngineValueModel*>(&other);
    if (!source) return Engine::Log::Error("Unable to deep copy from model of type: " + other.TypeName());
    CopyActionContextsFrom(other);
    SetName(other.Name());
    _value = source->_value;
    OnPropertyChanged();
}

// Another value type needs its own instantiation here, and a DistanceBetween.
template class EngineValueModel<ColorModel, Engine::Color>;
template class EngineValueModel<Vector3Model, Engine::Vector3>;

}  // namespace Tallow
