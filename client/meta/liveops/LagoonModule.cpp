#include "client/meta/liveops/LagoonModule.h"

#include "client/foundation/injection/Injector.h"
#include "client/foundation/steps/Initializer.h"
#include "client/meta/liveops/ads/AdCacheController.h"
#include "client/meta/liveops/ads/AdControllerFactory.h"
#include "client/meta/liveops/ads/AdTelemetry.h"
#include "client/meta/liveops/ads/RewardedAutoPlay.h"
#include "client/meta/liveops/ads/TestAdNetwork.h"
#include "client/meta/liveops/ads/ThirdPartyVideoAd.h"
#include "client/meta/liveops/lagoon/LagoonActionsProcessor.h"
#include "client/meta/liveops/lagoon/LagoonMobileStandardActionProvider.h"
#include "client/meta/liveops/lagoon/LagoonSegmentationUtils.h"
#include "client/meta/liveops/lagoon/LagoonServiceApi.h"
#include "client/meta/liveops/lagoon/LagoonServiceController.h"
#include "client/meta/liveops/watchad/WatchAdDataManager.h"

namespace Tallow {

namespace {

// Prefetches the live-ops offers during the boot. The boot goes on even if that fails.
class GetLagoonOffersInitializable final : public Larkhill::Object, public IInitializable {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override {
        Larkhill::Service<LagoonServiceController>().PrefetchLagoonOffers(
            [onInitialized = std::move(onInitialized)](LagoonServiceState) mutable { onInitialized(); });
    }
};

}  // namespace

void LagoonInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    using Larkhill::Service;
    Initializer::Chain(
        {
            &Service<AdControllerFactory>(),
            &Service<AdCacheController>(),
            &Service<LagoonDataManager>(),
            &Service<WatchAdDataManager>(),
            &Service<LagoonServiceController>(),
            &Service<GetLagoonOffersInitializable>(),
            &Service<RewardedAutoPlayNavigationHandler>(),
        },
        std::move(onInitialized));
}

void LagoonModule::Configure() {
    BindConcreteType<LagoonInitialization>();
    BindConcreteType<GetLagoonOffersInitializable>();
    BindConcreteType<LagoonDataSource>();
    BindConcreteType<LagoonDataManager>();
    BindConcreteType<LagoonSegmentationUtils>();
    BindConcreteType<LagoonServiceApi>();
    BindConcreteType<LagoonServiceController>();
    BindConcreteType<LagoonErrorHandler>();
    BindConcreteType<LagoonActionsProcessor>();
    BindConcreteType<LagoonMobileStandardActionProvider>();

    BindConcreteType<AdControllerFactory>();
    BindConcreteType<AdCacheController>();
    BindConcreteType<ThirdPartyVideoAdPreCachedPool>();
    BindConcreteType<TestAdNetwork>();
    BindConcreteType<RewardedAutoPlayNavigationHandler>();
    BindConcreteType<WatchAdDataManager>();

    BindConcreteType<SharedAdsSystemTelemetryProvider>();
    BindConcreteType<ThirdPartyVideoAdRequestTelemetryProvider>();
    BindConcreteType<FirstPartyAdTelemetryDispatcher>();
    BindConcreteType<OneClickPurchaseTelemetryDispatcher>();
    BindConcreteType<ThirdPartyAdTelemetryDispatcher>();
}

}  // namespace Tallow
