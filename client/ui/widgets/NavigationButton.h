#pragma once

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

// Requests a transition when the control on its object is pressed.
class NavigationButton final : public Larkhill::GameComponent, public ITransitionSource {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_navigationAction", &T::_navigationAction)("SetNavigationAction", &T::SetNavigationAction);
    }

    void SetNavigationAction(const std::string& navAction) { _navigationAction = navAction; }
    std::string_view RequestedTransition() const override { return _navigationAction; }
    void OnCreated() override;

  private:
    void DoButtonAction();

    std::string _navigationAction;
};

}  // namespace Tallow
