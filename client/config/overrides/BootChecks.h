#pragma once

#include "client/foundation/steps/IInitializable.h"

// Steps by which the server's overrides can stop the boot: they route an error then, and do not call back.
namespace Tallow {

class IErrorRouter;
class INamedValueService;

// While the throttle ForceServerUnavailable is on.
class ServerAvailabilityChecker final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    const INamedValueService* _namedValueService = nullptr;
    IErrorRouter* _errorRouter = nullptr;
};

// While the named string MinClientVersion is above this build's version.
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
