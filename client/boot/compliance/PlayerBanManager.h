#pragma once

#include <memory>
#include <vector>

#include "client/foundation/events/Callback.h"
#include "client/network/calls/PlayerStanding.h"
#include "client/network/responses/GameApiResponseParser.h"

enum GameContentType : int;
class TosWarningsResponse;

namespace Tallow {

class IIdentityProvider;
class INavigationService;
class IUIPopupService;

// Stores the ban and the warnings that the server has sent for the player. When a ban arrives, opens the
// popup that shows it.
class PlayerBanManager final : public Larkhill::Object, public IBanEnforcement, public IGameStateParser {
    INJECTABLE();

  public:
    void HandleBanEnforcement(const BannedPlayer& ban) override;
    void CloseBanPopup();
    void SetBannedPlayer(const BannedPlayer* ban);  // opens no popup; null lifts the ban
    const BannedPlayer* CurrentBannedPlayer() const { return _currentBannedPlayer.get(); }
    bool IsPlayerBanned() const override { return CurrentBannedPlayer(); }

    void ParseGameState(const ::GameState& state) override;
    void ParseTosWarningsResponse(const ::TosWarningsResponse& response);
    void UpdateWarnings(const std::vector<int>& warnings);  // replaces all earlier warnings
    bool IsPlayerWarnedFor(GameContentType type) const;

    // The warning screen opens at most once per boot.
    bool CanShowWarningInfo() const { return !_isWarningInfoSurfaced && !_warnReasonTypes.empty(); }
    bool TryShowWarnPopup(Larkhill::Callback<> onClosed);
    void WarnPopupClosed() { _warnPopupCloseCallback(); }

  private:
    Larkhill::Provider<IIdentityProvider> _identityProvider;
    Larkhill::Provider<IUIPopupService> _popupService;
    Larkhill::Provider<INavigationService> _navigationService;

    std::shared_ptr<const BannedPlayer> _currentBannedPlayer;
    int32_t _popUpId = -1;
    std::vector<GameContentType> _warnReasonTypes;
    bool _isWarningInfoSurfaced = false;
    Larkhill::Callback<> _warnPopupCloseCallback;
};

}  // namespace Tallow
