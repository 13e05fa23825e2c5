#include "client/ui/errors/ErrorDialogDataProvider.h"

#include "client/diagnostics/routing/dialogs/ErrorDialogDisplayManager.h"
#include "client/diagnostics/routing/dialogs/ErrorDialogManager.h"
#include "client/diagnostics/routing/RetryableErrorHandler.h"
#include "client/foundation/text/StringUtils.h"

namespace Tallow {

INJECT_FIELDS(ErrorDialogDataProvider, UIDataProvider, _dialogs, _display, _retries)

void ErrorDialogDataProvider::Initialize() {
    _header = AddModel(StringModel::Create("ErrorDialogHeader"));
    _message = AddModel(StringModel::Create("ErrorDialogMessage"));
    _code = AddModel(StringModel::Create("ErrorCode"));
    _diagnosticMessage = AddModel(StringModel::Create("ErrorDiagnosticMessage"));
    _isWaiting = AddModel(BoolModel::Create("ErrorDialogWaiting"));
    _buttons[0] = {AddModel(BoolModel::Create("ErrorButton1Active")),
                   AddModel(StringModel::Create("ErrorButton1Label"))};
    _buttons[1] = {AddModel(BoolModel::Create("ErrorButton2Active")),
                   AddModel(StringModel::Create("ErrorButton2Label"))};
    AddActionListener<&ErrorDialogDataProvider::OnButton1Pressed>("ErrorButton1Pressed", this);
    AddActionListener<&ErrorDialogDataProvider::OnButton2Pressed>("ErrorButton2Pressed", this);

    UpdateModels();
    Larkhill::Subscribe<&ErrorDialogDataProvider::UpdateModels>(_display->OnDisplayedDialogChanged, this);
    Larkhill::Subscribe<&ErrorDialogDataProvider::UpdateModels>(_retries->OnBeginRetry, this);
}

void ErrorDialogDataProvider::UpdateModels() {
    const ErrorDisplayInfo& info = _display->DisplayInfo();
    if (info.ErrorCode.empty()) return;  // the dialog was closed, and keeps its texts while it fades out
    _header->SetValue(info.Title);
    _message->SetValue(info.Message);
    _code->SetValue(info.ErrorCode);
    // The dialog shows this message in one line.
    _diagnosticMessage->SetValue(Larkhill::StringUtils::Replace(info.DiagnosticMessage, "\n", "   "));

    const bool isWaiting = _retries->IsWaitingForRetries();
    _isWaiting->SetValue(isWaiting);
    for (size_t i = 0; i < std::size(_buttons); ++i) {
        const bool isActive = !isWaiting && i < _display->Actions().size();
        _buttons[i].isActive->SetValue(isActive);
        if (isActive) _buttons[i].label->SetValue(_display->Actions()[i].Text);
    }
}

void ErrorDialogDataProvider::OnButton1Pressed() { _dialogs->PressButton(0); }

void ErrorDialogDataProvider::OnButton2Pressed() { _dialogs->PressButton(1); }

}  // namespace Tallow
