#pragma once

#include "client/foundation/events/Callback.h"

namespace Tallow {

class EventApi;
class TutorialApi;

// Records a won battle on the device, as a server would.
class FakeBattleApi final : public Larkhill::Object {
    INJECTABLE();

  public:
    void WinBattle(Larkhill::Callback<> onComplete);

  private:
    TutorialApi* _tutorialApi = nullptr;
    EventApi* _eventApi = nullptr;
};

}  // namespace Tallow
