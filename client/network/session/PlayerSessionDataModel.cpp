#include "client/network/session/PlayerSessionDataModel.h"

#include <fmt/core.h>
#include "client/foundation/text/StringUtils.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

INJECT_FIELDS(PlayerSessionDataModel, Larkhill::Object, _namedValues, _serverClock)

void PlayerSessionDataModel::Apply(const SessionNews& news) {
    if (!news.Expiry && !news.SessionToken) return;
    if (news.Expiry) _expiryDateTime = *news.Expiry;
    if (news.SessionToken) _sessionToken = *news.SessionToken;
    if (news.SessionToken || !StringExtensions::IsNullOrWhiteSpace(_sessionToken))
        _readyState = SessionReadyState::Ready;

    const DateTime early =
        _expiryDateTime -
        TimeSpan::FromMinutes(_namedValues->FloatValue(NamedFloats::SessionExpiryBufferTimeInMinutes));
    _refreshTime = early < _serverClock->Now() ? _expiryDateTime : early;
    OnSessionDataUpdated();
}

std::string PlayerSessionDataModel::ToString() const {
    const DateTime::Parts time = TimeConversion::ToMutableLocalTime(_refreshTime).ToParts();
    return fmt::format("IsReady {}\nReadyState: {}\nExpiresAt: {:04}-{:02}-{:02} {:02}:{:02}",
                       IsReady() ? "True" : "False", Larkhill::EnumUtil::ToString(_readyState), time.Year,
                       time.Month, time.Day, time.Hour, time.Minute);
}

}  // namespace Tallow
