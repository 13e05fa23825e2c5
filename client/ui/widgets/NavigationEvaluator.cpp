#include "client/ui/widgets/NavigationEvaluator.h"

#include <algorithm>

#include "client/foundation/injection/Injector.h"
#include "client/ui/core/IUIDataProvidingService.h"
#include "client/ui/stately/INavigationService.h"
#include "client/ui/stately/StatelyState.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

void NavigationEvaluator::EvaluateNavigation(IUIDataProvidingService& dataProvidingService,
                                             const UIDataKeyRoot& dataKey,
                                             std::vector<ConditionalNavigationAction>& navigationActions,
                                             const std::string& elseNavigationAction) {
    const auto* model = dataProvidingService.TryGetModel<PrimitiveModel>(dataKey);
    auto chosen = std::ranges::find_if(
        navigationActions, [&](ConditionalNavigationAction& entry) { return model && entry.Holds(*model); });
    const std::string& action =
        chosen == navigationActions.end() ? elseNavigationAction : chosen->NavigationAction;
    auto* navigation = Larkhill::FindService<INavigationService>();
    if (navigation && !action.empty()) navigation->HandleNavigationRequest(action);
}

// Requests a transition as soon as its state is entered. The model at `_dataKey` decides which transition.
class NavigationOnStateEnter final : public StatelyBehaviour {
    INJECTABLE(StatelyBehaviour, _dataProvidingService);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_dataKey", &T::_dataKey)("_navigationActions", &T::_navigationActions);
        f("_elseNavigationAction", &T::_elseNavigationAction);
    }

    void OnStateEnter() override {
        NavigationEvaluator::EvaluateNavigation(*_dataProvidingService, _dataKey, _navigationActions,
                                                _elseNavigationAction);
    }

  private:
    IUIDataProvidingService* _dataProvidingService = nullptr;
    UIDataKeyRoot _dataKey;
    std::vector<ConditionalNavigationAction> _navigationActions;
    std::string _elseNavigationAction;
};
AUTHORED(NavigationOnStateEnter);

}  // namespace Tallow
