#pragma once

#include <cstdint>

// Counts what has happened since the process started, for reports and telemetry. Use it only on the main
// thread.
namespace Tallow::LifecycleDataTracker {

inline uint32_t NumSoftResets = 0;
inline uint32_t NumNetworkRequestsMade = 0;
inline uint32_t NumNetworkRequestsSucceeded = 0;
inline uint32_t NumNetworkRequestsFailed = 0;
inline uint32_t NumNetworkRequestsTimedOut = 0;
inline uint32_t NumNetworkRequestsRetried = 0;

}  // namespace Tallow::LifecycleDataTracker
