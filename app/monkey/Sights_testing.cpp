#include "app/monkey/Sights_testing.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <iterator>

#include "app/LawnHand.h"
#include "client/meta/progression/TrackController.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/layers/IUILayerService.h"
#include "client/ui/layers/UILayer.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

void Sights::Look() {
    if (!Larkhill::Injector::Instance()) return;
    const bool isFirst = _allScreens.empty();
    for (const auto& space : Player::Get<TallowNavigationManager>().Navspaces()) {
        const StatelyState* state = space->GetCurrentState();
        if (state && state->Mode() == StatelyStateMode::Active) _screens.insert(state->Name());
        if (!isFirst) continue;
        for (StatelyState* each :
             space->GetRootState()->Object().GetAllBelow<StatelyState>(Engine::Include::Inactive))
            if (!each->AsMachine()) _allScreens.insert(each->Name());
    }
    for (UILayerType type : {UILayerType::GlobalPopupLayer, UILayerType::SystemPopupLayer})
        if (const UILayer* layer = Player::Get<IUILayerService>().GetLayer(type))
            for (const Engine::SceneObject* shown : layer->Object().Children())
                if (shown->IsActive()) _dialogs.insert(shown->Name());

    const auto battle = [] { return Player::Get<TrackController>().GetCurrentLevelBattleIdString(); };
    if (LawnHand::IsInBattle()) _battles.insert(battle());
    if (Player::Get<ITutorialScriptManager>().HasActiveTutorial()) _lessons.insert(battle());
}

std::string Sights::Summary() const {
    std::set<std::string> unseen;
    std::ranges::set_difference(_allScreens, _screens, std::inserter(unseen, unseen.end()));
    return fmt::format("battles {}\nlessons at {}\n{} of {} screens, not {}\ndialogs {}\n",
                       fmt::join(_battles, " "), fmt::join(_lessons, " "), _allScreens.size() - unseen.size(),
                       _allScreens.size(), fmt::join(unseen, " "), fmt::join(_dialogs, " "));
}

}  // namespace Tallow
