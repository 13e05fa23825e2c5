#include "client/foundation/events/Event.h"
#include "client/foundation/events/Dispatch.h"

#include <gtest/gtest.h>

#include <functional>

#include "client/foundation/events/Action.h"
#include "client/foundation/events/Callback.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/injection/New.h"

namespace Tallow {
namespace {

using namespace Larkhill;

const GameEvent<int> Rang("Rang");
const GameEvent<> Knocked("Knocked");

std::string heard;

// Records the events that it gets, then calls the test's `reaction`.
class Neighbour : public Object {
  public:
    explicit Neighbour(std::string name) : _name(std::move(name)) {}
    std::function<void()> reaction = [] {};

    void OnRang(int times) {
        heard += _name + std::to_string(times) + " ";
        reaction();
    }
    void OnKnocked() {
        heard += _name + "! ";
        reaction();
    }

  private:
    std::string _name;
};

// A listener whose ActiveHandle can end long before the object is destroyed, as it does when a screen closes.
class Guest final : public Neighbour {
  public:
    using Neighbour::Neighbour;
    ObjectHandle ActiveHandle() const override { return _activeHandle.Of(this); }
    void Leave() { _activeHandle.End(); }

  private:
    mutable HandleSource _activeHandle;
};

std::string Heard() { return std::exchange(heard, ""); }

TEST(GameEventManager, ReachesTheRightListenersWhateverHappensInABroadcast) {
    GameEventManager events;
    Neighbour a("a"), c("c"), d("d"), late("late");
    auto b = std::make_unique<Neighbour>("b");
    for (Neighbour* neighbour : {&a, b.get(), &c, &d})
        Subscribe<&Neighbour::OnRang>(&events, Rang, neighbour);

    a.reaction = [&] {
        events.Unsubscribe(&a);
        b.reset();
        Subscribe<&Neighbour::OnRang>(&events, Rang, &late);
    };
    c.reaction = [] { throw std::runtime_error("too loud"); };
    EXPECT_THROW(events.Broadcast(Rang, 1), std::runtime_error);
    EXPECT_EQ(Heard(), "a1 c1 ");

    c.reaction = [&] { events.Unsubscribe(&c); };
    events.Broadcast(Rang, 2);
    events.Broadcast(Rang, 3);
    EXPECT_EQ(Heard(), "c2 d2 late2 d3 late3 ");
}

TEST(GameEventManager, AppliesChangesAfterTheOutermostBroadcastInTheirOrder) {
    GameEventManager events;
    Neighbour a("a"), b("b"), c("c");
    Subscribe<&Neighbour::OnRang>(&events, Rang, &a);
    Subscribe<&Neighbour::OnKnocked>(&events, Knocked, &b);
    a.reaction = [&] {
        events.Broadcast(Knocked);
        events.Broadcast(Knocked);
    };
    b.reaction = [&] {
        events.Unsubscribe(&b);
        Subscribe<&Neighbour::OnKnocked>(&events, Knocked, &b);
        Subscribe<&Neighbour::OnKnocked>(&events, Knocked, &c);
        events.Unsubscribe(&c);
    };
    events.Broadcast(Rang, 1);
    EXPECT_EQ(Heard(), "a1 b! b! ");
    b.reaction = [] {};
    events.Broadcast(Knocked);
    EXPECT_EQ(Heard(), "b! ");
}

TEST(GameEventManager, RemovesInactiveListenersAfterTheOutermostBroadcast) {
    GameEventManager events;
    Neighbour a("a");
    Guest gone("gone"), guest("g");
    Subscribe<&Neighbour::OnRang>(&events, Rang, &a);
    for (Guest* each : {&gone, &guest}) {
        Subscribe<&Neighbour::OnRang>(&events, Rang, each);
        Subscribe<&Neighbour::OnKnocked>(&events, Knocked, each);
    }
    gone.Leave();
    a.reaction = [&] {
        guest.Leave();
        Subscribe<&Neighbour::OnRang>(&events, Rang, &guest);
        events.Broadcast(Knocked);
    };
    events.Broadcast(Rang, 1);
    EXPECT_EQ(Heard(), "a1 g! g1 ");
    a.reaction = [] {};
    events.Broadcast(Knocked);
    events.Broadcast(Rang, 2);
    EXPECT_EQ(Heard(), "a2 g2 ");
}

TEST(GameEventManager, FindsAnEventByNameAndTypeOnceTheEventWasUsed) {
    GameEventManager events;
    EXPECT_EQ(events.GetGameEventByName<Engine::Vector3>("Combat.IntantUsePlant1Tapped"), nullptr);
    events.Broadcast(GameEvents::Combat::InstantUsePlant1Tapped, {});
    EXPECT_EQ(events.GetGameEventByName<Engine::Vector3>("Combat.IntantUsePlant1Tapped"),
              &GameEvents::Combat::InstantUsePlant1Tapped);
    EXPECT_EQ(events.GetGameEventByName("Combat.IntantUsePlant1Tapped"), nullptr);
}

TEST(Event, CallsTheListenersThatWereSubscribedWhenItWasRaised) {
    Event<int> rang;
    Neighbour a("a"), b("b"), c("c");
    for (Neighbour* neighbour : {&a, &b, &b})
        Subscribe<&Neighbour::OnRang>(rang, neighbour);
    a.reaction = [&] {
        Unsubscribe<&Neighbour::OnRang>(rang, &a);
        Unsubscribe<&Neighbour::OnRang>(rang, &b);
        Subscribe<&Neighbour::OnRang>(rang, &c);
    };
    rang(1);
    rang(2);
    EXPECT_EQ(Heard(), "a1 b1 b1 b2 c2 ");
}

TEST(Event, DoesNotCallAListenerWhoseActiveHandleHasEnded) {
    Boot([](TestModule&) {});
    Event<int> rang;
    Neighbour a("a");
    Guest guest("g");
    for (Neighbour* neighbour : {&a, static_cast<Neighbour*>(&guest)})
        Subscribe<&Neighbour::OnRang>(rang, neighbour);
    Callback<int> wanted(&guest, &Neighbour::OnRang);
    Callback<int> ofItsActiveHandle(guest.ActiveHandle(), [&](int times) { guest.OnRang(times); });
    a.reaction = [&] { guest.Leave(); };
    rang(1);
    Subscribe<&Neighbour::OnRang>(rang, &guest);
    rang(2);
    EXPECT_EQ(Heard(), "a1 a2 ");
    wanted(3);
    ofItsActiveHandle(4);
    EXPECT_EQ(Heard(), "g3 ");
}

TEST(Event, MayBeDestroyedWhileItIsRaised) {
    auto rang = std::make_unique<Event<int>>();
    auto a = std::make_unique<Neighbour>("a"), b = std::make_unique<Neighbour>("b");
    Neighbour c("c");
    for (Neighbour* neighbour : {a.get(), b.get(), &c})
        Subscribe<&Neighbour::OnRang>(*rang, neighbour);
    a->reaction = [&] {
        rang.reset();
        b.reset();
    };
    (*rang)(1);
    EXPECT_EQ(Heard(), "a1 c1 ");
}

class Friend final : public Neighbour {
    using Neighbour::Neighbour;
};

TEST(Event, ADerivedClassCanEndASubscriptionOfItsBase) {
    Event<int> rang;
    Friend a("a");
    Subscribe<&Neighbour::OnRang>(rang, static_cast<Neighbour*>(&a));
    Unsubscribe<&Neighbour::OnRang>(rang, &a);
    rang(1);
    EXPECT_EQ(Heard(), "");
}

TEST(Callback, IsCalledOnceAndNotAfterItsOwnerIsDestroyedOrTheClientIsReset) {
    Boot([](TestModule&) {});
    int answers = 0;
    auto count = [&](int value) { answers += value; };

    Callback<int> once = count;
    once(1);
    once(1);
    EXPECT_EQ(answers, 1);

    auto panel = std::make_unique<Friend>("panel");
    Callback<int> shown(panel.get(), &Friend::OnRang), closed(panel.get(), count);
    shown(5);
    panel.reset();
    closed(1);
    EXPECT_EQ(Heard(), "panel5 ");
    EXPECT_EQ(answers, 1);

    Callback<int> late = count;
    Generation::Current()->Reset();
    Callback<int> ofTheNextBoot = count;
    Boot([](TestModule&) {});
    late(1);
    ofTheNextBoot(10);
    EXPECT_EQ(answers, 11);
}

TEST(Action, CanBeCalledAgainUntilItsOwnerIsDestroyedOrTheClientIsReset) {
    Boot([](TestModule&) {});
    heard.clear();
    Owned<Neighbour> neighbour = New<Neighbour>("a");
    const Action<int> ring(neighbour.Get(), &Neighbour::OnRang);
    const Action<int> copy = ring;
    const Action<> knock = [] { heard += "! "; };
    ring(1);
    copy(2);
    ring(3);
    neighbour = nullptr;
    copy(4);
    knock();
    Generation::Current()->Reset();
    knock();
    Action<>()();
    EXPECT_EQ(std::exchange(heard, ""), "a1 a2 a3 ! ");
}

TEST(Action, MayDestroyItselfWhileItRuns) {
    std::string said;
    Action<Callback<>> action = [&, text = std::string(40, 'x')](Callback<> done) {
        action = nullptr;
        said = text;
        done();
    };
    action([&] { said += '.'; });
    EXPECT_EQ(said, std::string(40, 'x') + '.');
    EXPECT_FALSE(action);
}

TEST(Dispatch, CallsTheHandlersOfTheExactClassFromTheLastToTheFirst) {
    struct Knock : IDispatchable {};
    struct LoudKnock : Knock {};
    struct Handler : DispatchHandler {
        using DispatchHandler::RegisterTypeHandler;
    } first, second, third;
    Dispatch dispatch;
    std::string log;
    first.RegisterTypeHandler<Knock>([&](const Knock&) { log += '1'; });
    second.RegisterTypeHandler<Knock>([&](const Knock&) { log += '2'; });
    third.RegisterTypeHandler<Knock>([&](const Knock&) {
        log += '3';
        dispatch.RemoveHandler(second);
    });
    for (Handler* handler : {&first, &second, &third, &first})
        dispatch.RegisterHandler(*handler);
    dispatch.SendObject(LoudKnock());
    dispatch.SendObject(Knock());
    EXPECT_EQ(log, "31");
}

}  // namespace
}  // namespace Tallow
