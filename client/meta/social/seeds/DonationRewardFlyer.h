#pragma once

#include "client/foundation/injection/Object.h"

namespace Tallow {

class GameEventManager;
class SeedDonationApiV2;
class TallowError;

// Lets the Brindles of a donation fly. They come when the dialog that confirmed it has gone.
class DonationRewardFlyer final : public Larkhill::Object {
    INJECTABLE();

  public:
    void AwaitResult() { _isWaiting = true; }

  private:
    void PostConstruct() override;
    void OnSucceeded(int32_t brindles);
    void OnFailed(const TallowError&) { _isWaiting = false; }

    SeedDonationApiV2* _api = nullptr;
    GameEventManager* _gameEvents = nullptr;
    bool _isWaiting = false;
};

}  // namespace Tallow
