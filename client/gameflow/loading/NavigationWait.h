#pragma once

#include <string_view>

#include "client/foundation/events/Callback.h"

namespace Tallow {

class INavigationService;

// Requests a navigation, and calls back when the navigation is complete. If no navigation state accepts the
// transition's name, the callback is never called. A new request replaces the previous request and its
// callback.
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
