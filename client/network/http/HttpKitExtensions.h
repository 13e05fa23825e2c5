#pragma once

#include "client/network/http/NetworkRequest.h"

// Measures headers for the statistics, and formats them for the log.
namespace Tallow::HttpKitExtensions {

uint64_t CalculateWireBytesForHeader(const std::string& name, const std::string& value);
uint64_t CalculateWireBytes(const RequestHeaders& headers);
uint64_t CalculateWireBytes(const ResponseHeaders& headers);

// Formats headers for the log. Session tokens are masked.
std::string HeadersToString(const RequestHeaders& headers);
std::string HeadersToString(const ResponseHeaders& headers);

}  // namespace Tallow::HttpKitExtensions
