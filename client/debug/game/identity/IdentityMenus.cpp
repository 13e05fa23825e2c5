/*
 * Fills four debug menus about the player's identity: persona, SDK identity and messaging, age
 * gate, and player reports. Each SetUp only registers commands and labels. The services are looked
 * up inside the callbacks, so a label reads the state at the time it is evaluated, not at the time
 * of SetUp. Both persona labels share one helper that leaves out the PidId line.
 */
#include "client/debug/game/identity/IdentityMenus.h"

#include "client/debug/game/namedvalues/NamedValuesDebugMenu.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/navigation/CustomerSupportManager.h"
#include "client/meta/social/chat/KestrelMessagingApi.h"
#include "client/meta/social/chat/MessagingController.h"
#include "client/network/account/RegistrationApi.h"
#include "client/persistence/records/LocalAccountSettings.h"
#include "client/sdkbridge/environment/KestrelEnvironment.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "client/sdkbridge/identity/KestrelBridge_KeystonePersona.h"
#include "client/sdkbridge/keystone/KestrelKeystoneWrapper.h"
#include "engine/platform/Clipboard.h"

namespace Tallow {

namespace {

using Larkhill::Service;

// Cuts the PidId line out of the persona's own text, so it depends on the exact format of
// ToString. With pidId 7, "A\nPidId: 7\n" becomes "A\n". If that format changes, pidLine must
// change with it.
std::string GetCurrentPersonaWithoutPidId() {
    const KestrelBridge_KeystonePersona& persona = Service<IIdentityProvider>().CurrentPersona();
    std::string text = persona.ToString() + '\n';
    const std::string pidLine = "\nPidId: " + persona.pidId;
    return text.erase(text.find(pidLine), pidLine.size());
}

void ResetUserAgreement() {
    // Clear first, then write, so that the data written no longer holds the agreement.
    Service<LocalAccountSettingsDboCache>().ClearUserAgreement();
    Service<LocalAccountSettingsPersister>().WriteAllCacheData();
}

}  // namespace

void SimpleIdentityDebugMenus::SetUp() {
    namespace Paths = TallowDebugMenuPaths::SimpleIdentity;
    Register(this, Paths::CurrentPersona, GetCurrentPersonaWithoutPidId);
    Register(this, Paths::CopyPlayerId,
             [] { Engine::Clipboard::SetText(Service<IIdentityProvider>().CurrentPersona().personaId); });
    Register(this, Paths::ResetUserAgreement, ResetUserAgreement);
}

void KestrelKeystoneDebugMenus::SetUp() {
    namespace Paths = TallowDebugMenuPaths::Keystone;
    Register(this, Paths::KeystoneStatus,
             [] { return Service<KestrelKeystoneWrapper>().CurrentStatus().ToString(); });
    Register(this, Paths::CurrentPersona, [] {
        // The token goes through DescribeSecret instead of being put into the label directly. The
        // helper's text ends with a line break, so a blank line separates the persona from the
        // Corvane Id.
        return GetCurrentPersonaWithoutPidId() +
               "\nCorvane Id: " + Service<IKestrelCorvaneIdManager>().GetCorvaneId() +
               "\nAccess Token: " + DescribeSecret(KestrelBridge_KeystoneService::GetAccessToken());
    });
    Register(this, Paths::MessagingInfo, [] {
        const MessagingController& messaging = Service<MessagingController>();
        std::string text = messaging.IsConnected() ? "IsConnected: True" : "IsConnected: False";
        // The handle itself can be empty, or it can hold an error that reports IsNull. Both mean
        // that there is no error to show, and the handle must be tested first.
        if (const KestrelErrorHandle& error = messaging.Error(); error && !error->IsNull())
            text += "\nError Code: " + Larkhill::EnumUtil::ToString(error->GetCode()) +
                    "\nError Reason: " + error->GetReason();
        return text +
               "\nChannel Count:" + std::to_string(Service<MessagingChannelDataSource>().DataList().size());
    });
}

void KestrelAgeGateDebugMenus::SetUp() {
    Register(this, TallowDebugMenuPaths::AgeGate::GetAgeStatus, []() -> std::string {
        const AgeComplianceStatus status = Service<IAgeCompliance>().GetStatus();
        if (status == AgeComplianceStatus::Unknown) return "Unknown";
        // Every status other than Unknown and OfAge is shown as "UnderAge".
        return status == AgeComplianceStatus::OfAge ? "OfAge" : "UnderAge";
    });
}

void ToSReportingDebugMenu::SetUp() {
    using namespace TallowDebugMenuPaths::ToSReporting;
    Register(this, OpenToSReport, [] {
        Service<CustomerSupportManager>().OpenExternalHelpURL(
            CustomerSupportManager::CarelineURL::ToSReporting);
    });
    // The command keeps the pointer contentType, not a copy of the text, so pass only strings that
    // live as long as the command, such as literals.
    auto addWarning = [this](const DebugPath& path, const char* contentType) {
        Register(this, path, [contentType] { Service<RegistrationApi>().AddToSWarningFlag(contentType); });
    };
    addWarning(AddUserNameWarning, "UserName");
    // The content types say "Guild" where the menu paths say "Club". They are data for
    // AddToSWarningFlag, not labels.
    addWarning(AddClubNameWarning, "GuildName");
    addWarning(AddClubDescriptionWarning, "GuildRecruitmentMessage");
}

}  // namespace Tallow
