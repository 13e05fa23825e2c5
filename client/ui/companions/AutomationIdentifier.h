#pragma once

#include <string>

#include "engine/core/Component.h"

namespace Tallow {

// Names its object for a test harness.
class AutomationIdentifier final : public Engine::Component {
  public:
    std::string AutomationId;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("AutomationId", &T::AutomationId);
    }
};

}  // namespace Tallow
