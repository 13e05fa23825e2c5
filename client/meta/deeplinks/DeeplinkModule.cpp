/*
 * Registers the deeplink services by their concrete types, from the handler that receives links to
 * the managers, processor and registry that carry them out.
 */
#include "client/meta/deeplinks/DeeplinkModule.h"

#include "client/meta/deeplinks/actions/EventBroadcast.h"
#include "client/meta/deeplinks/DeeplinkHandler.h"
#include "client/meta/deeplinks/DeeplinkInitialization.h"
#include "client/meta/deeplinks/DeeplinkNavigationManager.h"
#include "client/meta/deeplinks/hooks/DeeplinkUiDataManager.h"

namespace Tallow {

void DeeplinkModule::Configure() {
    BindConcreteType<DeeplinkHandler>();
    BindConcreteType<CriticalGameStateEvaluator>();
    BindConcreteType<DeeplinkNavigationManager>();
    // The actions are not bound, because DeeplinkNavigationManager creates a new one for each part
    // of a link.
    BindConcreteType<NavigationActionProcessor>();
    BindConcreteType<EventBroadcastHandlerRegistry>();
    BindConcreteType<DeeplinkUiScrollDataManager>();
    BindConcreteType<DeeplinkRoamlyMapsNavigationDataManager>();
    BindConcreteType<DeeplinkNativeWrapper>();
    BindConcreteType<DeeplinkInitialization>();
}

}  // namespace Tallow
