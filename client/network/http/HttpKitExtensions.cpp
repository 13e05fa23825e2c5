#include "client/network/http/HttpKitExtensions.h"

#include <strings.h>

#include <algorithm>

#include "client/foundation/log/TallowLog.h"

namespace Tallow::HttpKitExtensions {
namespace {

constexpr const char* kSecretHeaders[] = {"Authorization", "grove3-session-id"};

void EnumerateHeaders(const RequestHeaders& headers, auto visit) {
    for (const auto& [name, value] : headers)
        visit(name, value);
}

void EnumerateHeaders(const ResponseHeaders& headers, auto visit) {
    for (const auto& [name, values] : headers)
        for (const std::string& value : values)
            visit(name, value);
}

uint64_t SumOfWireBytes(const auto& headers) {
    uint64_t bytes = 0;
    EnumerateHeaders(headers, [&](const std::string& name, const std::string& value) {
        bytes += CalculateWireBytesForHeader(name, value);
    });
    return bytes;
}

std::string Describe(const auto& headers) {
    std::string text = "{\n";
    EnumerateHeaders(headers, [&](const std::string& name, const std::string& value) {
        const bool isSecret = std::ranges::any_of(
            kSecretHeaders, [&](const char* secret) { return strcasecmp(secret, name.c_str()) == 0; });
        text += " " + name + " => " + (isSecret ? "***" : value) + "\n";
    });
    return text + "}";
}

}  // namespace

uint64_t CalculateWireBytesForHeader(const std::string& name, const std::string& value) {
    if (name.empty())
        TallowLog::Error(LogCategory::Network, "Header name for value '" + value + "' is null or empty");
    return name.size() + 3 + value.size();
}

uint64_t CalculateWireBytes(const RequestHeaders& headers) { return SumOfWireBytes(headers); }
uint64_t CalculateWireBytes(const ResponseHeaders& headers) { return SumOfWireBytes(headers); }
std::string HeadersToString(const RequestHeaders& headers) { return Describe(headers); }
std::string HeadersToString(const ResponseHeaders& headers) { return Describe(headers); }

}  // namespace Tallow::HttpKitExtensions
