#include "client/content/localization/ILocalizationManager.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/navigation/PetitionReportFactory.h"
#include "client/meta/social/profiles/PublicProfileDataManager.h"
#include "client/network/account/ToSApi.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/stately/INavigationService.h"
#include "client/ui/widgets/InputFields.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Lets the player report another player, whose profile is open: they choose a reason, add a comment, and are
// thanked.
class ToSReportingDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _navigationService, _tosApi, _reportFactory, _profiles, _localizationManager,
               _dataTransfer, _ageCompliance, _errorRouter);
    using Self = ToSReportingDataProvider;

    void Initialize() override {
        if (const PublicPlayerInfo* info = _profiles->PlayerInfo()) {
            _report.TargetUserId = info->Id;
            _report.TargetPersonaName = info->Alias;
            _shownName = info->GetAliasOrSafeName();
        }
        const ILocalizationManager& texts = *_localizationManager;
        AddModel(
            StringModel::Create("ReportingPlayerName", texts.Translate("GENERIC_PLAYER_NAME", {_shownName})));
        AddModel(StringModel::Create("ToSReportingTitle", texts.Translate("TOS_TITLE")));
        AddModel(StringModel::Create("ReasonLabel1", texts.Translate("REPORT_REASON_TITLE") + ":"));
        AddModel(StringModel::Create("ReasonLabel2", texts.Translate("GENERIC_REASON_LABEL") + ":"));
        AddModel(BoolModel::Create("IsOfAge", _ageCompliance->IsOfAge()));

        AddActionListener<&Self::OnCheatButtonClicked>("onCheatButtonClicked", this);
        AddActionListener<&Self::OnInappropriateButtonClicked>("onInappropriateButtonClicked", this);
        AddActionListener<&Self::ReturnToProfile>("closePanel", this);
        AddActionListener<&Self::OnBackButtonClicked>("onBackButtonClicked", this);
        AddActionListener<&Self::OnReportButtonClicked>("onReportButtonClicked", this);
        AddActionListener<&Self::OnCommentAdded>("onCommentAdded", this);
    }

    void OnCheatButtonClicked() {
        _report.ContentText = "";
        ChooseReason("GENERIC_CHEATING", ComplainType::Cheating, ContentType::Text,
                     GameContentType::SharedScreenshot);
    }

    void OnInappropriateButtonClicked() {
        _report.ContentText = _shownName;
        ChooseReason("WARNING_REASON_USERNAME", ComplainType::InappropriateName, ContentType::Name,
                     GameContentType::UserName);
    }

    void ChooseReason(std::string_view locId, ComplainType complaint, ContentType content,
                      GameContentType gameContent) {
        _report.ComplainType = complaint;
        _report.ContentType = content;
        _report.GameContentType = gameContent;
        _reasonInfo->SetValue(_localizationManager->Translate(locId));
        _navigationService->HandleNavigationRequest("petition_data");
    }

    // Stores the player's comment. A "ui.Field" passes its text as the first parameter, and a
    // TallowInputField passes its text through the data transfer.
    void OnCommentAdded(ActionParams params) {
        const std::string* text = params.Get<std::string>(0);
        _comment->SetValue(
            text ? *text : _dataTransfer->ReceiveData<InputFieldEntry>().value_or(InputFieldEntry()).Entry);
    }

    void OnReportButtonClicked() {
        _isReporting->SetValue(true);
        _report.Subject = _comment->Value();
        _tosApi->SendReport({this, &Self::OnCompleted}, _reportFactory->CreateReport(_report));
    }

    void OnCompleted(const ReportReceivedEventArgs& result) {
        _isReporting->SetValue(false);
        if (!result.Succeeded) {
            _errorRouter->OnError(
                TallowError::Builder(ClientErrorCode::ToSReportingFailed, result.MessageFromServer)
                    .SetIgnorableObject(DoNothingIgnorableObject::Instance));
            return ReturnToProfile();
        }
        _confirmationTitle->SetValue(_localizationManager->Translate("GENERIC_REPORT_SENT_TITLE"));
        _serverResponse->SetValue(
            _localizationManager->Translate("CLUBS_REPORT_CONFIRMATION_MODAL_DESCRIPTION"));
        _navigationService->HandleNavigationRequest("server_confirmation");
    }

    // Does nothing while a report is being sent, because its answer would close the form of the next report.
    void OnBackButtonClicked() {
        if (!_isReporting->AsBool()) _navigationService->HandleNavigationRequest("user_choice");
    }
    void ReturnToProfile() { _navigationService->HandleNavigationRequest("return_to_public_profile"); }

    INavigationService* _navigationService = nullptr;
    ToSApi* _tosApi = nullptr;
    const PetitionReportFactory* _reportFactory = nullptr;
    const PublicProfileDataManager* _profiles = nullptr;
    const ILocalizationManager* _localizationManager = nullptr;
    IGlobalDataTransfer* _dataTransfer = nullptr;
    const IAgeCompliance* _ageCompliance = nullptr;
    IErrorRouter* _errorRouter = nullptr;

    PetitionReportArgs _report;
    std::string _shownName;
    ModelRef<StringModel> _reasonInfo = AddModel(StringModel::Create("ReportingReasonInfo"));
    ModelRef<StringModel> _comment = AddModel(StringModel::Create("ReportComment"));
    ModelRef<StringModel> _confirmationTitle = AddModel(StringModel::Create("ServerConfirmationTitle"));
    ModelRef<StringModel> _serverResponse = AddModel(StringModel::Create("ServerResponse"));
    ModelRef<BoolModel> _isReporting = AddModel(BoolModel::Create("IsReporting"));
};
AUTHORED(ToSReportingDataProvider, UIDataProviderBase);

}  // namespace Tallow
