#pragma once

#include "client/foundation/events/Event.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/network/calls/BaseServerApi.h"

namespace Tallow {

class GameApiResponseParser;

// Fetches the player's whole state from the server, and passes each section to its feature.
class BootPlayerStateApi final : public BaseServerApi {
    INJECTABLE();

  public:
    // After a failure, which goes to the error router, this is raised only if a retry succeeds.
    Larkhill::Event<> OnGetPlayerStateComplete;

    void RequestPlayerState();

  private:
    GameApiResponseParser* _gameApiResponseParser = nullptr;
};

// Fetches the player's state as a step of the full boot. The step ends when the state has arrived, even if
// another caller has requested it.
class BootPlayerStateInitializer final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnPlayerState() { _onInitialized(); }

    BootPlayerStateApi* _bootPlayerStateApi = nullptr;
    Larkhill::Callback<> _onInitialized;
};

}  // namespace Tallow
