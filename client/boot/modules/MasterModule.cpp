/*
 * Puts the services of the client together by installing a module for each area, and binds two
 * classes itself. It runs no step of the boot: the order of this list settles which binding of a
 * type is used, while the phases of the boot settle which step runs when. If two modules bind the
 * same type, moving one of them past the other changes the service that callers get.
 */
#include "client/boot/modules/MasterModule.h"

#include "client/boot/accounts/AccountsModule.h"
#include "client/boot/compliance/ComplianceModule.h"
#include "client/boot/identity/IdentityModule.h"
#include "client/boot/modules/BootModule.h"
#include "client/boot/modules/KestrelModule.h"
#include "client/combat/board/BoardCells.h"
#include "client/combat/CombatModule.h"
#include "client/combat/presentation/PresentationModule.h"
#include "client/combat/rating/DynamicDifficultyController.h"
#include "client/config/ConfigModule.h"
#include "client/content/audio/AudioModule.h"
#include "client/content/binders/DownloadUiModule.h"
#include "client/content/gameassets/GameResourcesModule.h"
#include "client/content/localization/LocalizationSteps.h"
#include "client/diagnostics/automation/Automation.h"
#include "client/diagnostics/crash/CrashReportModule.h"
#include "client/diagnostics/routing/ErrorHandlerModule.h"
#include "client/foundation/modules/SystemModule.h"
#include "client/gameflow/GameStateModule.h"
#include "client/gameflow/landing/LandingModule.h"
#include "client/meta/crashkeys/CrashPlayerDataInfo.h"
#include "client/meta/deeplinks/DeeplinkModule.h"
#include "client/meta/economy/api/InventoryModule.h"
#include "client/meta/economy/EconomyModule.h"
#include "client/meta/economy/energy/EnergyModule.h"
#include "client/meta/liveops/LiveOpsModule.h"
#include "client/meta/navigation/SupportModule.h"
#include "client/meta/progression/ProgressionModule.h"
#include "client/meta/progression/survey/LevelDifficultySurveyProvider.h"
#include "client/meta/progression/town/RoamlyMapCameraFocuser.h"
#include "client/meta/social/SocialModule.h"
#include "client/meta/store/boosts/BoostStoreModule.h"
#include "client/meta/store/module/StoreModule.h"
#include "client/meta/tutorial/TutorialModule.h"
#include "client/meta/units/UnitsModule.h"
#include "client/namedvalues/NamedValueModule.h"
#include "client/network/NetworkModule.h"
#include "client/network/remotelog/RemoteLogLogger.h"
#include "client/persistence/records/LocalRecordsModule.h"
#include "client/telemetry/TelemetryModule.h"
#include "client/ui/database/UIDatabaseModule.h"
#include "client/ui/errors/ErrorDialogModule.h"
#include "client/ui/networkstatus/NetworkStatusModule.h"
#include "client/ui/root/UiModule.h"

namespace Tallow {

void MasterModule::Configure() {
    // As the first in the list, BootModule can be overridden by the modules below. The
    // FullBootModule that it installs can override them in turn, because it comes after the whole
    // list. For example, KestrelModule, eleventh here, binds IIdentityProvider to
    // DevicePrefsIdentityProvider; in the full boot, FullBootModule binds it again later, and so
    // KestrelKeystoneIdentityProvider wins over it.
    Install<BootModule>();
    Install<SystemModule>();
    Install<ErrorHandlerModule>();
    Install<CrashReportModule>();
    Install<AutomationModule>();
    Install<LocalRecordsModule>();

    Install<NamedValueModule>();
    Install<NetworkModule>();
    Install<RemoteLogModule>();
    Install<ConfigModule>();
    Install<KestrelModule>();

    Install<GameResourcesModule>();
    Install<LocalizationModule>();
    Install<AudioModule>();
    Install<UiModule>();
    // A class from the combat folder that is bound here by itself. If a module bound IBoardCells
    // too, the order would decide between the two bindings.
    BindInterfaceFromTo<IBoardCells, BoardCells>();
    Install<UIDatabaseModule>();
    Install<ErrorDialogModule>();
    Install<DownloadUiModule>();
    Install<NetworkStatusModule>();

    Install<IdentityModule>();
    Install<ComplianceModule>();
    Install<AccountsModule>();

    // The game's features.
    Install<GameStateModule>();
    Install<TelemetryModule>();
    Install<LandingModule>();
    Install<CrashKeysModule>();
    Install<LiveOpsModule>();
    Install<DeeplinkModule>();
    Install<SupportModule>();
    // No include is named after SurveyModule, CrashKeysModule or DynamicDifficultyModule, so an
    // include that seems to have no use here may be the one that brings in a module of this list.
    Install<SurveyModule>();
    Install<DynamicDifficultyModule>();
    Install<CombatModule>();
    Install<EconomyModule>();
    Install<InventoryModule>();
    Install<EnergyModule>();
    Install<UnitsModule>();
    Install<SocialModule>();
    Install<TutorialModule>();
    Install<ProgressionModule>();
    // Bound without an interface, so code that needs it asks for the class itself.
    BindConcreteType<RoamlyMapCameraFocuser>();
    Install<BoostStoreModule>();
    Install<StoreModule>();
    Install<PresentationModule>();
}

}  // namespace Tallow
