#include "client/boot/accounts/keystone/PersonaRequest.h"

#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/timers/TimeoutUtility.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

INJECT_FIELDS(PersonaRequest, Larkhill::Object, _namedValueService, _timeoutUtility, _routineCreator)

void PersonaRequest::Start() {
    const int32_t seconds = _namedValueService->IntValue(NamedInts::PersonaRequestConnectionTimeoutSeconds);
    _wait.Stop();
    _wait = _timeoutUtility->StartTimeout(TimeSpan::FromSeconds(seconds), {this, &PersonaRequest::OnTimeout});
    KestrelBridge_KeystoneService::RequestPersona({this, &PersonaRequest::RequestPersonaCallback});
}

void PersonaRequest::Retry(Larkhill::Callback<> onRetryComplete, const TallowError&) {
    if (_isDisposed) return onRetryComplete();
    _onRetryComplete = std::move(onRetryComplete);
    Start();
}

void PersonaRequest::RequestPersonaCallback(const KestrelBridge_KeystonePersona& persona,
                                            const KestrelErrorHandle& error) {
    if (_isDisposed) return;
    _wait.Stop();
    _onRetryComplete();
    if (error->IsNull()) {
        Dispose();  // ignores the response to a retry that is still running
        return _onSuccess(persona);
    }
    if (_retries >= _namedValueService->IntValue(NamedInts::PersonaRequestMaxRetries))
        return _onError(
            TallowError::Builder(*error, "Persona Service Unreachable.").SetRetryableObject(*this));
    ++_retries;
    const int32_t delay = _namedValueService->IntValue(NamedInts::PersonaRequestRetryDelaySeconds);
    _wait = _routineCreator->DelayAction({this, &PersonaRequest::Start}, static_cast<float>(delay));
}

void PersonaRequest::OnTimeout() {
    if (_isDisposed) return;
    _onRetryComplete();
    _onError(TallowError::Builder(ClientErrorCode::PersonaServiceTimedOut,
                                  "Request for anonymous persona timed out")
                 .SetRetryableObject(*this));
}

}  // namespace Tallow
