#pragma once

#include "client/foundation/events/Callback.h"
#include "client/foundation/injection/GameComponent.h"

namespace Tallow {

// A component of the button that the player taps to go on. The button is active only while some code waits
// for a tap on it.
class TapToContinue final : public Larkhill::GameComponent {
  public:
    void SetOnContinueAction(Larkhill::Callback<> continueAction);  // null hides the button
    void OnCreated() override;

  private:
    void HandleTap() { _continueAction(); }
    void OnApplicationFocused(bool hasFocus);

    Larkhill::Callback<> _continueAction;
};

}  // namespace Tallow
