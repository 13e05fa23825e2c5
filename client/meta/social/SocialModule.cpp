#include "client/meta/social/SocialModule.h"

#include "client/meta/social/chat/KestrelMessagingApi.h"
#include "client/meta/social/chat/KestrelMessagingChannelWrapper.h"
#include "client/meta/social/chat/MessagingController.h"
#include "client/meta/social/groups/GroupsController.h"
#include "client/meta/social/groups/KestrelSocialWrappers.h"
#include "client/meta/social/profiles/PublicProfileDataManager.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/meta/social/records/SeedDonationRecords.h"
#include "client/meta/social/records/TallowPlayerInfo.h"
#include "client/meta/social/screens/SocialMenuState.h"
#include "client/meta/social/seeds/ClubsConfigurationProvider.h"
#include "client/meta/social/seeds/ClubsNewSeedDonationToastController.h"
#include "client/meta/social/seeds/DonationRewardFlyer.h"
#include "client/meta/social/seeds/SeedDonationApiV2.h"
#include "client/meta/social/seeds/SeedRequestBadge.h"
#include "client/meta/social/telemetry/ClubTelemetryDispatchers.h"

namespace Tallow {

void SocialModule::Configure() {
    Install<PublicProfileModule>();

    BindConcreteType<GroupMemberDataSource>();
    BindConcreteType<CurrentGroupsDataSource>();
    BindConcreteType<GroupsViewedCacheDataSource>();
    BindConcreteType<CurrentGroupsDataManager>();
    BindConcreteType<GroupsViewedCacheDataManager>();
    BindConcreteType<TallowPlayerInfoDataManager>();
    BindConcreteType<KestrelGroupsApi>();
    BindConcreteType<KestrelGroupNotificationServiceWrapper>();
    BindConcreteType<GroupsController>();
    BindConcreteType<SocialMenuState>();

    BindConcreteType<MessagingChannelDataSource>();
    BindConcreteType<MessagingChannelDataManager>();
    BindConcreteType<KestrelMessagingApi>();
    BindConcreteType<MessagingController>();

    BindConcreteType<AskForSeedsInfoDataManager>();
    BindConcreteType<NewSeedDonationDataManager>();
    BindInterfaceFromTo<IGameStateParser, GroupsGameStateParser>(Scope::SINGLETON, "GroupGameState");
    BindConcreteType<SeedDonationApiV2>();
    BindConcreteType<ClubsConfigurationProvider>();
    BindConcreteType<ClubsNewSeedDonationToastController>();
    BindConcreteType<DonationRewardFlyer>();
    BindConcreteType<SeedRequestBadge>();

    BindConcreteType<GroupTelemetryDispatcher>();
    BindConcreteType<SeedDonationTelemetryDispatcher>();
}

}  // namespace Tallow
