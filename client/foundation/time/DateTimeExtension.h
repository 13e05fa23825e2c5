#pragma once

#include <string>

#include "client/foundation/time/DateTime.h"

// Times as texts that are the same in every language: for logs, reports and error codes.
namespace Brindle::DateTimeExtension {

std::string ToIsoDate(Tallow::DateTime time);            // "2024-12-31"
std::string To24HourShortString(Tallow::DateTime time);  // "13:05:09"
std::string ToInvariantText(Tallow::DateTime time);      // "12/31/2024 13:05:09"

}  // namespace Brindle::DateTimeExtension
