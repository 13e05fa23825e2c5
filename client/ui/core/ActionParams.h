#pragma once

#include <initializer_list>
#include <span>
#include <string>
#include <variant>
#include <vector>

#include "client/ui/core/ModelRef.h"

namespace Tallow {

class ModelBase;

// A parameter of an action. Don't merge the number types, because the data action "Set" treats them
// differently.
using ActionParam = std::variant<int32_t, int64_t, float, bool, std::string, ModelRef<ModelBase>>;

// The parameters of an action, as in TriggerAction("Buy", {"gems", 5}). They are valid only during the call,
// because this class only refers to them.
class ActionParams : public std::span<const ActionParam> {
  public:
    ActionParams() = default;
    ActionParams(std::initializer_list<ActionParam> params) : span(params.begin(), params.size()) {}
    ActionParams(const std::vector<ActionParam>& params) : span(params) {}

    // Returns the parameter with this index, or null if there is no such parameter or if it has another type.
    template <class T>
    const T* Get(size_t index) const {
        return index < size() ? std::get_if<T>(&(*this)[index]) : nullptr;
    }
};

}  // namespace Tallow
