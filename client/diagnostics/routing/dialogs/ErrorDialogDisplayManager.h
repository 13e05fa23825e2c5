#pragma once

#include <optional>
#include <vector>

#include "client/diagnostics/routing/messages/ErrorDisplayInfoProvider.h"
#include "client/foundation/events/Event.h"

namespace Tallow {

class IErrorDialogScreen;
class RoutineCreator;

// Controls the popup for errors and what it shows. The popup opens one frame after ShowDialog. While it is
// open, ShowDialog only changes its content.
class ErrorDialogDisplayManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    Larkhill::Event<> OnDisplayedDialogChanged;

    const ErrorDisplayInfo& DisplayInfo() const { return _current.texts; }
    const std::vector<ErrorActionInfo>& Actions() const { return _current.actions; }

    void ShowDialog(ErrorDisplayInfo displayInfo, std::vector<ErrorActionInfo> actions);
    // Shows a dialog that never closes. ShowDialog can replace it with another dialog for a while: when that
    // other dialog closes, the standing dialog is shown again.
    void ShowStandingDialog(ErrorDisplayInfo displayInfo, ErrorActionInfo action);
    void CloseCurrentDialog();

  private:
    struct Dialog {
        ErrorDisplayInfo texts;
        std::vector<ErrorActionInfo> actions;
    };

    void OpenIfStillWanted();

    Dialog _current;
    std::optional<Dialog> _standing;
    bool _isOpeningPending = false;
    RoutineCreator* _routineCreator = nullptr;
    Larkhill::Provider<IErrorDialogScreen> _screen;
};

}  // namespace Tallow
