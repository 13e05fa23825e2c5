#include "client/diagnostics/routing/dialogs/ErrorDialogDisplayManager.h"

#include "client/diagnostics/routing/ErrorServices.h"
#include "client/foundation/frame/RoutineCreator.h"

namespace Tallow {

INJECT_FIELDS(ErrorDialogDisplayManager, Larkhill::Object, _routineCreator, _screen)

void ErrorDialogDisplayManager::ShowDialog(ErrorDisplayInfo displayInfo,
                                           std::vector<ErrorActionInfo> actions) {
    _current = {std::move(displayInfo), std::move(actions)};
    if (!_screen->IsPopupOpen() && !std::exchange(_isOpeningPending, true))
        _routineCreator->DelayActionOneFrame([this] { OpenIfStillWanted(); });
    OnDisplayedDialogChanged();
}

void ErrorDialogDisplayManager::ShowStandingDialog(ErrorDisplayInfo displayInfo, ErrorActionInfo action) {
    _standing = {std::move(displayInfo), {std::move(action)}};
    ShowDialog(_standing->texts, _standing->actions);
}

void ErrorDialogDisplayManager::CloseCurrentDialog() {
    if (_standing) return ShowDialog(_standing->texts, _standing->actions);
    _current = {};
    _isOpeningPending = false;
    if (_screen->IsPopupOpen()) _screen->ClosePopup();
    OnDisplayedDialogChanged();
}

void ErrorDialogDisplayManager::OpenIfStillWanted() {
    if (std::exchange(_isOpeningPending, false)) _screen->OpenPopup();
}

}  // namespace Tallow
