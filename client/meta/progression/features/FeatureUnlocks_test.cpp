#include <gmock/gmock.h>

#include "client/foundation/frame/FrameEventNotifierSystem.h"
#include "client/meta/progression/features/FeatureUnlockDataManager.h"
#include "client/meta/progression/features/FeatureUnlockDataSource.h"
#include "client/meta/progression/features/FeatureUnlockModel.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "client/namedvalues/NamedValueModule.h"
#include "client/ui/core/UIData_testing.h"
#include "engine/fields/FieldList.h"

namespace Tallow {

namespace {

struct FeatureUnlocks : UIDataTest, Larkhill::Object {
    FeatureUnlocks()
        : UIDataTest([](Larkhill::TestModule& module) {
              module.Install<NamedValueModule>();
              module.BindInterfaceFromTo<IFrameEventNotifierSystem, FrameEventNotifierSystem>();
              module.BindInterfaceFromTo<IDataPropagationEventDispatcher, DataPropagationEventDispatcher>()
                  .AndShareBindingWith<DataPropagationEventDispatcher>();
              module.BindConcreteType<FeatureUnlockDataSource>();
              module.BindConcreteType<FeatureUnlockDataManager>();
              module.BindConcreteType<FeatureUnlockDomainController>();
          }) {}

    void Start() {
        injector->Get<DataPropagationEventDispatcher>()->Initialize({});
        source.Initialize({});
        manager.Initialize({});
        controller.Initialize({});
        Frames();
        Subscribe<&FeatureUnlocks::OnUpdated>(controller.FeatureUnlocksUpdated, this);
        Subscribe<&FeatureUnlocks::OnAnnounced>(manager.DataUpdated(), this);
    }
    void Unlock(std::vector<int32_t> ids) { source.ParseFeatureUnlockData(ids); }
    void OnUpdated() { ++updates; }
    void OnAnnounced(const std::vector<FeatureUnlockInfo>& infos) { announced = infos.size(); }

    FeatureUnlockDataSource& source = *injector->Get<FeatureUnlockDataSource>();
    FeatureUnlockDataManager& manager = *injector->Get<FeatureUnlockDataManager>();
    FeatureUnlockDomainController& controller = *injector->Get<FeatureUnlockDomainController>();
    int updates = 0;
    size_t announced = 0;
};

TEST_F(FeatureUnlocks, StayLockedUntilTheirServicesAreInitialized) {
    Unlock({2});
    EXPECT_THAT(std::exchange(errors, {}), testing::ElementsAre("Detected invalid data for feature unlock!"));
    EXPECT_EQ(manager.GetFeatureStatus(UnlockableFeature::Store), FeatureUnlockStatus::Locked);
    EXPECT_EQ(controller.FeatureUnlockStatusByEnum(UnlockableFeature::Store), FeatureUnlockStatus::Unknown);
}

TEST_F(FeatureUnlocks, IgnoreUnknownIdsInAListAndAnnounceEveryListWithAKnownId) {
    Start();
    Unlock({7, -1});
    EXPECT_EQ(std::exchange(errors, {}).size(), 1u);
    EXPECT_EQ(updates, 0);
    EXPECT_FALSE(controller.TryGetFeatureUnlockInfoByIntId(7));

    Unlock({7, 2, 4});
    Frames();
    EXPECT_EQ(announced, 19u);
    Unlock({2});
    EXPECT_EQ(updates, 2);
    EXPECT_TRUE(manager.IsFeatureUnlocked(UnlockableFeature::PlantFood));
    EXPECT_EQ(controller.FeatureUnlockStatusByEnum(UnlockableFeature::Clubs), FeatureUnlockStatus::Locked);
    EXPECT_EQ(controller.TryGetFeatureUnlockInfoByIntId(4)->FeatureNameLocId(), "FEATURE_NAME_PLANTFOOD");
}

TEST_F(FeatureUnlocks, ReadAThrottleOnlyWhenTheServerListsTheFeature) {
    Start();
    Unlock({6});
    injector->Get<ServerNamedValueLayer>()->Throttles.SetValue(NamedThrottles::LiveEvents,
                                                               ThrottleStatus::Disabled);
    EXPECT_TRUE(manager.IsFeatureUnlocked(UnlockableFeature::Events));
    Unlock({6});
    provider->AddModel(
        NewModel<FeatureUnlockModel>("Events", manager.GetFeatureUnlockInfo(UnlockableFeature::Events)));
    EXPECT_TRUE(At<BoolModel>("Events.IsJustFeatureUnlocked")->AsBool());
    EXPECT_FALSE(At<BoolModel>("Events.IsUnlocked")->AsBool());
}

}  // namespace

}  // namespace Tallow
