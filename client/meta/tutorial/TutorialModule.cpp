#include "client/meta/tutorial/TutorialModule.h"

#include "client/foundation/injection/Injector.h"
#include "client/foundation/steps/Initializer.h"
#include "client/meta/tutorial/combat/TutorialCombatEventListener.h"
#include "client/meta/tutorial/combat/TutorialMessageDispatcher.h"
#include "client/meta/tutorial/heads/CutSceneTalkingHeads.h"
#include "client/meta/tutorial/heads/TutorialTalkingHeadsManager.h"
#include "client/meta/tutorial/pointers/BouncingArrow.h"
#include "client/meta/tutorial/pointers/GridCellHighlights.h"
#include "client/meta/tutorial/pointers/OverlayText.h"
#include "client/meta/tutorial/pointers/ScrimCutout.h"
#include "client/meta/tutorial/progress/TutorialApi.h"
#include "client/meta/tutorial/progress/TutorialController.h"
#include "client/meta/tutorial/progress/TutorialStateDataSource.h"
#include "client/meta/tutorial/progress/TutorialStaticDataProvider.h"
#include "client/meta/tutorial/scripts/TutorialScriptManager.h"
#include "client/meta/tutorial/telemetry/TutorialStatController.h"
#include "client/meta/tutorial/telemetry/TutorialTelemetry.h"
#include "client/meta/tutorial/TutorialServices.h"
#include "client/ui/interaction/ITutorialTargetingSystem.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/interaction/UiHighlightSystem.h"
#include "client/ui/overlays/FullScreenOverlayController.h"

namespace Tallow {

INJECT_FIELDS(TutorialServices, Larkhill::Object, NamedValues, StaticData, State, Controller, Combat,
              InputBlocker, WaitScreen, Targets, Lists, Highlights, Cells, Heads, OverlayText, Scrim, Arrow)

void TutorialModule::Configure() {
    BindConcreteType<TutorialInitialization>();
    BindConcreteType<TutorialServices>();
    BindInterfaceFromTo<ITutorialScriptManager, TutorialScriptManager>()
        .AndShareBindingWith<TutorialScriptManager>();
    BindInterfaceFromTo<ITutorialController, TutorialController>().AndShareBindingWith<TutorialController>();

    BindConcreteType<TutorialStaticDataProvider>();
    BindConcreteType<TutorialStateDataSource>();
    BindInterfaceFromTo<IGameStateParser, TutorialGameStateParser>(Scope::SINGLETON, "TutorialGameState");
    BindConcreteType<TutorialApi>();

    BindConcreteType<TutorialCombatEventListener>();
    BindConcreteType<TutorialMessageDispatcher>().AndShareBindingWith<ITutorialMessageListener>();

    BindConcreteType<TutorialTalkingHeadsManager>();
    BindInterfaceFromTo<ICutSceneTalkingHeads, CutSceneTalkingHeads>();
    BindConcreteType<TutorialHighlightGridCellManager>();
    BindConcreteType<TutorialScrimCutoutManager>();
    BindConcreteType<TutorialOverlayTextManager>();
    BindConcreteType<TutorialBouncingArrowManager>();

    // Only the full boot (`--full`) starts the services below.
    BindConcreteType<TutorialStatController>();
    BindConcreteType<TutorialTelemetryProvider>();
    BindConcreteType<TutorialTelemetryDispatcher>();
}

void TutorialInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    using Larkhill::Service;
    Initializer::Parallel({&Service<TutorialScriptManager>(), &Service<TutorialController>()},
                          std::move(onInitialized));
}

}  // namespace Tallow
