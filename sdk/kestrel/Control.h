#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "sdk/kestrel_api.h"

// Lets tests control the SDK's stand-in. The client does not use it.
namespace Kestrel::Control {

// Waits until the stand-in has sent all its replies, except for those that HoldReplies or the network holds
// back. The client's bridge delivers the sent replies in the next frame.
KESTREL_EXPORT void WaitUntilIdle();
KESTREL_EXPORT void HoldReplies(bool isHeld);

// What the network does to a call.
struct Journey {
    int delay = 0;               // until the call is answered, in steps of PassTime
    bool isRequestLost = false;  // the call fails, and does nothing
    // The call does its work, but the client gets an error. Only for purchaseItem and for calls about clubs,
    // friends and chat; other calls are answered.
    bool isAnswerLost = false;
};
// From now on, calls `network` for each call that the SDK sends to its servers, except those for live-ops
// messages, the item catalog and push. `entry` is the name of the SDK function.
KESTREL_EXPORT void SetNetwork(std::function<Journey(const std::string& entry)> network);
KESTREL_EXPORT void PassTime(int steps);

// Makes the next `count` calls of an SDK function fail with this error. `entry` is the function's name
// without "KestrelBridge_", such as "AgeCompliance_requestRequirements". Kestrel_Start cancels the remaining
// failures.
KESTREL_EXPORT void FailNext(const std::string& entry, int32_t code,
                             const std::string& domain = "KestrelError", int count = 1);

// Makes the next purchase of this SKU end with an error. `code` is an error code of the SDK's purchase
// component. With 20008 (pending) or 20018 (deferred), the purchase stays unpaid until ApprovePurchases is
// called.
//
// To make another step fail, pass its function to FailNext. "MTX_purchaseItem" then returns the error at
// once. The functions for later steps pass a transaction with the error to their callback.
KESTREL_EXPORT void ScriptPurchase(const std::string& sku, int32_t code);
KESTREL_EXPORT void ApprovePurchases();
KESTREL_EXPORT std::vector<std::string> UnfinishedTransactionIds();
KESTREL_EXPORT int PaymentCount();  // purchases paid since the process began, except by ApprovePurchases

KESTREL_EXPORT void PostNotice(const std::string& name, const std::string& userDataJson = "{}");
KESTREL_EXPORT void SetNetwork(int32_t status, bool isWifi);  // also notifies the client
KESTREL_EXPORT std::vector<std::string> LogLines();
KESTREL_EXPORT std::vector<std::string> TrackedEvents();  // each as JSON, with its context

}  // namespace Kestrel::Control
