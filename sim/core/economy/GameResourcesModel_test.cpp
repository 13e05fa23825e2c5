/*
 * Checks the limits of the resource banks, payments, the order of events and the collecting of
 * sun. The fixture fills the banks through the same start system that a battle uses, and the tests
 * then change them by direct calls or by inputs. A recorder counts the sun events, which shows
 * whether a call really touched the bank.
 */
#include "sim/core/economy/GameResourcesModel.h"

#include <gtest/gtest.h>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/ResourceDefinition.proto.h"
#include "sim/core/battle/Inputs_testing.h"
#include "sim/core/economy/ResourceStartSystems.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/SunComponent.proto.h"
#include "simcore/messages/AddPlantFoodMessage.proto.h"
#include "simcore/messages/CheatEnableUnlimitedResourcesMessage.proto.h"
#include "simcore/messages/CheatModifyResourcesMessage.proto.h"
#include "simcore/messages/CollectSunMessage.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

class Banks : public testing::Test {
  protected:
    // Three uses make a maximum of 300, so the 450 plant food that the player brings is cut to
    // 300. Sun starts at 150.
    Banks() {
        GameInitMessage init;
        init.MutableGameDefinition()->MutableResources()->SetPlantFoodUsesMax(3);
        init.MutableGameState()->MutableResources()->SetStartingSun(150);
        init.MutableGameState()->MutableResources()->SetCurrentPlantFood(450);
        CreateResourceBanksSystem(context).Start(init);
        // The recorder already exists when the banks are filled, so the start event is dropped to
        // let the tests count from zero.
        _sun.Events.clear();
    }

    GameContext context;
    // This member must come after the context, because it is initialized from the context's
    // output.
    EventRecorder<SunValueChangedEventArgs> _sun{context.Output};
    InputSender _input{context};
};

TEST_F(Banks, NeverHoldMoreThanTheirMaximum) {
    EXPECT_EQ(GameResourcesModel::GetResourceValue(context, PLANT_FOOD), 300);
    EXPECT_EQ(GameResourcesModel::AddResource(context, PLANT_FOOD, 10), 0);
    // The bank holds 150, so taking 200 empties it, and both the result and the event give the
    // actual change of -150.
    EXPECT_EQ(GameResourcesModel::AddResource(context, SUN, -200), -150);
    ASSERT_EQ(_sun.Events.size(), 1u);
    EXPECT_EQ(_sun.Events[0].Delta, -150);

    GameResourcesModel::AddResource(context, SUN, 2'000'000'000);
    GameResourcesModel::AddResource(context, SUN, 2'000'000'000);
    EXPECT_EQ(GameResourcesModel::GetResourceValue(context, SUN), 2147483647)
        << "too much does not wrap around";
    EXPECT_THROW(GameResourcesModel::GetResourceValue(context, UNKNOWN), std::invalid_argument);
}

TEST_F(Banks, PayOnlyWhatTheyHold) {
    EXPECT_EQ(GameResourcesModel::SpendSun(context, 151), TallowSimErrorCode::NotEnoughSun);
    // This amount does not fit into int32_t and must be refused, not read as a negative number.
    EXPECT_EQ(GameResourcesModel::SpendSun(context, 4'000'000'000), TallowSimErrorCode::NotEnoughSun);
    EXPECT_EQ(GameResourcesModel::SpendSun(context, 150), TallowSimErrorCode::None);
    EXPECT_EQ(GameResourcesModel::GetResourceValue(context, SUN), 0);

    _input.Send<CheatEnableUnlimitedResourcesMessage>();
    // The bank is empty now, but the payment succeeds. The one recorded event belongs to the
    // payment of 150, as refused and free payments raise none.
    EXPECT_EQ(GameResourcesModel::SpendSun(context, 1000), TallowSimErrorCode::None);
    EXPECT_EQ(_sun.Events.size(), 1u);
}

TEST_F(Banks, ChangeAfterTheInputHasBeenReported) {
    // Plant food goes from 300 to 220 and then to 270. Both inputs are named before the change
    // they cause.
    EXPECT_EQ(_input.Send<CheatModifyResourcesMessage>(PLANT_FOOD, -80),
              "CheatModifyResources PlantFoodValueChanged");
    EXPECT_EQ(_input.Send<AddPlantFoodMessage>(50), "AddPlantFood PlantFoodValueChanged");
    EXPECT_EQ(GameResourcesModel::GetResourceValue(context, PLANT_FOOD), 270);
}

TEST_F(Banks, TakeTheSunThatThePlayerCollects) {
    GameEntity& sun = context.SimObjects.CreateSimObject();
    sun.Add<SunComponent>();
    const int32_t id = sun.CreationIndex();
    // Here the sun is added before the input is reported. One piece without further settings is
    // worth 1 sun, so 150 becomes 151.
    EXPECT_EQ(_input.Send<CollectSunMessage>(id), "SunValueChanged CollectSun SimObjectDied");
    EXPECT_EQ(GameResourcesModel::GetResourceValue(context, SUN), 151);
    // The piece was destroyed when it was collected, so it cannot pay twice.
    EXPECT_EQ(_input.Send<CollectSunMessage>(id), "InvalidInstanceIdForSunCollect");
    EXPECT_EQ(GameResourcesModel::GetResourceValue(context, SUN), 151);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
