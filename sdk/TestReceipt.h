#pragma once

#include <string>

// What the SDK's stand-in gives for a payment of test money, and the local server takes for one.
inline std::string TestReceipt(const std::string& transactionId, const std::string& sku) {
    return "test-receipt/" + transactionId + "/" + sku;
}
