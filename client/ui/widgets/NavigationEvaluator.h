#pragma once

#include "client/ui/binders/AdvancedBinderCondition.h"

namespace Tallow {

class IUIDataProvidingService;

// A transition that is requested if its condition holds.
// In JSON: ["enter_club", "BooleanCheck"], or ["enter_club", "BooleanCheck", true] to invert the condition.
struct ConditionalNavigationAction : InvertibleCondition {
    std::string NavigationAction;  // if empty, nothing happens

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("NavigationAction", &T::NavigationAction);
        InvertibleCondition::Fields(f);
    }
};

namespace NavigationEvaluator {

// Requests the navigation action of the first entry whose condition holds for the model at the key. If there
// is no such entry, or no model, it requests `elseNavigationAction`.
void EvaluateNavigation(IUIDataProvidingService& dataProvidingService, const UIDataKeyRoot& dataKey,
                        std::vector<ConditionalNavigationAction>& navigationActions,
                        const std::string& elseNavigationAction);

}  // namespace NavigationEvaluator

}  // namespace Tallow
