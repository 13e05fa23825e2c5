#include "client/combat/hud/end/FakeBattleApi.h"

#include "client/meta/progression/TrackController.h"

namespace Tallow {

INJECT_FIELDS(FakeBattleApi, Larkhill::Object, _trackController)

void FakeBattleApi::WinBattle(Larkhill::Callback<> onComplete) {
    _trackController->RegisterLevelComplete(EndCombatCause::Won);
    onComplete();
}

}  // namespace Tallow
