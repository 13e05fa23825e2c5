#pragma once

#include "client/ui/binders/AdvancedBinderCondition.h"

namespace Tallow {

class IUIDataProvidingService;

// In a file: ["enter_club", "BooleanCheck"], and true after that to turn the condition round.
struct ConditionalNavigationAction : InvertibleCondition {
    std::string NavigationAction;  // an empty one stays where it is

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("NavigationAction", &T::NavigationAction);
        InvertibleCondition::Fields(f);
    }
};

namespace NavigationEvaluator {

// Asks for the transition of the first entry that holds for the model at the key; without one, or without a
// model, for the last.
void EvaluateNavigation(IUIDataProvidingService& dataProvidingService, const UIDataKeyRoot& dataKey,
                        std::vector<ConditionalNavigationAction>& navigationActions,
                        const std::string& elseNavigationAction);

}  // namespace NavigationEvaluator

}  // namespace Tallow
