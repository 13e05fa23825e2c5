#include "client/ui/root/UIRoot.h"

#include "client/ui/core/IUIDataProvidingService.h"
#include "client/ui/core/UIActionRegistry.h"
#include "client/ui/panels/IUIPanelService.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(UIRootBehaviour);
INJECT_FIELDS(UIRootBehaviour, GameComponent, _dataProvidingService, _actionRegistry, _panelService)
INJECT_FIELDS(UILayerService, UILayerManager, _scrims, _uiRootBehaviour)

void UIRootBehaviour::OnFrame(float) {
    if (_dataProvidingService) _dataProvidingService->Update();
    if (_actionRegistry) _actionRegistry->Update();
}

void UIRootBehaviour::OnLateFrame() {
    if (_panelService) _panelService->LateUpdate();
}

// Registers all layers below the UI root. Inactive layers are included, because the root itself is still
// inactive while the injector is built.
void UILayerService::PostConstruct() {
    SetScrimProvider(_scrims);
    for (UILayer* layer : _uiRootBehaviour->Object().GetAllBelow<UILayer>(Engine::Include::Inactive))
        RegisterLayer(*layer);
}

}  // namespace Tallow
