/*
 * Lets callers read these values without naming a wrapper class, so another implementation, such
 * as the fixed one for an editor, can take its place.
 */
#pragma once

#include <string>

#include "client/foundation/steps/IInitializable.h"
#include "client/sdkbridge/core/KestrelValue.h"

// Interfaces through which the client asks the SDK about the application, the device and the player's ids.
namespace Tallow {

class IKestrelApplicationEnvironment : public IInitializable {
  public:
    virtual std::string GetApplicationBundleId() const = 0;
    virtual std::string GetApplicationName() const = 0;
    virtual std::string GetApplicationVersion() const = 0;
    virtual std::string GetDeviceString() const = 0;
    virtual KestrelTextMap GetPlayerIdMap() const = 0;
    virtual bool GetIadAttribution() const = 0;
    virtual OptionalText GetParameter(const std::string& paramKey) const = 0;
};

// Has no Initialize, unlike the other two interfaces; a caller asks IsCorvaneEnvironmentReady
// instead of waiting for a callback.
class IKestrelCorvaneEnvironment {
  public:
    virtual std::string GetSellId() const = 0;
    virtual std::string GetVantorDeviceId() const = 0;
    virtual std::string GetCorvaneId() const = 0;
    virtual std::string GetProductId() const = 0;
    virtual std::string GetVantorHardwareId() const = 0;
    virtual bool IsCorvaneEnvironmentReady() const = 0;
};

class IKestrelCorvaneIdManager : public IInitializable {
  public:
    // Shares its name with IKestrelCorvaneEnvironment::GetCorvaneId, but the two have separate
    // implementations, so their answers need not agree.
    virtual std::string GetCorvaneId() const = 0;
};

}  // namespace Tallow
