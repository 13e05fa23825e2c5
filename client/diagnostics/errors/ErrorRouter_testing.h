#pragma once

#include <vector>

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/injection/Object.h"

namespace Tallow {

// Keeps what it is given, for tests of those who report errors.
class RecordingErrorRouter final : public Larkhill::Object, public IErrorRouter {
  public:
    void OnError(const TallowError& error) override { errors.push_back(error); }

    std::vector<TallowError> errors;
};

}  // namespace Tallow
