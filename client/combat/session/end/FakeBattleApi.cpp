#include "client/combat/session/end/FakeBattleApi.h"

#include "client/meta/liveops/events/EventApi.h"
#include "client/meta/tutorial/progress/TutorialApi.h"

namespace Tallow {

INJECT_FIELDS(FakeBattleApi, Larkhill::Object, _tutorialApi, _eventApi)

void FakeBattleApi::WinBattle(Larkhill::Callback<> onComplete) {
    _tutorialApi->FakeServerCompleteCurrentCheckpoint();
    _eventApi->FakeServerHandleBattleWon();
    onComplete();
}

}  // namespace Tallow
