#include "client/ui/interaction/InputGate.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/interaction/TutorialTargetId.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

INJECT_FIELDS(InputGate, Larkhill::Object, _allowDenyList, _uiNavigationService, _gameEventManager)

bool InputGate::CanInteract(const Engine::SceneObject& object, bool ignoreAllowDenyList,
                            bool ignorePanelTransitions) const {
    return (ignoreAllowDenyList || _allowDenyList->IsObjectAllowed(object)) &&
           (ignorePanelTransitions || !_uiNavigationService->IsInTransition());
}

void InputGate::CheckIsOnDenyList(const Engine::SceneObject& object) {
    const auto* target = object.Get<TutorialTargetId>();
    if (target && _allowDenyList->IsTutorialIdOnDenyList(target->ID()))
        _gameEventManager->Broadcast(GameEvents::Application::OnDenyAction, {target->ID()});
}

void InputGate::ReportTargetInteract(const Engine::SceneObject& object) {
    const auto* target = object.Get<TutorialTargetId>();
    if (target && !target->ID().empty())
        _gameEventManager->Broadcast(GameEvents::Application::OnTutorialTargetInteract,
                                     std::string(target->ID()));
}

}  // namespace Tallow
