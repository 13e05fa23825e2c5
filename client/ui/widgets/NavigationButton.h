#pragma once

#include "client/foundation/injection/GameComponent.h"

namespace Tallow {

// Asks for a transition when the control on its object was pressed.
class NavigationButton final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_navigationAction", &T::_navigationAction)("SetNavigationAction", &T::SetNavigationAction);
    }

    void SetNavigationAction(const std::string& navAction) { _navigationAction = navAction; }
    void OnCreated() override;

  private:
    void DoButtonAction();

    std::string _navigationAction;
};

}  // namespace Tallow
