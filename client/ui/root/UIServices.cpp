/*
 * Fills the map that GetProvider reads, once the services are injected. The key is the declared
 * type of each field, so callers ask for an interface, such as IUIPanelService, and not for
 * PanelService.
 */
#include "client/ui/root/UIServices.h"

namespace Tallow {

INJECT_FIELDS(UIServices, Larkhill::Object, _dataProvidingService, _layerService, _panelProvider,
              _panelService, _popupProvider, _popupService, _basicExpressionParserService, _actionRegistry)

void UIServices::PostConstruct() {
    RegisterServiceProvider(_panelProvider);
    RegisterServiceProvider(_panelService);
    RegisterServiceProvider(_popupProvider);
    RegisterServiceProvider(_popupService);
    RegisterServiceProvider(_dataProvidingService);
    RegisterServiceProvider(_layerService);
    RegisterServiceProvider(_basicExpressionParserService);
    RegisterServiceProvider(_actionRegistry);
}

}  // namespace Tallow
