#include "client/meta/navigation/PetitionReportFactory.h"

#include "client/content/localization/SystemLanguageQuerier.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/text/StringUtils.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/foundation/util/LocaleUtils.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/sdkbridge/identity/KestrelBridge_KeystonePersona.h"

namespace Tallow {

namespace {

constexpr const char* kUnavailable = "Vantor_unavailable";

std::string OrUnavailable(const std::string& text) {
    return StringExtensions::IsNullOrWhiteSpace(text) ? kUnavailable : text;
}

}  // namespace

INJECT_FIELDS(PetitionReportFactory, Larkhill::Object, _identityProvider, _namedValues)

TosPetitionRequest PetitionReportFactory::CreateReport(const PetitionReportArgs& petitionArgs) const {
    const KestrelBridge_KeystonePersona& persona = _identityProvider->CurrentPersona();
    TosPetitionRequest report;
    report.SetLocation(LocaleUtils::GetCurrentDeviceLocale());
    report.SetLanguage(Larkhill::EnumUtil::ToString(SystemLanguageQuerier::GetSystemLanguage()));
    report.SetPlatform("mobile");
    report.SetProduct(_namedValues->StringValue(NamedStrings::SupportProductId));

    report.SetPetitionerUserId(persona.personaId);
    report.SetPetitionerAccountType(AccountType::Persona);
    report.SetPetitionerPersonaId(persona.personaId);
    report.SetPetitionerPersonaName(OrUnavailable(persona.displayName));
    report.SetPetitionerPersonaNamespace(OrUnavailable(persona.namespaceName));
    report.SetPetitionerEmail(kUnavailable);

    report.SetTargetUserId(petitionArgs.TargetUserId);
    report.SetTargetAccountType(AccountType::Persona);
    report.SetTargetPersonaId(petitionArgs.TargetUserId);
    report.SetTargetPersonaName(petitionArgs.TargetPersonaName);
    report.SetTargetPersonaNamespace(report.PetitionerPersonaNamespace());
    report.SetTargetEmail(kUnavailable);
    report.SetTargetGuildId(petitionArgs.GuildId);

    report.SetCategory(petitionArgs.ComplainType);
    report.SetPetitionContentType(petitionArgs.ContentType);
    report.MutableGameContent()->SetGameContentType(petitionArgs.GameContentType);
    report.SetSubject(petitionArgs.Subject);
    report.SetContentText(petitionArgs.ContentText);
    report.SetContentUrl(petitionArgs.ContentUrl);
    report.SetCustomArgs(petitionArgs.CustomArgs);
    return report;
}

}  // namespace Tallow
