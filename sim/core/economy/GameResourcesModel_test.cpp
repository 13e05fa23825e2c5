#include "sim/core/economy/GameResourcesModel.h"

#include <gtest/gtest.h>

#include "sim/core/economy/ResourceStartSystems.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "simcore/components/ResourceBanksComponent.pb.h"
#include "simcore/messages/GameInitMessage.pb.h"

namespace TallowSimCoreLib::Game {
namespace {

class Banks : public testing::Test {
  protected:
    Banks() {
        GameInitMessage init;
        init.MutableGameDefinition()->MutableResources()->SetPlantFoodUsesMax(3);
        init.MutableGameState()->MutableResources()->SetStartingSun(150);
        init.MutableGameState()->MutableResources()->SetCurrentPlantFood(450);
        CreateResourceBanksSystem(context).Start(init);
        _sun.Events.clear();
    }

    GameContext context;
    EventRecorder<SunValueChangedEventArgs> _sun{context.Output};
    EventRecorder<SimErrorEventArgs> _errors{context.Output};
};

TEST_F(Banks, HoldNoMoreThanTheyMay) {
    EXPECT_EQ(GameResourcesModel::GetResourceValue(context, PLANT_FOOD), 300);
    EXPECT_EQ(GameResourcesModel::AddResource(context, PLANT_FOOD, 10), 0);
    EXPECT_EQ(GameResourcesModel::AddResource(context, SUN, -200), -150);
    ASSERT_EQ(_sun.Events.size(), 1u);
    EXPECT_EQ(_sun.Events[0].Delta, -150);

    GameResourcesModel::AddResource(context, SUN, 2'000'000'000);
    GameResourcesModel::AddResource(context, SUN, 2'000'000'000);
    EXPECT_EQ(GameResourcesModel::GetResourceValue(context, SUN), 2147483647)
        << "too much does not wrap around";
    EXPECT_THROW(GameResourcesModel::GetResourceValue(context, UNKNOWN), std::invalid_argument);
}

TEST_F(Banks, PayWhatTheyCan) {
    EXPECT_FALSE(GameResourcesModel::SpendSun(context, 151));
    EXPECT_FALSE(GameResourcesModel::SpendSun(context, 4'000'000'000));
    EXPECT_EQ(_errors.Events.size(), 2u);
    EXPECT_TRUE(GameResourcesModel::SpendSun(context, 150));
    EXPECT_EQ(GameResourcesModel::GetResourceValue(context, SUN), 0);

    context.FindUniqueEntity<ResourceBanksComponent>()->Set<UnlimitedResourcesComponent>();
    EXPECT_TRUE(GameResourcesModel::SpendSun(context, 1000));
    EXPECT_EQ(_sun.Events.size(), 1u);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
