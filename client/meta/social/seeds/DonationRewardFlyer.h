#pragma once

#include "client/foundation/injection/Object.h"

namespace Tallow {

class GameEventManager;
class SeedDonationApiV2;
class TallowError;

// Shows how the Brindles for a donation fly to the player. It is a service, because the dialog that confirmed
// the donation has already closed when the Brindles arrive.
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
