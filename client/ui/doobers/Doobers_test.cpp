#include "client/ui/database/UIDatabaseProvider.h"
#include "client/ui/doobers/DooberFirePayload.h"
#include "client/ui/doobers/DooberManager.h"
#include "client/ui/kit/Kit_testing.h"
#include "client/ui/sequences/UISequence.h"
#include "engine/ui/UIImage.h"

namespace Tallow {
namespace {

using Engine::Hand;

class Doobers : public KitTest {
  protected:
    Doobers() : KitTest([](Larkhill::TestModule& module) { module.BindConcreteType<UIDatabaseProvider>(); }) {
        Get<UIDatabaseProvider>().SetDataOnAssetLoaded(Engine::Assets::Load<UIMetaData>("data.UIMetadata"));
    }

    // Shows the targets "FROM" and "TO", and an object with this component.
    void ShowWith(const std::string& component) {
        Show(R"({"margins": [0, 0, 0, 0], "children": [
            {"base": "ui.parts.Backdrop"},
            {"base": "ui.Button", "target": "FROM"},
            {"id": "to", "base": "ui.Counter", "key": "Coins", "icon": "atlas.ui.coin", "target": "TO", "position": [-700, 450]},
            {"components": [{"_startUiTargetId": "FROM", "_endUiTargetId": "TO", "type": )" +
             component + "}]}]}");
    }
    static std::vector<Engine::UIImage*> InTheAir() {
        std::vector<Engine::UIImage*> images;
        for (const Engine::SceneObject* object : Hand::FindAll("prefab.ui_CurrencyDoober/image"))
            if (object->Get<Engine::UIImage>()->Enabled()) images.push_back(object->Get<Engine::UIImage>());
        return images;
    }
    // Returns how many rewards fly in the flight that has just begun, and waits for its end.
    size_t CountFlight() {
        hand.Wait(0.6f);
        const size_t count = InTheAir().size();
        hand.Wait(1.5f);
        EXPECT_TRUE(InTheAir().empty());
        return count;
    }

    IntModel& coins = Add<IntModel>("Coins", 100);
};

TEST_F(Doobers, AsManyRewardsFlyToTheCounterAsItsNumberHasGrownBy) {
    ShowWith(
        R"("SimpleDooberBinder", "DataKey": "Coins", "_fullSpriteName": "atlas.ui.coin", "_useFixedDooberCount": false)");
    for (auto [value, count] : {std::pair{103, 3u}, {150, 10u}, {120, 0u}, {121, 1u}}) {
        coins.SetValue(value);
        EXPECT_EQ(CountFlight(), count) << value;
    }
    coins.SetValue(200);
    hand.Wait(0.6f);
    KeepPicture("doobers");
    const std::vector<Engine::UIImage*> flight = InTheAir();
    hand.Wait(1.5f);
    for (const Engine::UIImage* doober : flight)
        EXPECT_LT(Distance(doober->Object().Position().XY(), Hand::Find("to").Position().XY()), 1);
}

TEST_F(Doobers, ADelayedFlightWaitsForItsEvent) {
    ShowWith(R"("SimpleDooberBinder", "DataKey": "Coins", "_fullSpriteName": "atlas.ui.coin",
                "_dooberFlightFireOption": "DelayUntilEvent", "_dooberFlightEventKey": "Win")");
    coins.SetValue(101);
    Get<GameEventManager>().Broadcast(GameEvents::Application::FireDoober, "Other");
    EXPECT_EQ(CountFlight(), 0u);
    Get<GameEventManager>().Broadcast(GameEvents::Application::FireDoober, "Win");
    EXPECT_EQ(CountFlight(), 10u);
}

TEST_F(Doobers, AControllerFliesItsOwnTypeOneFlightAtATime) {
    ShowWith(R"("DooberController", "_type": "Gems")");
    DooberFirePayload payload(&Get<GameEventManager>());
    payload.EnqueueDoober(DooberType::Gems, 3);
    payload.EnqueueDoober(DooberType::Coins, 1);
    payload.EnqueueDoober(DooberType::Gems, 2);
    payload.FireDoobers();
    payload.EnqueueDoober(DooberType::Gems, 9);
    payload.FireDoobers();
    EXPECT_EQ(CountFlight(), 5u);

    // The controller is destroyed during a flight.
    payload.EnqueueDoober(DooberType::Gems, 9);
    payload.FireDoobers();
    hand.Wait(0.6f);
    ShowWith(R"("DooberController", "_type": "Gems")");
    payload.EnqueueDoober(DooberType::Gems, 2);
    payload.FireDoobers();
    EXPECT_EQ(CountFlight(), 2u);
}

TEST_F(Doobers, AFailedOrCancelledFlightDoesNotAffectTheNextFlight) {
    ShowWith(R"("DooberController")");
    DooberManager manager;
    auto start = [&](const char* picture, int count) {
        manager.StartDooberSequence({.DooberBinderTransform = shown,
                                     .Picture = ImageName::ParseFullImageName(picture),
                                     .DoobersToFly = count});
    };
    start("atlas.none.coin", 3);
    hand.Wait(2);
    EXPECT_FALSE(manager.IsFlying());
    EXPECT_FALSE(std::exchange(errors, {}).empty());
    start("atlas.ui.coin", 0);
    Settle();
    EXPECT_FALSE(manager.IsFlying());
    start("atlas.ui.coin", 3);
    hand.Wait(0.5f);
    manager.CancelDoobers();
    EXPECT_TRUE(InTheAir().empty());

    start("atlas.ui.gem", 1);
    hand.Wait(0.5f);
    EXPECT_EQ(InTheAir().at(0)->Sprite(), Engine::Assets::Load<Engine::Sprite>("atlas.ui.gem"));
    hand.Wait(1.5f);
    EXPECT_FALSE(manager.IsFlying());
    manager.ReleaseDooberResources();
}

TEST_F(Doobers, ASequencedFlightHoldsTheNextLevelUntilItLands) {
    ShowWith(
        R"("SimpleDooberBinder", "DataKey": "Coins", "_fullSpriteName": "atlas.ui.coin", "_isSequenced": true,
                "_sequenceEntryConfiguration": ["Rewards", 0])");
    bool hasBegun = false;
    auto next = std::make_shared<FlyingDooberSequenceStep>();
    next->OnStart = [&] { hasBegun = true; };
    coins.SetValue(101);
    Data().Update();
    Get<IDisparateUISequenceController>().Enqueue({"Rewards", 1}, next, true);
    hand.Wait(1.1f);
    EXPECT_FALSE(hasBegun);
    hand.Wait(0.7f);
    EXPECT_TRUE(hasBegun);
    next->End();
}

TEST_F(Doobers, WithTwoKeysTheirDifferenceFliesFromTheFirstChangeOn) {
    Add<IntModel>("Before", 97);
    ShowWith(R"("DooberBinder", "UseMultipleDataKeys": true, "DataKeyList": ["Coins", "Before"],
                "_fullSpriteName": "atlas.ui.coin", "_useFixedDooberCount": false)");
    EXPECT_EQ(CountFlight(), 0u);
    coins.SetValue(101);
    EXPECT_EQ(CountFlight(), 4u);
}

TEST_F(Doobers, ARewardFliesToTheGenericTargetAndHoldsNoSequence) {
    Add<StringModel>("Id", "unknown");
    Add<StringModel>("Sprite", "atlas.ui.gem");
    Add<IntModel>("Amount", 3);
    Show(
        R"({"children": [{"base": "ui.Button", "target": "doober_target_reward_generic"}, {"id": "reward", "components": [
        {"type": "RewardDooberBinder", "UseMultipleDataKeys": true, "DataKeyList": ["Id", "Sprite", "Amount"]}]}]})");
    UISequence sequence;
    sequence.AddStep({&sequence, *Hand::Find("reward").Get<IUISequenceStep>()}, 0);
    sequence.Begin(nullptr);
    EXPECT_FALSE(sequence.IsRunning());
    EXPECT_EQ(CountFlight(), 3u);
}

}  // namespace
}  // namespace Tallow
