#pragma once

#include "client/foundation/events/Callback.h"

namespace Tallow {

class EventApi;

// Books a won battle on the device, as a server would.
class FakeBattleApi final : public Larkhill::Object {
    INJECTABLE();

  public:
    void WinBattle(Larkhill::Callback<> onComplete);

  private:
    EventApi* _eventApi = nullptr;
};

}  // namespace Tallow
