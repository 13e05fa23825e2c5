#include "client/diagnostics/routing/messages/ErrorMarkup.h"

#include <fmt/format.h>

#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/time/DateTimeExtension.h"

namespace Tallow {

std::string IErrorMarkup::PlayerKey() {
    const auto* identity = Larkhill::FindService<IIdentityProvider>();
    return identity && identity->IsIdentityAvailable() ? identity->AnonymousPlayerKey() : "";
}

std::string IErrorMarkup::TimeStamp(const TallowError& error) {
    return Brindle::DateTimeExtension::To24HourShortString(error.Time());
}

std::string ErrorMarkupRelease::GetDiagnosticMessage(const TallowError& error) const {
    return fmt::format("[{}]\n\n{}\n{}", error.GetUserFacingErrorCode(), PlayerKey(), TimeStamp(error));
}

}  // namespace Tallow
