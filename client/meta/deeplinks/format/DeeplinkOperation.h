#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace Tallow {

class TallowError;

// Each reason includes all bits of the more general reasons: CheckpointProgress, for example, is also Gated.
enum class DeeplinkFailureReasons : int32_t {
    None = 0,
    Gated = 0x2,
    CheckpointProgress = 0x6,
    CriticalGameState = 0xA,
    Uri = 0x10,
    InvalidUri = 0x30,
    InvalidData = 0x70,
    ManagerValidation = 0x80,
    ManagerBusy = 0x180,
    ManagerFailedToGetData = 0x280,
    ManagerFailedToExecuteActions = 0x480,
    ActionQueueFailure = 0x800,
    ActionQueueIsEmpty = 0x1800,
    GatePass = 0x2482,
    NvsGatePassFailure = 0x6482,
    FeatureUnlockGatePass = 0xA482,
    FtueUnlockGatePass = 0x12482,
    StatelyFailure = 0x20480,
    NavigationIdentifierNotFoundFailure = 0x60480,
    NoNodesToTransition = 0xA0480,
    NavigationActionFactory = 0x100280,
    IncorrectNavigationActionTypeFailure = 0x300280,
};

// A deeplink, and everything that went wrong with it.
class DeeplinkOperation {
  public:
    explicit DeeplinkOperation(std::string uri = {}) : _uri(std::move(uri)) {}

    // Returns the message for a reason. It is empty for general reasons such as Gated, which are never added
    // on their own.
    static std::string GetDebugInfoForForFailureType(DeeplinkFailureReasons reason);

    const std::string& Link() const { return _uri; }
    int32_t FailureReasons() const { return _failureReasons; }
    bool IsSuccessful() const { return _failureReasons == 0; }
    bool HasFailed() const { return !IsSuccessful(); }
    bool HasFailure(DeeplinkFailureReasons reason) const;  // true if all bits of the reason are set

    // Records why the deeplink has failed. If a reason is added several times, only its last debugInfo is
    // kept.
    void AddFailure(DeeplinkFailureReasons reason, const std::string& debugInfo = {});
    std::string ToString() const;
    TallowError GetErrorForFailure() const;

  private:
    std::string _uri;
    int32_t _failureReasons = 0;
    std::map<DeeplinkFailureReasons, std::string> _additionalInfo;
};

}  // namespace Tallow
