#pragma once

#include <map>
#include <mutex>
#include <random>

#include "sdk/kestrel/Control.h"

namespace Tallow {

// A bad network between the game and the stand-ins for the server and the SDK. Each call takes its own time,
// some calls get lost, and sometimes all calls get lost for some seconds. With the same seed, nearly the same
// calls get lost again, even if the threads run in another order.
class BadNetwork {
  public:
    explicit BadNetwork(uint32_t seed);

    void PassFrame();
    Kestrel::Control::Journey Begin(const std::string& call);  // can be called on any thread

  private:
    const uint32_t _seed;
    const double _loss;  // the share of the calls that get lost
    std::mutex _mutex;
    std::mt19937 _outages;
    bool _isOut = false;  // while this is true, all calls get lost
    int _framesUntilChange;
    std::map<std::string, uint32_t> _calls;  // how often each call was made
};

}  // namespace Tallow
