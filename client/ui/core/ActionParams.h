#pragma once

#include <initializer_list>
#include <span>
#include <string>
#include <variant>
#include <vector>

#include "client/ui/core/ModelRef.h"

namespace Tallow {

class ModelBase;

// The kinds stay apart: what "Set" does depends on the exact one.
using ActionParam = std::variant<int32_t, int64_t, float, bool, std::string, ModelRef<ModelBase>>;

// What comes with an action, for the time of the call: TriggerAction("Buy", {"gems", 5}).
class ActionParams : public std::span<const ActionParam> {
  public:
    ActionParams() = default;
    ActionParams(std::initializer_list<ActionParam> params) : span(params.begin(), params.size()) {}
    ActionParams(const std::vector<ActionParam>& params) : span(params) {}

    // None if there are too few, or if that one is of another kind.
    template <class T>
    const T* Get(size_t index) const {
        return index < size() ? std::get_if<T>(&(*this)[index]) : nullptr;
    }
};

}  // namespace Tallow
