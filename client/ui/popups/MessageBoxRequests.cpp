#include "client/foundation/lifecycle/ExitUtil.h"
#include "client/ui/popups/GenericMessageBox.h"

// The functions of IUIPopupService that open message boxes.
namespace Tallow {

namespace {

int32_t OpenMessageBox(IUIPopupService& popups, const char* popupId,
                       const GenericMessageBoxParameters& parameters, IUIPopupService::Options options) {
    auto data = std::make_shared<GenericMessageBoxInitData>();
    data->Parameters = parameters;
    data->Options = std::move(options);
    return popups.ActivatePopup(popupId, parameters.LayerId, data, parameters.InsertionPosition);
}

GenericMessageBoxParameters GlobalBox(const std::string& title, const std::string& message, bool localize) {
    return {.Title = title,
            .ShouldLocalizeTitle = localize,
            .Message = message,
            .ShouldLocalizeMessage = localize};
}

}  // namespace

int32_t IUIPopupService::ActivateGenericMessageBox(const GenericMessageBoxParameters& parameters,
                                                   Options options) {
    return OpenMessageBox(*this, "prefab.GenericMessageBox", parameters, std::move(options));
}

int32_t IUIPopupService::ActivateGenericMessageBox(const GenericMessageBoxParameters& parameters,
                                                   Larkhill::Action<> defaultAction) {
    return ActivateGenericMessageBox(parameters, Options{{DefaultButtonLabel, defaultAction, true}});
}

int32_t IUIPopupService::ActivateErrorMessageBox(const GenericMessageBoxParameters& parameters,
                                                 Options options) {
    return OpenMessageBox(*this, "prefab.ErrorMessageBox", parameters, std::move(options));
}

int32_t IUIPopupService::ActivateQuitConfirmationPopup() {
    return ActivateGenericMessageBox(GlobalBox("txt_message_exitapp_title", "txt_message_exitapp_body", true),
                                     Options{{.ButtonText = "txt_btn_actionbuttons_confirm",
                                              .ButtonCallback = [] { ExitUtil::CleanExit(); },
                                              .IsLoss = true},
                                             {"txt_btn_actionbuttons_cancel", {}, true}});
}

int32_t IUIPopupService::DisplayOneButtonGlobalPopup(const std::string& title, const std::string& message,
                                                     Larkhill::Action<> buttonCallback,
                                                     const std::string& buttonText, bool localizeLabels) {
    return ActivateGenericMessageBox(GlobalBox(title, message, localizeLabels),
                                     Options{{buttonText, buttonCallback, false, localizeLabels}});
}

int32_t IUIPopupService::DisplayTwoButtonGlobalPopup(const std::string& title, const std::string& message,
                                                     const std::string& buttonOneText,
                                                     const std::string& buttonTwoText,
                                                     Larkhill::Action<> buttonOneCallback,
                                                     Larkhill::Action<> buttonTwoCallback,
                                                     bool localizeLabels) {
    return ActivateGenericMessageBox(GlobalBox(title, message, localizeLabels),
                                     Options{{buttonOneText, buttonOneCallback, false, localizeLabels},
                                             {buttonTwoText, buttonTwoCallback, false, localizeLabels}});
}

int32_t IUIPopupService::DisplaySystemDialog(GenericMessageBoxParameters parameters, Options options) {
    parameters.LayerId = UILayerType::SystemPopupLayer;
    parameters.InsertionPosition = PopupPosition::NextInLine;
    return ActivateErrorMessageBox(parameters, std::move(options));
}

}  // namespace Tallow
