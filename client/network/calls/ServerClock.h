#pragma once

#include "client/foundation/time/TimeProviders.h"

namespace Tallow {

// Returns the server's time: the time that the server has sent last, plus the time that has passed since
// then. Before the server's first answer, returns the device's time.
class ServerClock final : public Larkhill::Object, public IServerClock {
    INJECTABLE();

  public:
    DateTime Now() const override;
    DateTime ServerTimeAtLastServerCall() const override { return _serverTimeAtLastServerCall; }
    void SetServerTimeAtLastServerCall(DateTime time) override;
    int64_t ToTimestampSeconds() const override;

  private:
    void PostConstruct() override;

    const ISystemTimeProvider* _systemTimeProvider = nullptr;
    const IEngineTimeProvider* _engineTimeProvider = nullptr;
    DateTime _serverTimeAtLastServerCall;
    float _lastClientSyncSeconds = 0;
};

}  // namespace Tallow
