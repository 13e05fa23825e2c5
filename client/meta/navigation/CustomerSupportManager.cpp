#include "client/meta/navigation/CustomerSupportManager.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>

#include "client/content/localization/ILocalizationManager.h"
#include "client/diagnostics/routing/ErrorServices.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/util/BuildInfo.h"
#include "client/foundation/util/Uri.h"
#include "client/meta/navigation/SupportToken.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "engine/platform/Screen.h"
#include "engine/platform/SystemInfo.h"

namespace Tallow {

INJECT_FIELDS(CustomerSupportManager, Larkhill::Object, _ageCompliance, _identityProvider, _locManager,
              _namedValues, _openUrlHelper)

bool CustomerSupportManager::IsTablet() {
    const int width = Engine::Screen::Width();
    const int height = Engine::Screen::Height();
    const float dpi = Engine::Screen::Dpi();
    if (dpi < 0.001f) return std::max(width, height) > 1023;
    return std::hypot(width, height) / dpi >= 6;
}

void CustomerSupportManager::OpenExternalHelpURL(CarelineURL urlType) {
    _openUrlHelper->OpenUrl(GetUrl(urlType) +
                            "&platform=" + (IsTablet() ? "android-tablet" : "android-phone"));
}

void CustomerSupportManager::OpenPlayByTheRules() {
    _openUrlHelper->OpenUrl(_namedValues->StringValue(NamedStrings::PlayByTheRulesUrl));
}

std::string CustomerSupportManager::GetUrl(CarelineURL urlType) const {
    switch (urlType) {
        case CarelineURL::IDFlow:
            return _namedValues->StringValue(NamedStrings::IdFlowCustomerSupportBaseUrl) + '/' + GetLocale() +
                   '/' + _namedValues->StringValue(NamedStrings::SupportFranchisePath) + '/' +
                   _namedValues->StringValue(NamedStrings::SupportProductPath) + "/5?" + GetTokenQuery();
        case CarelineURL::BannedOrSuspended:
            return _namedValues->StringValue(NamedStrings::BannedCustomerSupportUrl) + '&' + GetTokenQuery();
        case CarelineURL::ToSReporting:
            return _namedValues->StringValue(NamedStrings::ToSReportCustomerSupportUrl);
    }
    throw std::invalid_argument("There is no support page " + std::to_string(static_cast<int>(urlType)));
}

std::string CustomerSupportManager::GetTokenQuery() const {
    const nlohmann::ordered_json token = {
        {"customerID", _identityProvider->CurrentPersonaId()},
        {"language", GetLocale()},
        {"deviceName", Engine::SystemInfo::DeviceName()},
        {"deviceModel", Engine::SystemInfo::DeviceModel()},
        {"deviceOSVersion", Engine::SystemInfo::OperatingSystem()},
        {"clientVersion", BuildInfo::BuildVersion},
        {"level", ""},
        {"age", std::to_string(_ageCompliance->GetAge())},
    };
    const std::string ascii = token.dump(-1, ' ', true, nlohmann::json::error_handler_t::replace);
    const std::string secret =
        SupportToken::Encrypt(ascii, _namedValues->StringValue(NamedStrings::SupportTokenSecret),
                              _namedValues->StringValue(NamedStrings::SupportTokenSalt));
    return "tptk=" + Uri::Escape(secret) +
           "&tpgid=" + _namedValues->StringValue(NamedStrings::SupportProductId);
}

std::string CustomerSupportManager::GetLocale() const {
    std::string locale = _locManager->CurrentLocale();
    std::ranges::transform(locale, locale.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return locale;
}

}  // namespace Tallow
