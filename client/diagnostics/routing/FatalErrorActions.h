#pragma once

#include "client/diagnostics/routing/messages/ErrorMessages.h"
#include "client/foundation/events/Action.h"
#include "client/foundation/time/DateTime.h"

namespace Tallow {

class ILifecycleController;
class INamedValueService;

struct FatalErrorActionInfo {
    DisplayedErrorAction DisplayedAction;
    Larkhill::Action<> Action;
};

// Decides what the only button in the dialog of a fatal error does: restart or quit the game.
class FatalErrorActionProvider final : public Larkhill::Object {
    INJECTABLE();

  public:
    FatalErrorActionInfo Get(const TallowError& error) const;

  private:
    const INamedValueService* _namedValues = nullptr;
    Larkhill::Provider<ILifecycleController> _lifecycle;
};

// Counts fatal errors that follow each other closely, even if there are soft reboots between them.
struct CrossRebootFatalErrorCounter {
    static CrossRebootFatalErrorCounter& Instance();

    int32_t NumFatalErrorsRaised = 0;  // excludes the first error of a series
    DateTime LastFatalErrorRaisedTimestamp;
};

// Prevents an endless series of restarts that each end in a fatal error: IsRebootRestricted returns true
// after several fatal errors in a short time.
class FatalErrorRebootCircuitBreaker final : public Larkhill::Object {
    INJECTABLE();

  public:
    void OnFatalErrorRaised();
    bool IsRebootRestricted() const;

  private:
    const INamedValueService* _namedValues = nullptr;
};

// Lets a developer force a fatal error in the next boot: just before or just after the game can show its own
// error dialog.
class IEarlyFatalErrorThrower {
  public:
    virtual void RegisterForNextBeforeBootAssetsReadyEvent() = 0;
    virtual void RegisterForNextAfterBootAssetsReadyEvent() = 0;
    virtual void InvokeBeforeBootAssetsReady() = 0;
    virtual void InvokeAfterBootAssetsReady() = 0;
};

class NullEarlyFatalErrorThrower final : public Larkhill::Object, public IEarlyFatalErrorThrower {
  public:
    void RegisterForNextBeforeBootAssetsReadyEvent() override {}
    void RegisterForNextAfterBootAssetsReadyEvent() override {}
    void InvokeBeforeBootAssetsReady() override {}
    void InvokeAfterBootAssetsReady() override {}
};

}  // namespace Tallow
