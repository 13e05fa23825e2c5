#include "client/debug/cheats/meta/MetaCheatModule.h"

#include "client/boot/lifecycle/EntryPoint.h"
#include "client/debug/cheats/meta/api/CheatApis.h"
#include "client/debug/cheats/meta/flow/FlowManagers.h"
#include "client/debug/cheats/meta/flow/LiveOpsManagers.h"
#include "client/debug/cheats/meta/flow/TrackManagers.h"
#include "client/debug/cheats/meta/flow/UnitManagers.h"
#include "client/debug/cheats/meta/owned/DeviceManagers.h"
#include "client/debug/cheats/meta/owned/InventoryCheatController.h"
#include "client/debug/cheats/meta/owned/MetaDebugManager.h"
#include "client/debug/cheats/meta/owned/MockPurchases.h"
#include "client/debug/cheats/meta/owned/ServerManagers.h"
#include "client/debug/cheats/meta/owned/StoreManagers.h"
#include "client/debug/cheats/meta/owned/TimeCheat.h"
#include "client/gameflow/machine/VoidGameState.h"

namespace Tallow {

void MetaCheatModule::Configure() {
    using enum BootPoint;
    BindConcreteType<InventoryCheatApi>();
    BindConcreteType<EnergyCheatApiV2>();
    BindConcreteType<CheckpointCheatApi>();
    BindConcreteType<FeatureUnlockCheatApi>();
    BindConcreteType<SeedDonationCheatApiV2>();
    BindConcreteType<TutorialCheatApi>();
    BindConcreteType<TimeCheatApi>();
    BindConcreteType<PlayerSessionCheatApi>();
    BindConcreteType<DebugProgressionCheatApiV2>();
    BindConcreteType<InventoryCheatController>();
    BindConcreteType<VoidGameState>();
    BindInterfaceFromTo<ITimeOffset, CheatTimeOffset>();
    BindInterfaceFromTo<KestrelMtxServiceWrapper, CheatMtxServiceWrapper>()
        .AndShareBindingWith<CheatMtxServiceWrapper>();
    BindInterfaceFromTo<TransactionController, TransactionCheatController>()
        .AndShareBindingWith<TransactionCheatController>();

    Manage<PlayerSessionDebugMenu>(AfterPlayerPhase);
    Manage<TimeDebugManager>(AfterPlayerPhase);
    Manage<PlayerInventoryDebugManager>(AfterPlayerPhase);
    Manage<PlayerLivesDebugManager>(AfterPlayerPhase);
    Manage<MetaDebugManager>(AfterPlayerPhase);
    Manage<GameNavigationDebugManager>(AfterPlayerPhase);
    Manage<GameLandingDebugManager>(AfterPlayerPhase);
    Manage<FtueDebugManager>(AfterPlayerPhase);
    Manage<CutSceneDebugManager>(AfterPlayerPhase);
    Manage<TrackDebugManager>(AfterPlayerPhase);
    Manage<DynamicDifficultyDebugManager>(AfterPlayerPhase);
    Manage<ToastDebugManager>(AfterPlayerPhase);
    Manage<EventDebugManager>(AfterPlayerPhase);
    Manage<RateMyAppDebugManager>(AfterPlayerPhase);
    Manage<PreBattleUnitSpawnDebugManager>(AfterPlayerPhase);
    Manage<UnitIntroDebugManager>(AfterPlayerPhase);
    Manage<UnitDetailsDebugManager>(AfterPlayerPhase);
    Manage<ThreatVectorDebugManager>(AfterPlayerPhase);
    Manage<TalkingHeadDebugManager>(AfterPlayerPhase);

    // These managers need services that only the full boot starts.
    if (!EntryPoint::UsesFullBoot) return;
    Manage<InventoryDebugManager>(AfterPlayerPhase);
    Manage<InventoryInfoDebugMenu>(AfterPlayerPhase);
    Manage<EnergyDebugManager>(AfterPlayerPhase);
    Manage<MetaPlantDebugManager>(AfterPlayerPhase);
    Manage<DonationsDebugManager>(AfterPlayerPhase);
    Manage<StoreDebugManager>(AfterPlayerPhase);
    Manage<QuickStoreDebugManager>(AfterPlayerPhase);
}

}  // namespace Tallow
