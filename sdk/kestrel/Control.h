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

KESTREL_EXPORT void PostNotice(const std::string& name, const std::string& userDataJson = "{}");
KESTREL_EXPORT void SetNetwork(int32_t status, bool isWifi);  // and posts its notice
KESTREL_EXPORT std::vector<std::string> LogLines();

}  // namespace Kestrel::Control
