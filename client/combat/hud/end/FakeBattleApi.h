#pragma once

#include "client/foundation/events/Callback.h"

namespace Tallow {

// Books a won battle on the device, as a server would.
class FakeBattleApi final : public Larkhill::Object {
  public:
    void WinBattle(Larkhill::Callback<> onComplete);
};

}  // namespace Tallow
