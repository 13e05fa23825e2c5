#include "client/boot/compliance/PlayerBanManager.h"

#include <algorithm>

#include "client/boot/compliance/PlayerBannedPopUp.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/ui/stately/INavigationService.h"
#include "shared/dto/BannedPlayer.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/tos/TosGameState.proto.h"
#include "shared/dto/TosPetition.proto.h"

namespace Tallow {

INJECT_FIELDS(PlayerBanManager, Larkhill::Object, _identityProvider, _popupService, _navigationService)

void PlayerBanManager::HandleBanEnforcement(const BannedPlayer& ban) {
    // The server answers each request of a banned player with the ban, so the popup may already be open.
    if (IsPlayerBanned()) CloseBanPopup();
    SetBannedPlayer(&ban);
    auto details = std::make_shared<PlayerBannedInitData>();
    details->AnonymousId = _identityProvider->AnonymousPlayerKey();
    details->BannedUntil = ban.BannedUntil();
    details->BannedReason = ban.BanReason();
    details->Suggestion = ban.BanAdvisorMessage();
    _popUpId = _popupService->ActivatePopup("prefab.PlayerBanned", UILayerType::SystemPopupLayer, details);
}

void PlayerBanManager::CloseBanPopup() {
    _popupService->DeactivatePopup(UILayerType::SystemPopupLayer, std::exchange(_popUpId, -1));
    SetBannedPlayer(nullptr);
}

void PlayerBanManager::SetBannedPlayer(const BannedPlayer* ban) {
    _currentBannedPlayer = ban ? std::make_shared<BannedPlayer>(*ban) : nullptr;
}

void PlayerBanManager::ParseGameState(const ::GameState& state) {
    const auto& warnings = state.TosGameState().Warnings();
    UpdateWarnings({warnings.begin(), warnings.end()});
}

void PlayerBanManager::ParseTosWarningsResponse(const ::TosWarningsResponse& response) {
    UpdateWarnings({response.GameContentType().begin(), response.GameContentType().end()});
}

void PlayerBanManager::UpdateWarnings(const std::vector<int>& warnings) {
    _warnReasonTypes.clear();
    for (int warning : warnings)
        _warnReasonTypes.push_back(static_cast<GameContentType>(warning));
}

bool PlayerBanManager::IsPlayerWarnedFor(GameContentType type) const {
    return std::ranges::count(_warnReasonTypes, type) > 0;
}

bool PlayerBanManager::TryShowWarnPopup(Larkhill::Callback<> onClosed) {
    if (!CanShowWarningInfo()) return false;
    _warnPopupCloseCallback = std::move(onClosed);
    _navigationService->HandleNavigationRequest("open_warning_info");
    _isWarningInfoSurfaced = true;
    return true;
}

}  // namespace Tallow
