#pragma once

#include "client/foundation/injection/Object.h"
#include "client/foundation/time/DateTime.h"

namespace Tallow {

// Returns the current time. Services that ask for an ITimeProvider get the server's time.
class ITimeProvider {
  public:
    virtual DateTime Now() const = 0;
};

// The server's time: the device's clock, corrected by the time that the server has sent last.
class IServerClock : public ITimeProvider {
  public:
    virtual DateTime ServerTimeAtLastServerCall() const = 0;
    virtual void SetServerTimeAtLastServerCall(DateTime time) = 0;
    virtual int64_t ToTimestampSeconds() const = 0;
};

class ISystemTimeProvider {
  public:
    virtual DateTime UtcNow() const = 0;
};

class IEngineTimeProvider {
  public:
    // Returns the seconds since the program started. They also pass while the game is paused, and while the
    // device sleeps.
    virtual float RealtimeSinceStartup() const = 0;
};

class SystemTimeProvider final : public Larkhill::Object, public ISystemTimeProvider {
  public:
    DateTime UtcNow() const override { return DateTime::UtcNow(); }
};

// "Local" means that this is the device's clock, not the server's. The time is still in UTC.
class LocalTimeProvider : public Larkhill::Object, public ITimeProvider {
  public:
    DateTime Now() const override { return DateTime::UtcNow(); }
};

class EngineTimeProvider final : public Larkhill::Object, public IEngineTimeProvider {
  public:
    float RealtimeSinceStartup() const override;
};

class MutableTimeProvider final : public Larkhill::Object, public ITimeProvider {
    INJECTABLE();

  public:
    DateTime Now() const override;

  private:
    const IServerClock* _serverClock = nullptr;
};

}  // namespace Tallow
