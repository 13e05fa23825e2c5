/*
 * Answers questions about the codes of a TallowError and turns them into text. The texts for
 * players and engineers share one recursive walk over the inner errors, which is given a function
 * that formats a single error. Telemetry gets only the code of the outer error.
 */
#include "client/diagnostics/errors/TallowError.h"

#include <fmt/core.h>

#include <algorithm>

#include "ApiError.proto.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/EnumUtil.h"
#include "shared/dto/ApiError.proto.h"

namespace Tallow {

namespace {

// The width includes the minus sign, so a negative number needs four places: 7 gives "007" and -1
// gives "-001". Longer numbers such as 2005 are not cut.
std::string ThreeDigits(int64_t number) { return fmt::format("{:0{}}", number, number < 0 ? 4 : 3); }

std::string UserFacingCode(const TallowError& error) {
    return ThreeDigits(static_cast<int64_t>(error.Domain())) + ":" + ThreeDigits(error.ErrorCode());
}

std::string CodeName(const TallowError& error) {
    using Larkhill::EnumUtil::Names;
    // For a code without a name, NameOf gives the plain number, such as "12".
    if (error.IsDomain(ErrorDomain::TallowClient)) return Names<ClientErrorCode>().NameOf(error.ErrorCode());
    if (error.IsDomain(ErrorDomain::ServerApi))
        return Names<grovenova::ApiErrorCode>().NameOf(error.ErrorCode());
    return ThreeDigits(error.ErrorCode());
}

std::string DebugCode(const TallowError& error) {
    return Larkhill::EnumUtil::ToString(error.Domain()) + "[" + CodeName(error) + "]";
}

// Goes depth first, so an inner error is followed by its own inner errors before the next one. The
// text doesn't show the depth: A with B and C inside reads the same as A with B, which contains C.
std::string WithInnerCodes(const TallowError& error, std::string (*codeOf)(const TallowError&)) {
    std::string text = codeOf(error);
    for (const TallowError& inner : error.InnerErrors())
        text += "." + WithInnerCodes(inner, codeOf);
    return text;
}

// Searches the entries itself, because NameOf would give the number instead of an empty text.
std::string NameOrNothing(const Larkhill::EnumNames& names, int64_t value) {
    const auto found = std::ranges::find(names.Entries(), value, &Larkhill::EnumNames::Entry::value);
    return found != names.Entries().end() ? found->name : "";
}

}  // namespace

// Constant initialization lets static objects in other files use Ok in their own initializers. It
// is possible because Ok holds only a null pointer.
constinit const TallowError TallowError::Ok;

// A null `_data` stands for Ok, so a default error allocates nothing. The local static is created
// on first use, which also works while other static objects are being initialized.
const TallowError::Data& TallowError::Get() const {
    static const Data ok;
    return _data ? *_data : ok;
}

bool TallowError::IsCode(ClientErrorCode code) const {
    return IsCode(ErrorDomain::TallowClient, static_cast<int64_t>(code));
}

bool TallowError::IsCode(grovenova::ApiErrorCode code) const { return IsCode(ErrorDomain::ServerApi, code); }

bool TallowError::IsInnerErrorOfType(ErrorDomain domain, int64_t code) const {
    return std::ranges::any_of(InnerErrors(),
                               [&](const TallowError& inner) { return inner.IsCode(domain, code); });
}

LogCategory TallowError::GetLogCategory() const {
    if (IsDomain(ErrorDomain::Http)) return LogCategory::Network;
    return IsDomain(ErrorDomain::AssetDownload) ? LogCategory::Assets : LogCategory::System;
}

std::string TallowError::GetUserFacingErrorCode() const { return WithInnerCodes(*this, UserFacingCode); }

std::string TallowError::CodeToString() const { return WithInnerCodes(*this, DebugCode); }

std::string TallowError::ToString() const { return "[" + CodeToString() + "] " + DebugMessage(); }

std::string TallowErrorUtility::GetErrorCodeString(const TallowError& error) {
    switch (error.Domain()) {
        case ErrorDomain::Http:
            return "HttpError:" + std::to_string(error.ErrorCode());
        case ErrorDomain::TallowClient:
            return NameOrNothing(Larkhill::EnumUtil::Names<ClientErrorCode>(), error.ErrorCode());
        case ErrorDomain::ServerApi:
            return NameOrNothing(Larkhill::EnumUtil::Names<::ApiErrorCode>(), error.ErrorCode());
        default:
            return "unknown";
    }
}

}  // namespace Tallow
