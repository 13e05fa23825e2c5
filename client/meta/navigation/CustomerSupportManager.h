#pragma once

#include <string>

#include "client/foundation/injection/Object.h"

namespace Tallow {

class IAgeCompliance;
class IIdentityProvider;
class ILocalizationManager;
class INamedValueService;
class IOpenUrlHelper;

// Opens the pages of the support site. IDFlow and BannedOrSuspended get a token that tells who the player is.
class CustomerSupportManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    enum class CarelineURL { IDFlow, ToSReporting, BannedOrSuspended };

    static bool IsTablet();

    void OpenExternalHelpURL(CarelineURL urlType);
    void OpenPlayByTheRules();

  private:
    std::string GetUrl(CarelineURL urlType) const;
    std::string GetTokenQuery() const;
    std::string GetLocale() const;

    const IAgeCompliance* _ageCompliance = nullptr;
    const IIdentityProvider* _identityProvider = nullptr;
    const ILocalizationManager* _locManager = nullptr;
    const INamedValueService* _namedValues = nullptr;
    IOpenUrlHelper* _openUrlHelper = nullptr;
};

}  // namespace Tallow
