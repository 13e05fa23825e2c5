#pragma once

#include "client/foundation/events/Callback.h"
#include "client/foundation/injection/GameComponent.h"

namespace Tallow {

// On a button that is there while somebody waits for its tap.
class TapToContinue final : public Larkhill::GameComponent {
  public:
    void SetOnContinueAction(Larkhill::Callback<> continueAction);  // for one tap; none hides the button
    void OnCreated() override;

  private:
    void HandleTap() { _continueAction(); }

    Larkhill::Callback<> _continueAction;
};

}  // namespace Tallow
