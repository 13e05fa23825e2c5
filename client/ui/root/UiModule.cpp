/*
 * Tells the injector which class stands behind each interface of the UI. AndShareBindingWith makes
 * a binding answer to a second type, so that code can ask for the interface or the class and reach
 * the same binding.
 */
#include "client/ui/root/UiModule.h"

#include "client/ui/core/UIActionRegistry.h"
#include "client/ui/core/UIDataProvidingService.h"
#include "client/ui/expressions/BasicExpressionParser.h"
#include "client/ui/interaction/InputGate.h"
#include "client/ui/interaction/TutorialTargetingIdSystem.h"
#include "client/ui/interaction/UiAllowDenyListSystem.h"
#include "client/ui/interaction/UiHighlightSystem.h"
#include "client/ui/overlays/CanvasLayersController.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/panels/PanelProvider.h"
#include "client/ui/panels/PanelService.h"
#include "client/ui/popups/PopupProvider.h"
#include "client/ui/popups/PopupService.h"
#include "client/ui/root/UIRoot.h"
#include "client/ui/root/UIServices.h"
#include "client/ui/screens/BackButton.h"
#include "client/ui/screens/NavigationTree.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "client/ui/sequences/DisparateUISequenceController.h"
#include "engine/fields/FieldList.h"

namespace Tallow {

void UiModule::Configure() {
    // UITest asks for this controller by its class, both to initialize it and to read IsActive.
    // The shared type serves code that knows just the overlay interface.
    BindConcreteType<InputBlockerController>().AndShareBindingWith<IFullScreenOverlayController>();
    BindConcreteType<WaitForNetworkScreenController>();
    BindConcreteType<CanvasLayersController>();

    // UILayerService needs ScrimProvider and UIRootBehaviour, which this module doesn't bind. The
    // root object must exist with its layers before the service is made, because PostConstruct
    // registers the layers that it finds at that moment.
    BindInterfaceFromTo<IUILayerService, UILayerService>();
    BindInterfaceFromTo<IUIDataProvidingService, UIDataProvidingService>();
    BindInterfaceFromTo<IPanelProvider, PanelProvider>();
    BindInterfaceFromTo<IUIPanelService, PanelService>().AndShareBindingWith<PanelService>();
    // Shared under the class too, because UITest::Start initializes PopupProvider by its class.
    BindInterfaceFromTo<IPopupProvider, PopupProvider>().AndShareBindingWith<PopupProvider>();
    BindInterfaceFromTo<IUIPopupService, PopupService>().AndShareBindingWith<PopupService>();
    BindInterfaceFromTo<IBasicExpressionParserService, BasicExpressionParserService>();
    BindInterfaceFromTo<IUIActionRegistry, UIActionRegistry>();
    BindInterfaceFromTo<IDisparateUISequenceController, DisparateUISequenceController>();
    // Its eight injected fields are all interfaces bound above. A service added to UIServices
    // needs a binding too.
    BindConcreteType<UIServices>();

    BindInterfaceFromTo<INavigationService, TallowNavigationManager>()
        .AndShareBindingWith<TallowNavigationManager>();
    BindConcreteType<GenericTreeHelper>();
    BindConcreteType<InitializeStatelyTreeBuilder>();
    // Eager, so that it is made with the injector instead of on the first request.
    BindInterfaceFromTo<IBackButtonInputProvider, BackButtonInputProvider>(Scope::EAGER_SINGLETON);
    BindInterfaceFromTo<IUiAllowDenyListSystem, UiAllowDenyListSystem>();
    BindInterfaceFromTo<IUiHighlightSystem, UiHighlightSystem>();
    BindInterfaceFromTo<ITutorialTargetingSystem, TutorialTargetingIdSystem>();
    BindConcreteType<InputGate>();
}

}  // namespace Tallow
