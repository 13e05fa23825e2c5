#pragma once

#include <string_view>

#include "client/foundation/events/Callback.h"

namespace Tallow {

class INavigationService;

// Asks for a navigation and calls back when the screens have come to rest. A name that no state accepts never
// completes. It waits for one at a time: a new one takes the place of the last.
class NavigationWait final : public Larkhill::Object {
  public:
    void Navigate(INavigationService& navigation, std::string_view transitionName,
                  Larkhill::Callback<> onComplete);
    void Await(INavigationService& navigation, Larkhill::Callback<> onComplete);  // one that another asks for

  private:
    void StopListening();
    void OnComplete();

    INavigationService* _navigation = nullptr;  // while it waits
    Larkhill::Callback<> _onComplete;
};

}  // namespace Tallow
