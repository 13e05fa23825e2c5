/*
 * Fills the warning screen and, when it closes, clears the warnings that count as read. Initialize
 * goes through a fixed table of content types, asks PlayerBanManager about them until one applies,
 * and publishes the texts of that row. Closing goes through the whole table again, so it doesn't
 * depend on which row was shown. The support button takes the same path and then opens the support
 * page.
 */
#include <algorithm>

#include "client/boot/compliance/PlayerBanManager.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/meta/navigation/CustomerSupportManager.h"
#include "client/network/account/RegistrationApi.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"
#include "shared/dto/TosPetition.proto.h"

namespace Tallow {

namespace {

struct WarningRow {
    GameContentType type;
    const char* reasonLocId;
    const char* infoLocId;
    // If true, closing the screen asks the server to clear the flag for this type. If false, the
    // warning stays set after the player has read it.
    bool endsWhenRead;
};

// If the player has been warned for several reasons, the screen shows only the first row that applies.
constexpr WarningRow kWarningRows[] = {
    {GameContentType::CheatingGeneral, "TOS_WARNING_REASON_CHEATING", "TOS_WARNING_CHEATING", false},
    {GameContentType::UserName, "WARNING_REASON_USERNAME", "WARNING_USERNAME", false},
    {GameContentType::GuildName, "TOS_WARNING_REASON_GUILD_NAME", "TOS_WARNING_GUILD_NAME", true},
    {GameContentType::GuildRecruitmentMessage, "TOS_WARNING_REASON_GUILD_DESCRIPTION",
     "TOS_WARNING_GUILD_DESCRIPTION", true},
    {GameContentType::ChatMessageGuild, "TOS_WARNING_REASON_CHAT_MESSAGES", "TOS_WARNING_CHAT_MESSAGES",
     true},
    {GameContentType::ChatMessageHunting, "TOS_WARNING_REASON_CHAT_MESSAGES", "TOS_WARNING_CHAT_MESSAGES",
     true},
    {GameContentType::ChatMessagePrivate, "TOS_WARNING_REASON_CHAT_MESSAGES", "TOS_WARNING_CHAT_MESSAGES",
     true},
};
// Used if no row of the table applies. Its type is a mere filler, as neither loop over the table
// reaches this row.
constexpr WarningRow kOtherWarning = {{}, "TOS_WARNING_REASON_GENERIC", "TOS_WARNING_GENERIC", false};

}  // namespace

// Shows the player why they have been warned.
class WarningInfoDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _navigationService, _playerBanManager, _identityProvider, _localizationManager,
               _customerSupportManager, _registrationApi);

    void Initialize() override {
        const auto* found = std::ranges::find_if(kWarningRows, [this](const WarningRow& row) {
            return _playerBanManager->IsPlayerWarnedFor(row.type);
        });
        const WarningRow& shown = found == std::end(kWarningRows) ? kOtherWarning : *found;
        AddModel(StringModel::Create("PlayerID", _identityProvider->AnonymousPlayerKey()));
        // Translated here, unlike the two texts below, because a colon has to be added. Those pass
        // on the text ids from the row.
        AddModel(StringModel::Create("ReasonLabel",
                                     _localizationManager->Translate("GENERIC_REASON_LABEL") + ":"));
        AddModel(StringModel::Create("ReasonText", shown.reasonLocId, true));
        AddModel(StringModel::Create("WarningInfo", shown.infoLocId, true));
        AddActionListener<&WarningInfoDataProvider::OnSupportButtonClicked>("GoToSupport", this);
        AddActionListener<&WarningInfoDataProvider::OnCloseButtonClicked>("Close", this);
    }

    void OnCloseButtonClicked() {
        // Checks each row and not just the one on screen. With warnings for GuildName and
        // ChatMessageGuild, the screen shows the guild name text, and closing it clears both
        // flags. A CheatingGeneral warning is skipped, because its endsWhenRead is false.
        for (const WarningRow& row : kWarningRows)
            if (row.endsWhenRead && _playerBanManager->IsPlayerWarnedFor(row.type))
                _registrationApi->ClearToSWarningFlag(GameContentType_Name(row.type));
        _navigationService->HandleNavigationRequest("close_warning_info");
        _playerBanManager->WarnPopupClosed();
    }

    void OnSupportButtonClicked() {
        // Closes first, so that leaving through support clears the same flags and informs
        // PlayerBanManager just as the close button does.
        OnCloseButtonClicked();
        _customerSupportManager->OpenPlayByTheRules();
    }

    INavigationService* _navigationService = nullptr;
    PlayerBanManager* _playerBanManager = nullptr;
    const IIdentityProvider* _identityProvider = nullptr;
    const ILocalizationManager* _localizationManager = nullptr;
    CustomerSupportManager* _customerSupportManager = nullptr;
    RegistrationApi* _registrationApi = nullptr;
};
AUTHORED(WarningInfoDataProvider, UIDataProviderBase);

}  // namespace Tallow
