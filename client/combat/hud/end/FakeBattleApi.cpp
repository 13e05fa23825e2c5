#include "client/combat/hud/end/FakeBattleApi.h"

#include "client/meta/liveops/events/EventApi.h"

namespace Tallow {

INJECT_FIELDS(FakeBattleApi, Larkhill::Object, _eventApi)

void FakeBattleApi::WinBattle(Larkhill::Callback<> onComplete) {
    _eventApi->FakeServerHandleBattleWon();
    onComplete();
}

}  // namespace Tallow
