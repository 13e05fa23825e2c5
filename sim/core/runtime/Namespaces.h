#pragma once

// The simulation's namespaces see each other, so that code inside them names types without qualification.

namespace TallowSimCoreLib {
namespace Game {}
namespace Messaging {}
namespace Systems {}
using namespace Game;
using namespace Messaging;
using namespace Systems;
}  // namespace TallowSimCoreLib
