#include "client/debug/CombatCheatModule.h"

#include "client/debug/cheats/combat/DevelopmentBattleTools.h"
#include "client/debug/cheats/combat/PreBattleUnitSpawnController.h"
#include "client/debug/cheats/combat/previews/PreviewDebugManager.h"
#include "client/debug/cheats/combat/sandbox/SandboxNavigationDebugManager.h"

namespace Tallow {

void CombatCheatModule::Configure() {
    BindInterfaceFromTo<IBattleTools, DevelopmentBattleTools>();
    BindConcreteType<PreBattleUnitSpawnController>();
    Manage<CombatAiDebugManager>(BootPoint::AfterPlayerPhase);
    Manage<SandboxNavigationDebugManager>(BootPoint::AfterPlayerPhase);
    Manage<PreviewDebugManager>(BootPoint::AfterPlayerPhase);
}

}  // namespace Tallow
