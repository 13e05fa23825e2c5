#include "client/ui/interaction/TutorialTargetId.h"

#include "client/foundation/injection/Injector.h"
#include "client/ui/interaction/ITutorialTargetingSystem.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(TutorialTargetId);
INJECT_FIELDS(TutorialTargetId, GameComponent, _allowDenyList)

std::string GetGridCellTutorialId(int column, int row) {
    return "COMBAT_BOARD_" + std::to_string(column) + '_' + std::to_string(row);
}

void TutorialTargetId::OnCreated() {
    if (auto* selectable = Object().Get<ITallowSelectable>())
        Subscribe<&TutorialTargetId::OnInteractAttempted>(selectable->OnInteractAttempted, this);
}

void TutorialTargetId::OverrideId(std::string newId) {
    SetRegistered(false);
    _id = std::move(newId);
    SetRegistered(true);
}

void TutorialTargetId::SetRegistered(bool isRegistered) {
    auto* targets = _id.empty() ? nullptr : Larkhill::FindService<ITutorialTargetingSystem>();
    if (targets && isRegistered) targets->RegisterObject(_id, Object());
    if (targets && !isRegistered) targets->UnregisterObject(_id, Object());
}

void TutorialTargetId::OnInteractAttempted() {
    if (_allowDenyList && !_id.empty()) _allowDenyList->OnTutorialIdInputTapped(_id);
}

}  // namespace Tallow
