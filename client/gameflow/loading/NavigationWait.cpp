#include "client/gameflow/loading/NavigationWait.h"

#include "client/ui/stately/INavigationService.h"

namespace Tallow {

void NavigationWait::Navigate(INavigationService& navigation, std::string_view transitionName,
                              Larkhill::Callback<> onComplete) {
    Await(navigation, std::move(onComplete));
    navigation.HandleNavigationRequest(transitionName);
}

void NavigationWait::Await(INavigationService& navigation, Larkhill::Callback<> onComplete) {
    StopListening();
    _navigation = &navigation;
    _onComplete = std::move(onComplete);
    Subscribe<&NavigationWait::OnComplete>(navigation.NavTransitionComplete, this);
}

void NavigationWait::StopListening() {
    if (_navigation) Unsubscribe<&NavigationWait::OnComplete>(_navigation->NavTransitionComplete, this);
    _navigation = nullptr;
}

void NavigationWait::OnComplete() {
    StopListening();
    _onComplete();
}

}  // namespace Tallow
