#pragma once

#include "client/debug/menu/DebugMenuRegistry.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

using Brindle::DebugMenu::DebugMenuRegistry;
using Brindle::DebugMenu::Register;

// Owns the commands of one area of the menu. The commands end with the manager, so few managers need an
// OnAppReset.
class DebugManager : public Larkhill::Object, public IInitializable {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) final {
        if (!std::exchange(_isSetUp, true)) SetUp();
        onInitialized();
    }

  private:
    virtual void SetUp() = 0;

    bool _isSetUp = false;
};

}  // namespace Tallow
