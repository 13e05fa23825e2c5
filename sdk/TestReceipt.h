#pragma once

#include <string>

// Makes the receipt for a payment with test money. The SDK's stand-in issues such receipts, and the local
// server accepts no others.
inline std::string TestReceipt(const std::string& transactionId, const std::string& sku) {
    return "test-receipt/" + transactionId + "/" + sku;
}
