#pragma once

#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

class ErrorDialogDisplayManager;
class ErrorDialogManager;
class RetryableErrorHandler;

// Publishes the texts of the error dialog, and handles its two buttons.
class ErrorDialogDataProvider final : public UIDataProvider {
    INJECTABLE();

  public:
    void Initialize() override;

  private:
    struct ButtonModels {
        ModelRef<BoolModel> isActive;
        ModelRef<StringModel> label;
    };

    void UpdateModels();
    void OnButton1Pressed();
    void OnButton2Pressed();

    ErrorDialogManager* _dialogs = nullptr;
    ErrorDialogDisplayManager* _display = nullptr;
    RetryableErrorHandler* _retries = nullptr;
    ModelRef<StringModel> _header, _message, _code, _diagnosticMessage;
    ModelRef<BoolModel> _isWaiting;
    ButtonModels _buttons[2];
};

}  // namespace Tallow
