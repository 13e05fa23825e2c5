#include <nlohmann/json.hpp>

#include "client/content/localization/ILocalizationManager.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/StringUtils.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/navigation/PetitionReportFactory.h"
#include "client/meta/social/chat/KestrelMessagingChannelWrapper.h"
#include "client/meta/social/chatscreen/ChatTexts.h"
#include "client/meta/social/models/ClubMemberModel.h"
#include "client/meta/social/models/ClubModel.h"
#include "client/network/account/ToSApi.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

namespace {

struct ReportCategory {
    ::ComplainType complainType;
    const char* label;
    const char* subject;  // the subject of the report, in English for the moderators
    ::ContentType contentType = ::Chat;
    ::GameContentType gameContentType = ::ChatMessageGuild;
};

constexpr ReportCategory kReportCategories[] = {
    {::ComplainType_Invalid, "TOS_REPORT_SELECT_CATEGORY", "Invalid-Complain-Type", ::ContentType_Invalid,
     ::GameContentType_Invalid},
    {::HateSpeech, "TOS_REPORT_HATE_SPEECH", "Hate Speech"},
    {::VulgarContent, "TOS_REPORT_VULGAR_CONTENT", "Vulgar Content"},
    {::VulgarLanguage, "TOS_REPORT_VULGAR_LANGUAGE", "Vulgar Language"},
    {::ChildSolicitation, "TOS_REPORT_CHILD_SOLICITATION", "Child Solicitation"},
    {::TerrorThreat, "TOS_REPORT_TERROR_THREAT", "Terror Threat"},
    {::ClientHack, "TOS_REPORT_CLIENT_HACK", "Client Hack"},
    {::Harassment, "TOS_REPORT_HARASSMENT", "Harassment"},
    {::Cheating, "TOS_REPORT_CHEATING", "Cheating"},
    {::InappropriateName, "TOS_REPORT_INAPPROPRIATE_NAME", "Inappropriate User Name", ::Name, ::UserName},
    {::PostingCheats, "TOS_REPORT_POSTING_CHEATS", "Posting Cheats"},
    {::SexualContent, "TOS_REPORT_SEXUAL_CONTENT", "Sexual Content"},
    {::ViolentContent, "TOS_REPORT_VIOLENT_CONTENT", "Violent Content"},
    {::OffensiveContent, "TOS_REPORT_OFFENSIVE_CONTENT", "Offensive Content"},
    {::CommercialAdvertisement, "TOS_REPORT_COMMERCIAL_ADVERTISEMENT", "Commercial Advertisement"},
    {::SuicideThreat, "TOS_REPORT_SUICIDE_THREAT", "Suicide Threat"},
    {::InappropriateGroupName, "TOS_REPORT_INAPPROPRIATE_GUILD_NAME", "Inappropriate Group Name", ::Name,
     ::GuildName},
    {::InappropriateGroupDescription, "TOS_REPORT_INAPPROPRIATE_GUILD_DESC",
     "Inappropriate Group Description", ::Text, ::GuildRecruitmentMessage},
};

std::string JsonWithOneMember(const char* name, const std::string& value) {
    return nlohmann::ordered_json{{name, value}}.dump(-1, ' ', false,
                                                      nlohmann::json::error_handler_t::replace);
}

}  // namespace

class ToSReportCategoryModel final : public TallowModelBase {
  public:
    ToSReportCategoryModel(size_t row) : TallowModelBase("ToSReportCategoryModel"), Row(row) {
        AddModel(StringModel::Create("CategoryLabel", kReportCategories[row].label, true));
    }

    const size_t Row;
    const ModelRef<BoolModel> IsSelected = AddModel(BoolModel::Create("IsSelected"));
};

// Provides the report about a member of a club. The previous screen passes that member through the
// IGlobalDataTransfer.
class ClubsToSReportingDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _navigationService, _dataTransfer, _tosApi, _petitionReportFactory,
               _localizationManager, _ageCompliance, _messagingChannelDataManager, _errorRouter);

    using Self = ClubsToSReportingDataProvider;

    void Initialize() override;
    void OnSelectToSCategory(ModelBase& model);
    void OnSendAbuseReport();
    std::string ContentText(const ReportCategory& category) const;
    void OnCompleted(const ReportReceivedEventArgs& answer);

    INavigationService* _navigationService = nullptr;
    IGlobalDataTransfer* _dataTransfer = nullptr;
    ToSApi* _tosApi = nullptr;
    const PetitionReportFactory* _petitionReportFactory = nullptr;
    const ILocalizationManager* _localizationManager = nullptr;
    const IAgeCompliance* _ageCompliance = nullptr;
    const MessagingChannelDataManager* _messagingChannelDataManager = nullptr;
    IErrorRouter* _errorRouter = nullptr;

    ModelRef<ClubMemberModel> _member;
    std::vector<MessagePtr> _chatAtStart;  // what the chat showed when the player began the report
    size_t _selectedRow = 0;
    ModelRef<BoolModel> _isReporting = AddModel(BoolModel::Create("IsReporting"));
    ModelRef<BoolModel> _validCategorySelected = AddModel(BoolModel::Create("ValidCategorySelected"));
    ModelRef<StringModel> _confirmationTitle =
        AddModel(StringModel::Create("AbuseReportServerResponseTitle"));
    ModelRef<StringModel> _confirmationInfo =
        AddModel(StringModel::Create("AbuseReportServerResponseDescription"));
    ModelRef<ListModelCollection> _categories =
        AddModel(ListModelCollection::Create("AbuseReportCategories"));
    ModelRef<StringModel> _selectedCategory =
        AddModel(StringModel::Create("AbuseReportSelectedCategory", kReportCategories[0].label, true));
    ModelRef<StringModel> _description = AddModel(StringModel::Create("AbuseReportDescription"));
};

AUTHORED(ClubsToSReportingDataProvider, UIDataProviderBase);

void ClubsToSReportingDataProvider::Initialize() {
    // Skip row 0, which is no category: its text is the heading until the player selects one.
    for (size_t row = 1; row < std::size(kReportCategories); ++row)
        _categories->Add(NewModel<ToSReportCategoryModel>(row));
    _member = _dataTransfer->ReceiveData<ModelRef<ClubMemberModel>>().value_or(nullptr);
    if (!_member) TallowLog::Error(LogCategory::Social, "ERROR! FAILED TO FIND PLAYER TO REPORT!");
    if (const MessagingChannelPtr channel = _messagingChannelDataManager->CurrentClubChannel())
        _chatAtStart = channel->MessagingMessageDataManager().Messages();
    AddModel(BoolModel::Create("IsOfAge", _ageCompliance->IsOfAge()));
    AddModel(StringModel::Create("ReportedPlayerName", _member ? _member->GameName() : ""));
    AddDataActionListener<&Self::OnSelectToSCategory>("SelectToSCategory", this);
    AddActionListener<&Self::OnSendAbuseReport>("SendAbuseReport", this);
}

void ClubsToSReportingDataProvider::OnSelectToSCategory(ModelBase& model) {
    if (_isReporting->AsBool()) return;
    const auto* selected = model.Cast<ToSReportCategoryModel>();
    if (!selected) TallowLog::Error(LogCategory::Social, "Selected report category is null");
    for (int32_t i = 0; i < _categories->Count(); ++i) {
        const auto* category = _categories->ItemAs<ToSReportCategoryModel>(i);
        category->IsSelected->SetValue(category == selected);
    }
    _selectedRow = selected ? selected->Row : 0;
    _validCategorySelected->SetValue(_selectedRow != 0);
    _selectedCategory->SetValue(kReportCategories[_selectedRow].label);
}

void ClubsToSReportingDataProvider::OnSendAbuseReport() {
    const bool canReport = _member && _selectedRow != 0;
    _isReporting->SetValue(canReport);
    if (!canReport) {
        _navigationService->HandleNavigationRequest("back");
        return;
    }

    const ReportCategory& category = kReportCategories[_selectedRow];
    const std::string& description = _description->Value();
    const PetitionReportArgs arguments{
        .TargetUserId = _member->MemberId,
        .TargetPersonaName = _member->DisplayName(),
        .ContentText = ContentText(category),
        .ComplainType = category.complainType,
        .ContentType = category.contentType,
        .GameContentType = category.gameContentType,
        .Subject = category.subject,
        .CustomArgs = StringExtensions::IsNullOrWhiteSpace(description)
                          ? "{}"
                          : JsonWithOneMember("Petitioner Description", description),
        .GuildId = _member->Group() ? _member->Group()->GetGroupId() : "",
    };
    _tosApi->SendReport(
        {ActiveHandle(), [this](const ReportReceivedEventArgs& answer) { OnCompleted(answer); }},
        _petitionReportFactory->CreateReport(arguments));
}

std::string ClubsToSReportingDataProvider::ContentText(const ReportCategory& category) const {
    const DetailedGroupHandle club = _member->Group();
    const MessagingChannelPtr channel = _messagingChannelDataManager->CurrentClubChannel();
    if (category.gameContentType == ::UserName) return JsonWithOneMember("Target Name", _member->GameName());
    if (category.gameContentType == ::GuildName && club)
        return JsonWithOneMember("Clubhouse Name", club->GetGroupName());
    if (category.gameContentType == ::GuildRecruitmentMessage && club)
        return JsonWithOneMember("Target Clubhouse Description",
                                 club->GetDetails().Attribute(ClubAttributes::kDescription));
    if (category.contentType != ::Chat) return "{}";
    if (channel && !channel->MessagingMessageDataManager().Messages().empty())
        return ChatTexts::Transcript(channel->MessagingMessageDataManager().Messages());
    return ChatTexts::Transcript(_chatAtStart);  // the chat has no messages while it connects again
}

void ClubsToSReportingDataProvider::OnCompleted(const ReportReceivedEventArgs& answer) {
    _isReporting->SetValue(false);
    if (answer.Succeeded) {
        _confirmationTitle->SetValue(
            _localizationManager->Translate("CLUBS_REPORT_CONFIRMATION_MODAL_HEADER"));
        _confirmationInfo->SetValue(
            _localizationManager->Translate("CLUBS_REPORT_CONFIRMATION_MODAL_DESCRIPTION"));
    } else {
        _errorRouter->OnError(
            TallowError::Builder(ClientErrorCode::ToSReportingFailed, answer.MessageFromServer)
                .SetIgnorableObject(DoNothingIgnorableObject::Instance));
    }
    _navigationService->HandleNavigationRequest(answer.Succeeded ? "enter_reportsent" : "back");
}

}  // namespace Tallow
