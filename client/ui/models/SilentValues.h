#pragma once

#include "client/ui/models/ValueModels.h"

namespace Tallow {

// Stores a colour or a vector without reporting a change. Binders that are already bound show the new value
// only when the model next reports a change.
template <class Model, class Value>
void SetValueSilently(EngineValueModel<Model, Value>& model, std::type_identity_t<Value> value) {
    struct Access : EngineValueModel<Model, Value> {
        using EngineValueModel<Model, Value>::_value;
    };
    model.*(&Access::_value) = value;
}

}  // namespace Tallow
