#pragma once

#include "client/foundation/events/Callback.h"

namespace Tallow {

class TrackController;

// Books a won battle on the device, as a server would.
class FakeBattleApi final : public Larkhill::Object {
    INJECTABLE();

  public:
    void WinBattle(Larkhill::Callback<> onComplete);

  private:
    TrackController* _trackController = nullptr;
};

}  // namespace Tallow
