#include "client/boot/accounts/profile/AliasRules.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/buttons/TallowButton.h"
#include "client/ui/popups/UIPopup.h"
#include "client/ui/widgets/InputFields.h"
#include "engine/anim/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/Label.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

// Asks for an alias that follows AliasRules, and closes with its default action once the alias is set.
class PlayerCreateAliasPopup final : public UIPopup {
    INJECTABLE(UIPopup, _displayNameHelper, _namedValueService, _localizationManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIPopup::Fields(f);
        f("_errorMessageText", &T::_errorMessageText)("_submitAliasBtn", &T::_submitAliasBtn);
        f("_aliasInputField", &T::_aliasInputField)("_pendingChangeMessage", &T::_pendingChangeMessage);
    }

    bool Initialize(const PopupInitializationDetails& details) override {
        const bool isInitialized = UIPopup::Initialize(details);
        _aliasInputField->SetText("");
        _aliasInputField->SetMaxCharCount(_namedValueService->IntValue(NamedInts::PlayerAliasMaximumLength));
        DisplayErrorMessage({});
        SetPending(false);
        return isInitialized;
    }

  private:
    void OnFirstInitialize() override {
        UIPopup::OnFirstInitialize();
        _submitAliasBtn->Clicked.Listen(*this, [this] { SubmitAlias(); });
        _aliasInputField->TextChanged.Listen(*this, [this](const std::string&) { VerifyAliasChange(); });
    }

    // Closes the popup, unless it is too late to take back a submitted alias.
    void OnCloseButton() override {
        if (!_pendingChange || _displayNameHelper->TakeBackNickname()) CloseWithoutAction();
    }
    Engine::SceneObject* EnterAnswer() const override { return &_submitAliasBtn->Object(); }

    bool VerifyAliasChange() {
        const std::string_view flaw = AliasRules::FindFlaw(_aliasInputField->Text(), *_namedValueService);
        DisplayErrorMessage(flaw);
        return flaw.empty();
    }

    void SubmitAlias() {
        if (_pendingChange || !VerifyAliasChange()) return;
        SetPending(true);
        _displayNameHelper->SetNickname(_aliasInputField->Text(),
                                        {this, &PlayerCreateAliasPopup::OnCreateDisplayNameCallback});
    }

    void OnCreateDisplayNameCallback(const std::string&, SetNameErrorStatus status) {
        if (!_pendingChange || IsClosing()) return;
        SetPending(false);
        if (status == SetNameErrorStatus::NoError) return CloseWithDefaultAction();
        DisplayErrorMessage(AliasRules::ConvertErrorStatusToLocId(status));
    }

    void SetPending(bool isPending) {
        _pendingChange = isPending;
        _aliasInputField->Object().SetActive(!isPending);
        _pendingChangeMessage->SetActive(isPending);
    }

    // Shows the text with the localization key `locId`. An empty key clears the message.
    void DisplayErrorMessage(std::string_view locId) {
        _errorMessageText->SetText(
            locId.empty() ? ""
                          : _localizationManager->Translate(locId, AliasRules::Limits(*_namedValueService)));
        _errorMessageText->Object().SetActive(!locId.empty());
    }

    KestrelKeystoneDisplayNameHelper* _displayNameHelper = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    const ILocalizationManager* _localizationManager = nullptr;

    Engine::Ref<Engine::Label> _errorMessageText;
    Engine::Ref<TallowButton> _submitAliasBtn;
    Engine::Ref<LimitedLengthInputField> _aliasInputField;
    Engine::Ref<Engine::SceneObject> _pendingChangeMessage;
    bool _pendingChange = false;
};
AUTHORED(PlayerCreateAliasPopup);

}  // namespace Tallow
