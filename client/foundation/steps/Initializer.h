#pragma once

#include <vector>

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

// Initializes several services, and calls back when all are ready. At the next soft reboot, the services are
// reset in reverse order: the service whose Initialize returned last is the first.
namespace Initializer {

using Steps = std::vector<IInitializable*>;

void Chain(const Steps& steps, Larkhill::Callback<> onSuccess);     // runs the steps one after another
void Parallel(const Steps& steps, Larkhill::Callback<> onSuccess);  // runs all steps at once

}  // namespace Initializer

}  // namespace Tallow
