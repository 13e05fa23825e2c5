#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/navigation/CustomerSupportManager.h"
#include "client/meta/social/profiles/PublicProfileApi.h"
#include "client/meta/social/profiles/PublicProfileDataManager.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/EnumModel.h"
#include "client/ui/stately/INavigationService.h"
#include "client/ui/widgets/InputFields.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

enum class PublicProfileRetrievalState : int32_t { Failed, Pending, Success };
ENUM_NAMES(PublicProfileRetrievalState, Failed, Pending, Success)

// Shows the profile of a player, whose id the previous screen has put into the global data transfer.
class PublicPlayerDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _navigationService, _dataTransfer, _identityProvider, _profileApi, _profiles,
               _namedValueService, _customerSupportManager, _errorRouter);
    using Self = PublicPlayerDataProvider;
    using State = PublicProfileRetrievalState;

    void Initialize() override {
        AddActionListener<&Self::OnPlayerReportTosViolation>("ReportPlayerTOS", this);
        RetrievePublicPlayerInfo();
    }

    void RetrievePublicPlayerInfo() {
        if (const auto player = _dataTransfer->ReceiveData<PlayerUniqueId>()) return Request(player->Id);
        if (const auto typed = _dataTransfer->ReceiveData<InputFieldEntry>()) return Request(typed->Entry);
        TallowLog::Error(LogCategory::Social, "Error retrieving profile Id from data transfer!");
        _errorRouter->OnError(TallowError());
    }

    // Subscribes when the request begins, because an earlier answer would be another player's profile.
    void Request(const std::string& profileId) {
        const auto request = [this, profileId] {
            Subscribe<&Self::OnPublicPlayerInfoUpdated>(_profiles->OnPublicPlayerInfoUpdated, this);
            Subscribe<&Self::ReceivePublicPlayerInfoFail>(_profiles->OnFailedRetrievePublicProfile, this);
            _profiles->RequestPublicProfile(profileId);
        };
        _profileApi->WhenFree({ActiveHandle(), request});
    }

    // If the server has no such profile (404), the screen says so. After other errors, the screen closes,
    // because the player has already seen the error dialog.
    void ReceivePublicPlayerInfoFail(const TallowError& error) {
        constexpr int kNotFound = 404;
        if (error.IsCode(ErrorDomain::Http, kNotFound)) return _state->SetValue(State::Failed);
        _navigationService->HandleNavigationRequest("close_public_profile");
    }

    void OnPublicPlayerInfoUpdated() {
        const PublicPlayerInfo& info = *_profiles->PlayerInfo();
        const bool isMe = info.Id == _identityProvider->CurrentPersonaId();
        _state->SetValue(State::Success);
        _id->SetValue(info.Id);
        _alias->SetValue(isMe && !info.Alias.empty() ? info.Alias : info.GetAliasOrSafeName());
        _townLevel->SetValue(info.LevelToShow());
        _avatar->SetValue(PlayerAvatarUtils::SanitizeAvatar(info.Avatar));
        _isMe->SetValue(isMe);
    }

    void OnPlayerReportTosViolation() {
        if (_namedValueService->IsEnabled(NamedThrottles::UseIdFlowInsteadOfPlover))
            _customerSupportManager->OpenExternalHelpURL(CustomerSupportManager::CarelineURL::ToSReporting);
        else
            _navigationService->HandleNavigationRequest("report_player");
    }

    INavigationService* _navigationService = nullptr;
    IGlobalDataTransfer* _dataTransfer = nullptr;
    const IIdentityProvider* _identityProvider = nullptr;
    PublicProfileApi* _profileApi = nullptr;
    PublicProfileDataManager* _profiles = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    CustomerSupportManager* _customerSupportManager = nullptr;
    IErrorRouter* _errorRouter = nullptr;

    ModelRef<EnumModel<State>> _state =
        AddModel(EnumModel<State>::Create("PublicProfileDataState", State::Pending));
    ModelRef<StringModel> _id = AddModel(StringModel::Create("PublicPlayerID"));
    ModelRef<StringModel> _alias = AddModel(StringModel::Create("PublicPlayerAlias"));
    ModelRef<IntModel> _townLevel = AddModel(IntModel::Create("PublicPlayerTownLevel"));
    ModelRef<SimpleImageModel> _avatar = AddModel(SimpleImageModel::Create("PublicPlayerAvatar"));
    ModelRef<BoolModel> _isMe = AddModel(BoolModel::Create("IsMe"));
};
AUTHORED(PublicPlayerDataProvider, UIDataProviderBase);

}  // namespace Tallow
