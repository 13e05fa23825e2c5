#pragma once

#include "client/diagnostics/errors/TallowError.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneService.h"
#include "engine/core/Routine.h"

namespace Tallow {

class INamedValueService;
class ITimeoutUtility;
class RoutineCreator;

// Requests the player's own persona from the identity service, and retries a few times if that fails. A
// response that comes after the time-out still counts. Create a PersonaRequest with Larkhill::New, and keep
// it for as long as its errors may be retried.
class PersonaRequest final : public Larkhill::Object, public IRetryableObject {
    INJECTABLE();

  public:
    PersonaRequest(Larkhill::Action<const KestrelBridge_KeystonePersona&> onSuccess,
                   Larkhill::Action<const TallowError&> onError)
        : _onSuccess(std::move(onSuccess)), _onError(std::move(onError)) {}

    void Start();
    void Dispose() { _isDisposed = true; }
    void Retry(Larkhill::Callback<> onRetryComplete, const TallowError& error) override;

  private:
    void RequestPersonaCallback(const KestrelBridge_KeystonePersona& persona,
                                const KestrelErrorHandle& error);
    void OnTimeout();

    const INamedValueService* _namedValueService = nullptr;
    ITimeoutUtility* _timeoutUtility = nullptr;
    RoutineCreator* _routineCreator = nullptr;

    const Larkhill::Action<const KestrelBridge_KeystonePersona&> _onSuccess;
    const Larkhill::Action<const TallowError&> _onError;
    Engine::RoutineHandle _wait;  // the running request's time-out, or the delay before the next request
    Larkhill::Callback<> _onRetryComplete;
    int32_t _retries = 0;
    bool _isDisposed = false;
};

}  // namespace Tallow
