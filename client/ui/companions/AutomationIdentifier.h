#pragma once

#include <string>

#include "engine/core/Component.h"

namespace Tallow {

// Gives its object an id by which a test harness finds it.
class AutomationIdentifier final : public Engine::Component {
  public:
    std::string AutomationId;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("AutomationId", &T::AutomationId);
    }
};

}  // namespace Tallow
