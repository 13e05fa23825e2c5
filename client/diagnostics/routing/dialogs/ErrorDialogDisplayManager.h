#pragma once

#include <optional>
#include <vector>

#include "client/diagnostics/routing/messages/ErrorDisplayInfoProvider.h"
#include "client/foundation/events/Event.h"

namespace Tallow {

class IErrorDialogScreen;
class RoutineCreator;

// Owns the one popup and what it shows. It opens a frame after it was asked for; a new error only changes it.
class ErrorDialogDisplayManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    Larkhill::Event<> OnDisplayedDialogChanged;

    const ErrorDisplayInfo& DisplayInfo() const { return _current.texts; }
    const std::vector<ErrorActionInfo>& Actions() const { return _current.actions; }

    void ShowDialog(ErrorDisplayInfo displayInfo, std::vector<ErrorActionInfo> actions);
    // One with nothing behind it to go back to: it shows whenever no other does.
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
