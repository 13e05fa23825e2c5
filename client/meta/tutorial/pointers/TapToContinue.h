#pragma once

#include "client/foundation/events/Callback.h"
#include "client/foundation/injection/GameComponent.h"

namespace Tallow {

// A component of a button that is active only while something is waiting for its tap.
class TapToContinue final : public Larkhill::GameComponent {
  public:
    void SetOnContinueAction(Larkhill::Callback<> continueAction);  // null hides the button
    void OnCreated() override;

  private:
    void HandleTap() { _continueAction(); }

    Larkhill::Callback<> _continueAction;
};

}  // namespace Tallow
