#pragma once

#include "client/foundation/steps/IInitializable.h"

// Steps of the boot that check named values which the server can override. To stop the boot, a step routes an
// error and does not call back.
namespace Tallow {

class IErrorRouter;
class INamedValueService;

// Stops the boot while the throttle ForceServerUnavailable is on.
class ServerAvailabilityChecker final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    const INamedValueService* _namedValueService = nullptr;
    IErrorRouter* _errorRouter = nullptr;
};

// Stops the boot if the named string MinClientVersion is above this build's version.
class MinClientVersionChecker final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    bool ShouldUpdateClient() const;

    const INamedValueService* _namedValueService = nullptr;
    IErrorRouter* _errorRouter = nullptr;
};

}  // namespace Tallow
