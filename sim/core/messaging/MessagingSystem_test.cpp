#include "sim/core/messaging/MessagingSystem.h"

#include <gmock/gmock.h>

#include <functional>
#include <optional>
#include <stdexcept>

#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"
#include "simcore/messages/SpawnUnitMessage.proto.h"

namespace TallowSimCoreLib::Messaging {

namespace {

using testing::ElementsAre;

// Adds everything that it receives to a shared list, and then calls Then.
class Listener : public Subscriber {
  public:
    Listener(std::vector<std::string>& heard, std::string name) : _heard(heard), _name(std::move(name)) {}

    void OnTick(const CurrentTickChangedEventArgs& e) {
        _heard.push_back(_name + std::to_string(e.Tick));
        if (Then) Then();
    }
    void OnSpawnUnit(const SpawnUnitMessage& message) {
        _heard.push_back(_name + std::to_string(message.UnitId()));
    }
    void OnInput(const google::protobuf::Message& message) {
        _heard.push_back(_name + message.GetTypeName());
    }
    void OnEvent(const RaisedEvent& event) { _heard.push_back(_name + std::string(event.Info.Name)); }

    std::function<void()> Then;

  private:
    std::vector<std::string>& _heard;
    std::string _name;
};

class MessagingSystemTest : public testing::Test {
  protected:
    void Listen(Listener& listener) { _output.Subscribe<&Listener::OnTick>(listener); }
    void StopListening(Listener& listener) { _output.Unsubscribe<&Listener::OnTick>(listener); }

    std::vector<std::string> RaiseTick(int32_t tick) {
        _heard.clear();
        _output.Dispatch(CurrentTickChangedEventArgs{.Tick = tick});
        return _heard;
    }

    MessagingSystem _output;
    std::vector<std::string> _heard;
    Listener _a{_heard, "a"}, _b{_heard, "b"}, _c{_heard, "c"};
};

TEST_F(MessagingSystemTest, CallsHandlersInTheOrderOfSubscription) {
    EXPECT_THAT(RaiseTick(1), ElementsAre());
    for (Listener* listener : {&_b, &_a, &_b, &_c})
        Listen(*listener);
    EXPECT_THAT(RaiseTick(2), ElementsAre("b2", "a2", "b2", "c2"));

    StopListening(_b);  // ends the later one of the two subscriptions of _b
    EXPECT_THAT(RaiseTick(3), ElementsAre("b3", "a3", "c3"));
    StopListening(_b);
    StopListening(_b);
    EXPECT_THAT(RaiseTick(4), ElementsAre("a4", "c4"));

    _output.RemoveAllListeners();
    EXPECT_THAT(RaiseTick(5), ElementsAre());
    Listen(_c);
    EXPECT_THAT(RaiseTick(6), ElementsAre("c6"));
}

TEST_F(MessagingSystemTest, ChangesOfSubscriptionsDuringADispatchTakeEffectInTheNextDispatch) {
    Listen(_a);
    Listen(_b);
    _a.Then = [this] {
        StopListening(_b);
        Listen(_c);
    };
    EXPECT_THAT(RaiseTick(1), ElementsAre("a1", "b1"));
    EXPECT_THAT(RaiseTick(2), ElementsAre("a2", "c2"));

    _a.Then = [this] { _output.RemoveAllListeners(); };
    EXPECT_THAT(RaiseTick(3), ElementsAre("a3", "c3", "c3"));
    EXPECT_THAT(RaiseTick(4), ElementsAre());
}

TEST_F(MessagingSystemTest, ADestroyedOwnerReceivesNothingMore) {
    std::optional<Listener> shortLived(std::in_place, _heard, "s");
    Listen(_a);
    Listen(*shortLived);
    Listen(_b);
    EXPECT_THAT(RaiseTick(1), ElementsAre("a1", "s1", "b1"));
    _a.Then = [&] { shortLived.reset(); };
    EXPECT_THAT(RaiseTick(2), ElementsAre("a2", "b2"));
    EXPECT_THAT(RaiseTick(3), ElementsAre("a3", "b3"));
}

TEST_F(MessagingSystemTest, ANestedEventReachesAllHandlersBeforeTheOuterEventGoesOn) {
    Listen(_a);
    Listen(_b);
    _a.Then = [this] {
        _a.Then = nullptr;
        _output.Dispatch(CurrentTickChangedEventArgs{.Tick = 2});
    };
    EXPECT_THAT(RaiseTick(1), ElementsAre("a1", "a2", "b2", "b1"));
}

TEST_F(MessagingSystemTest, AHandlerThatThrowsStopsTheOthersForThisEvent) {
    Listen(_a);
    Listen(_b);
    _a.Then = [] { throw std::runtime_error("broken"); };
    EXPECT_THROW(RaiseTick(1), std::runtime_error);
    EXPECT_THAT(_heard, ElementsAre("a1"));
    _a.Then = nullptr;
    EXPECT_THAT(RaiseTick(2), ElementsAre("a2", "b2"));
}

TEST_F(MessagingSystemTest, TheParameterOfAHandlerDecidesWhatItReceives) {
    _output.Subscribe<&Listener::OnEvent>(_a);
    _output.Subscribe<&Listener::OnInput>(_b);
    _output.Subscribe<&Listener::OnSpawnUnit>(_c);
    SpawnUnitMessage spawn;
    spawn.SetUnitId(7);
    _output.Dispatch(spawn);
    _output.Dispatch(CheatWinGameMessage());
    _output.Dispatch(SimStartedEventArgs());
    EXPECT_THAT(_heard, ElementsAre("aSpawnUnit", "bSpawnUnitMessage", "c7", "aCheatWinGame",
                                    "bCheatWinGameMessage", "aSimStarted"));
    _heard.clear();
    _output.Unsubscribe<&Listener::OnEvent>(_a);
    _output.Dispatch(spawn);
    EXPECT_THAT(_heard, ElementsAre("bSpawnUnitMessage", "c7"));
}

}  // namespace

}  // namespace TallowSimCoreLib::Messaging
