#include "client/network/calls/GameServerRequestHeaderGenerator.h"

#include <fmt/core.h>
#include <google/protobuf/stubs/strutil.h>
#include "client/foundation/injection/Injector.h"
#include "client/foundation/time/DateTimeExtension.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/util/BuildInfo.h"
#include "client/namedvalues/ConfigModel.h"
#include "client/network/calls/PlayerStanding.h"
#include "client/network/session/PlayerSessionDataModel.h"

namespace Tallow {

namespace {

constexpr const char* kProtobufType = "application/x-protobuf";

const char* HeaderValue(bool value) { return value ? "true" : "false"; }

std::string ClientTime(DateTime utc) {
    using namespace Brindle::DateTimeExtension;
    const DateTime local = TimeConversion::ToMutableLocalTime(utc);
    const int offset = static_cast<int>((local - utc).TotalMinutes());
    return fmt::format("{}T{}{}{:02}:{:02}", ToIsoDate(local), To24HourShortString(local),
                       offset < 0 ? '-' : '+', std::abs(offset) / 60, std::abs(offset) % 60);
}

std::string BasicAuthorization(const std::string& token) {
    std::string credentials;
    google::protobuf::Base64Escape(":" + token, &credentials);
    return "Basic " + credentials;
}

}  // namespace

INJECT_FIELDS(GameServerRequestHeaderGenerator, Larkhill::Object, _session, _configModel, _localTime)

RequestHeaders GameServerRequestHeaderGenerator::GenerateRequestHeaders(GameServerContentType contentType,
                                                                        const std::string& requestId,
                                                                        GameServerCallFlags flags) const {
    using enum GameServerCallFlags;
    RequestHeaders headers{
        {"Accept", kProtobufType},
        {"X-Client-Version", std::string(BuildInfo::MajorMinorVersion)},
        {"X-VANTORPLAT-Client-Id", "GROVE3-ANDROID-CLIENT"},
        {"Client-Device", "android"},
        {"VANTOR-REQUEST-ID", requestId},
        {"Client-Time", ClientTime(_localTime->Now())},
    };
    if (HasFlags(flags, RequiresExpiredSessionToken))
        headers["grove3-session-id"] = _session->GetSessionToken();
    if (HasFlags(flags, RequiresSessionToken))
        headers["Authorization"] = BasicAuthorization(_session->GetSessionToken());
    if (HasFlags(flags, RequiresCurrentConfig)) headers["X-Config-Id"] = _configModel->Version().value_or("");
    if (const auto* consent =
            HasFlags(flags, RequiresGDPRHeaders) ? Larkhill::FindService<IGDPRConsent>() : nullptr) {
        headers["GDPR-Usage-Sharing"] = HeaderValue(consent->IsEnabled(GDPRKey::UsageSharing));
        headers["GDPR-First-Party-Opt-Out"] = HeaderValue(consent->IsEnabled(GDPRKey::VantorOptOut));
        headers["GDPR-Third-Party-Opt-Out"] = HeaderValue(consent->IsEnabled(GDPRKey::ThirdPartyOptOut));
    }
    if (contentType != GameServerContentType::None)
        headers["Content-Type"] =
            contentType == GameServerContentType::Json ? "application/json" : kProtobufType;
    if (_configModel->Version()) headers["NVS-Hash"] = *_configModel->Version();

    const auto* age = Larkhill::FindService<IDeclaredAge>();
    headers["UNDERAGE"] = HeaderValue(!age || !age->IsKnownToBeOfAge());
    headers["X-DOB"] = age ? age->BirthdayForTracking() : "unknown";
    return headers;
}

}  // namespace Tallow
