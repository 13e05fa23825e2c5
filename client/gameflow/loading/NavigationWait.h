#pragma once

#include <string_view>

#include "client/foundation/events/Callback.h"

namespace Tallow {

class INavigationService;

// Requests a navigation, and calls back at the next NavTransitionComplete. If no navigation space accepts the
// transition, the request is ignored, and the callback waits for the end of a later navigation. A new call of
// Navigate or Await replaces the callback that is waiting.
class NavigationWait final : public Larkhill::Object {
  public:
    void Navigate(INavigationService& navigation, std::string_view transitionName,
                  Larkhill::Callback<> onComplete);
    // Waits for a navigation that other code requests.
    void Await(INavigationService& navigation, Larkhill::Callback<> onComplete);

  private:
    void StopListening();
    void OnComplete();

    INavigationService* _navigation = nullptr;  // null: not waiting
    Larkhill::Callback<> _onComplete;
};

}  // namespace Tallow
