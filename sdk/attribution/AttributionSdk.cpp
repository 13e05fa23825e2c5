/*
 * Writes calls as lines of a log. While tracking is stopped, events and revenue are dropped, but
 * other calls are still noted.
 */
#include "sdk/attribution/AttributionSdk.h"

#include <algorithm>
#include <charconv>

namespace Attribution {

namespace {

std::string Digits(double number) {
    char digits[32];
    // Gives the shortest digits that read back as the same number, so 4.99 stays "4.99".
    return {digits, std::to_chars(digits, std::end(digits), number).ptr};
}

}  // namespace

void Sdk::StopAllTracking() {
    _isStopped = true;
    Note("stop tracking");
}

void Sdk::ResumeAllTracking() {
    _isStopped = false;
    Note("resume tracking");
}

void Sdk::Event(const std::string& name, const std::string& jsonParameters) {
    if (!_isStopped) Note("event " + name + (jsonParameters.empty() ? "" : " " + jsonParameters));
}

void Sdk::CustomRevenue(const Revenue& revenue) {
    if (_isStopped) return;
    Note("revenue " + revenue.EventName + " " + Digits(revenue.Amount) + " " + revenue.Currency + " for " +
         std::to_string(revenue.Quantity) + " x " + revenue.Sku + " at " + Digits(revenue.Price));
}

void Sdk::Note(std::string line) const {
    // A newline within a parameter would otherwise split one call into two lines.
    std::ranges::replace(line, '\n', ' ');
    _file.Append(line);
}

}  // namespace Attribution
