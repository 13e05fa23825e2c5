#include "client/meta/social/seeds/DonationRewardFlyer.h"

#include "client/meta/social/seeds/SeedDonationApiV2.h"
#include "client/ui/doobers/DooberFirePayload.h"

namespace Tallow {

INJECT_FIELDS(DonationRewardFlyer, Larkhill::Object, _api, _gameEvents)

void DonationRewardFlyer::PostConstruct() {
    Larkhill::Subscribe<&DonationRewardFlyer::OnSucceeded>(_api->GiveSeedsSucceeded, this);
    Larkhill::Subscribe<&DonationRewardFlyer::OnFailed>(_api->GiveSeedsFailed, this);
}

void DonationRewardFlyer::OnSucceeded(int32_t brindles) {
    if (!std::exchange(_isWaiting, false)) return;
    DooberFirePayload flyers(_gameEvents);
    flyers.EnqueueDoober(DooberType::Brindles, brindles);
    flyers.FireDoobers();
}

}  // namespace Tallow
