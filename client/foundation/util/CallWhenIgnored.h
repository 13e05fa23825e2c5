#pragma once

#include <functional>
#include <utility>

#include "client/foundation/util/DoNothingIgnorableObject.h"

namespace Tallow {

// Calls a function when the player ignores an error.
class CallWhenIgnored final : public IIgnorableObject {
  public:
    using Function = std::function<void(const TallowError&)>;

    explicit CallWhenIgnored(Function function) : _function(std::move(function)) {}
    void Ignore(const TallowError& error) override { _function(error); }

  private:
    const Function _function;
};

}  // namespace Tallow
