#include "client/ui/errors/ErrorDialogModule.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/diagnostics/routing/ErrorServices.h"
#include "client/diagnostics/routing/messages/ErrorMessages.h"
#include "client/ui/core/IUIDataProvidingService.h"
#include "client/ui/errors/ErrorDialogDataProvider.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/popups/IUIPopupService.h"

namespace Tallow {

namespace {

// Translates the texts of errors. If an error comes before the boot has loaded any texts, this loads the
// built-in ones.
class ErrorTranslations final : public Larkhill::Object, public IErrorTranslations {
    INJECTABLE(Larkhill::Object, _localization);

  public:
    bool HasTranslation(std::string_view key) const override { return Texts().HasTranslation(key); }
    std::string Translate(std::string_view key) const override { return Texts().Translate(key); }

  private:
    const ILocalizationManager& Texts() const {
        if (!_localization->HasTranslation(ErrorMessages::GameErrorMessage.TitleId))
            _localization->LoadBuiltinStrings();
        return *_localization.Get();
    }

    Larkhill::Provider<ILocalizationManager> _localization;
};

class ErrorDialogScreen final : public Larkhill::Object, public IErrorDialogScreen {
    INJECTABLE(Larkhill::Object, _popups, _data, _inputBlocker);

  public:
    // ClosePopup doesn't remove the provider, so that the popup still has its texts while it fades out.
    void OpenPopup() override {
        if (!_data->HasDataProviderOfType(DataProviderType::Of<ErrorDialogDataProvider>()))
            _data->AddDataProvider<ErrorDialogDataProvider>();
        ClosePopup();  // or else an error popup that still waits to be shown would come up as a second one
        _popupId = _popups->ActivatePopup("prefab.ui_ErrorDialog", kLayer);
    }
    bool IsPopupOpen() const override { return _popupId != kNoPopup && _popups->IsPopupActive(_popupId); }
    void ClosePopup() override { _popups->DeactivatePopup(kLayer, std::exchange(_popupId, kNoPopup)); }

    void SetInputBlocked(bool isBlocked) override {
        if (isBlocked)
            _inputBlocker->ShowIfFirstReference(kInputBlockerId);
        else
            _inputBlocker->ForceHideIfReferenced(kInputBlockerId, false);
    }

  private:
    static constexpr UILayerType kLayer = UILayerType::SystemPopupLayer;
    static constexpr int32_t kNoPopup = IUIPopupService::INVALID_ID;
    static constexpr const char* kInputBlockerId = "ErrorDialogManager";

    Larkhill::Provider<IUIPopupService> _popups;
    Larkhill::Provider<IUIDataProvidingService> _data;
    Larkhill::Provider<InputBlockerController> _inputBlocker;
    int32_t _popupId = kNoPopup;
};

}  // namespace

void ErrorDialogModule::Configure() {
    BindInterfaceFromTo<IErrorTranslations, ErrorTranslations>();
    BindInterfaceFromTo<IErrorDialogScreen, ErrorDialogScreen>();
}

}  // namespace Tallow
