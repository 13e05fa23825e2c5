#pragma once

#include <vector>

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/injection/Object.h"

namespace Tallow {

// Only records the errors that it gets. For tests of classes that report errors.
class RecordingErrorRouter final : public Larkhill::Object, public IErrorRouter {
  public:
    void OnError(const TallowError& error) override { errors.push_back(error); }

    std::vector<TallowError> errors;
};

}  // namespace Tallow
