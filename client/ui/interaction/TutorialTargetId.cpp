#include "client/ui/interaction/TutorialTargetId.h"

#include <cstdio>

#include "client/foundation/injection/Injector.h"
#include "client/ui/animation/AnimationTriggers.h"
#include "client/ui/interaction/ITutorialTargetingSystem.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/interaction/UiHighlightSystem.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(TutorialTargetId);
INJECT_FIELDS(TutorialTargetId, GameComponent, _allowDenyList)

GridCellTutorialId::GridCellTutorialId(int column, int row) {
    std::snprintf(_text, sizeof _text, "COMBAT_BOARD_%d_%d", column, row);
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
    if (_id.empty()) return;
    auto* targets = Larkhill::FindService<ITutorialTargetingSystem>();
    auto* trigger = Object().Get<AnimationTrigger>();
    auto* highlights = trigger ? Larkhill::FindService<IUiHighlightSystem>() : nullptr;
    if (isRegistered) {
        if (targets) targets->RegisterObject(_id, Object());
        if (highlights) highlights->RegisterObject(_id, *trigger);
        return;
    }
    if (targets) targets->UnregisterObject(_id, Object());
    if (highlights) highlights->UnregisterObject(_id, *trigger);
    if (trigger) trigger->Stop(true);
}

void TutorialTargetId::OnInteractAttempted() {
    if (_allowDenyList && !_id.empty()) _allowDenyList->OnTutorialIdInputTapped(_id);
}

}  // namespace Tallow
