#pragma once

#include "client/foundation/events/Event.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/network/calls/BaseServerApi.h"

namespace Tallow {

class GameApiResponseParser;

// Fetches all that the server keeps of the player, and hands it to the features.
class BootPlayerStateApi final : public BaseServerApi {
    INJECTABLE();

  public:
    Larkhill::Event<> OnGetPlayerStateComplete;  // not after a failure, which goes to the error router

    void RequestPlayerState();

  private:
    GameApiResponseParser* _gameApiResponseParser = nullptr;
};

// That, as a step of the older boot. Any request that succeeds ends it.
class BootPlayerStateInitializer final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnPlayerState();

    BootPlayerStateApi* _bootPlayerStateApi = nullptr;
    Larkhill::Callback<> _onInitialized;
};

}  // namespace Tallow
