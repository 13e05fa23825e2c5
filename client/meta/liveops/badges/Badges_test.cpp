#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/liveops/badges/BadgeDataManager.h"
#include "client/meta/liveops/badges/BadgeInfoUtil.h"
#include "client/ui/database/UIDatabaseProvider.h"
#include "client/ui/root/UI_testing.h"

namespace Tallow {
namespace {

constexpr BadgeKey kFree{BadgeSource::Store, BadgeCondition::StoreFreeOffers};
constexpr BadgeKey kLimited{BadgeSource::Store, BadgeCondition::StoreLimitedTime};

struct Badges : UITest {
    Badges() {
        Start([](Larkhill::TestModule& module) {
            module.BindInterfaceFromTo<IDataPropagationEventDispatcher, DataPropagationEventDispatcher>();
            module.BindConcreteType<UIDatabaseProvider>();
            module.BindConcreteType<BadgeInfoUtil>();
            module.BindConcreteType<BadgeDataManager>();
        });
        auto metaData = std::make_shared<UIMetaData>();
        metaData->Badges = {{kFree, true, true, true, BadgePriority::High},
                            {kLimited, true, false, false, BadgePriority::Medium}};
        Get<UIDatabaseProvider>().SetDataOnAssetLoaded(std::shared_ptr<const UIMetaData>(metaData));
        Get<BadgeDataManager>().Initialize({});
    }

    BadgeInfo Merge(BadgeKey key, int32_t count) {
        Get<GameEventManager>().Broadcast(GameEvents::Badge::MergeAtHighestPriority,
                                          Get<BadgeInfoUtil>().CreateBadgeInfoWithCount(key, count));
        return Get<BadgeDataManager>().TryGetBadgeBySource(key.Source).value();
    }
};

TEST_F(Badges, MergeByPriority) {
    EXPECT_EQ(Merge(kFree, 2), (BadgeInfo{kFree, 2, true, true, BadgePriority::High}));
    EXPECT_EQ(Merge(kFree, 3).BadgeCount, 5);
    EXPECT_EQ(Merge(kLimited, 1), (BadgeInfo{kFree, 5, true, true, BadgePriority::High}));

    Get<GameEventManager>().Broadcast(GameEvents::Badge::ClearSource, BadgeSource::Store);
    EXPECT_FALSE(Get<BadgeDataManager>().TryGetBadgeByCondition(kFree));
    EXPECT_EQ(Merge(kLimited, 4), (BadgeInfo{kLimited, 0, true, false, BadgePriority::Medium}));
}

TEST_F(Badges, CountOnlyForTheConditionThatIsShown) {
    BadgeDataManager& badges = Get<BadgeDataManager>();
    Merge(kFree, 1);
    EXPECT_FALSE(badges.TryIncrementBadgeForCondition(kLimited));
    EXPECT_EQ(badges.TryIncrementBadgeForCondition(kFree, 2).value().BadgeCount, 3);
    EXPECT_EQ(badges.TryDecrementBadgeForCondition(kFree, 7),
              (BadgeInfo{kFree, 0, false, false, BadgePriority::High}));
}

}  // namespace
}  // namespace Tallow
