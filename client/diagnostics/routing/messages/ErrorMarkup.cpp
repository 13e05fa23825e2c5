#include "client/diagnostics/routing/messages/ErrorMarkup.h"

#include <fmt/format.h>

#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"

namespace Tallow {

std::string IErrorMarkup::PlayerKey() {
    const auto* identity = Larkhill::FindService<IIdentityProvider>();
    return identity && identity->IsIdentityAvailable() ? identity->AnonymousPlayerKey() : "";
}

std::string IErrorMarkup::TimeStamp(const TallowError& error) {
    const DateTime::Parts time = error.Time().ToParts();
    return fmt::format("{:02}:{:02}:{:02}", time.Hour, time.Minute, time.Second);
}

std::string ErrorMarkupRelease::GetDiagnosticMessage(const TallowError& error) const {
    return fmt::format("[{}]\n\n{}\n{}", error.GetUserFacingErrorCode(), PlayerKey(), TimeStamp(error));
}

}  // namespace Tallow
