#include <system_error>

#include "client/boot/accounts/conflicts/IdentityConflictManager.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/util/DoNothingIgnorableObject.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/models/ProxyModel.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// One of the profiles between which the player chooses in a conflict.
class PublicPlayerProfileModel final : public TallowModelBase {
  public:
    PublicPlayerProfileModel(const PublicPlayerInfo& info, bool isCurrent)
        : TallowModelBase(info.Id), PersonaId(info.Id) {
        AddModel(StringModel::Create("PersonaID", info.Id));
        AddModel(BoolModel::Create("IsValidProfile", info.IsValidProfile));
        AddModel(StringModel::Create("PlayerAlias", info.Alias));
        AddModel(IntModel::Create("PlayerTownLevel", info.TownLevel));
        AddModel(BoolModel::Create("IsCurrent", isCurrent));  // true for the profile that this device uses
    }

    const std::string PersonaId;
};

// Provides the data for the two screens of an account conflict: the list of profiles, and the confirmation of
// the selected profile.
class IdentityConflictDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _conflictManager, _identityProvider, _navigationService, _errorRouter);
    using Self = IdentityConflictDataProvider;

    void Initialize() override {
        _selectedProfile = AddModel(ProxyModel::Create("SelectedProfile"));
        auto profiles = AddModel(ListModelCollection::Create("ConflictingPlayerProfileList"));
        for (const PublicPlayerInfo& info : _conflictManager->GetConflictedPlayerInfos())
            profiles->Add(
                NewModel<PublicPlayerProfileModel>(info, info.Id == _identityProvider->CurrentPersonaId()));
        AddActionListener<&Self::OnCancel>("CancelProfileSelection", this);
        AddDataActionListener<&Self::OnSelect>("SelectConflictedProfile", this);
        AddDataActionListener<&Self::OnConfirm>("ConfirmConflictedProfile", this);
    }

    void OnSelect(PublicPlayerProfileModel& profile) {
        _selectedProfile->SetReferencedModel(&profile);
        _navigationService->HandleNavigationRequest("confirm_conflicted_profile");
    }

    // Passes on the player's choice. If the choice can't be saved, nothing has changed, and the player can
    // confirm it again.
    void OnConfirm(PublicPlayerProfileModel&) {
        try {
            if (const auto* selected = _selectedProfile->Cast<PublicPlayerProfileModel>())
                _conflictManager->ResolveConflict(selected->PersonaId);
        } catch (const std::system_error&) {
            return _errorRouter->OnError(TallowError::Builder(std::current_exception())
                                             .SetIgnorableObject(DoNothingIgnorableObject::Instance));
        }
        EndSelection("conflicted_profile_confirmed");
    }

    void OnCancel() { EndSelection("back_to_profile_selection"); }

    void EndSelection(std::string_view transition) {
        _selectedProfile->SetReferencedModel(nullptr);
        _navigationService->HandleNavigationRequest(transition);
    }

    IdentityConflictManager* _conflictManager = nullptr;
    const IIdentityProvider* _identityProvider = nullptr;
    INavigationService* _navigationService = nullptr;
    IErrorRouter* _errorRouter = nullptr;
    ModelRef<ProxyModel> _selectedProfile;
};
AUTHORED(IdentityConflictDataProvider, UIDataProviderBase);

}  // namespace Tallow
