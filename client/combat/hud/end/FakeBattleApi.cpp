#include "client/combat/hud/end/FakeBattleApi.h"

namespace Tallow {

void FakeBattleApi::WinBattle(Larkhill::Callback<> onComplete) { onComplete(); }

}  // namespace Tallow
