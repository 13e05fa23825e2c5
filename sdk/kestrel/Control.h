#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "sdk/kestrel_api.h"

// What tests and the local server may do to the SDK's stand-in. The client knows nothing of it.
namespace Kestrel::Control {

// Comes back when all answers have been given that are not held back; the bridge delivers them in its next
// frame.
KESTREL_EXPORT void WaitUntilIdle();
KESTREL_EXPORT void HoldReplies(bool isHeld);

// The next calls of that entry ("AgeCompliance_requestRequirements") answer with the error. A start forgets
// it.
KESTREL_EXPORT void FailNext(const std::string& entry, int32_t code,
                             const std::string& domain = "KestrelError", int count = 1);

// The next purchase of that SKU ends with this code of the purchase component. One that is pending (20008) or
// deferred (20018) stays unpaid until it is approved. Through FailNext, "MTX_purchaseItem" refuses at once,
// and the later steps answer with a transaction that has the error.
KESTREL_EXPORT void ScriptPurchase(const std::string& sku, int32_t code);
KESTREL_EXPORT void ApprovePurchases();
KESTREL_EXPORT std::vector<std::string> UnfinishedTransactionIds();

KESTREL_EXPORT void PostNotice(const std::string& name, const std::string& userDataJson = "{}");
KESTREL_EXPORT void SetNetwork(int32_t status, bool isWifi);  // and posts its notice
KESTREL_EXPORT std::vector<std::string> LogLines();
KESTREL_EXPORT std::vector<std::string> TrackedEvents();  // JSON, with the context of each

}  // namespace Kestrel::Control
