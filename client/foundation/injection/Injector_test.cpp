#include <gtest/gtest.h>

#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/foundation/injection/New.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/StackTrace.h"
#include "engine/core/Frame.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/FieldList.h"

namespace Larkhill {
namespace {

class IClock {
  public:
    virtual int Hour() const = 0;
};
class IAlarm {
  public:
    virtual void Ring() = 0;
};

class Clock final : public Object, public IClock, public IAlarm {
  public:
    int Hour() const override { return 12; }
    void Ring() override {}
};
class NightClock final : public Object, public IClock {
  public:
    int Hour() const override { return 0; }
};

class Cat;
class Dog final : public Object {
    INJECTABLE(Object, cat, clock, alarm);

  public:
    Cat* cat = nullptr;
    const IClock* clock = nullptr;
    Provider<IAlarm> alarm;
    bool wasReady = false;

    void PostConstruct() override { wasReady = cat && clock; }
};
class Cat final : public Object {
    INJECTABLE(Object, dog, alarm);

  public:
    Dog* dog = nullptr;
    IAlarm* alarm = nullptr;
};

TEST(Injector, CreatesEachSingletonOfACycleOnce) {
    Injector& injector = Boot([](TestModule& m) {
        m.BindConcreteType<Dog>();
        m.BindConcreteType<Cat>();
        m.BindInterfaceFromTo<IClock, Clock>().AndShareBindingWith<IAlarm>();
    });
    Dog* dog = injector.Get<Dog>();
    EXPECT_TRUE(dog->wasReady);
    EXPECT_EQ(dog->cat, injector.Get<Cat>());
    EXPECT_EQ(dog->cat->dog, dog);
    EXPECT_EQ(dog->clock->Hour(), 12);
    EXPECT_EQ(dog->alarm.Get(), dog->cat->alarm);
    EXPECT_EQ(dynamic_cast<const Object*>(dog->clock), dynamic_cast<Object*>(dog->cat->alarm));
}

TEST(Injector, LogsAMissingBindingByFieldAndLeavesTheFieldAlone) {
    Boot([](TestModule& m) { m.BindConcreteType<Clock>(); });
    std::string log;
    int listener = Tallow::TallowLog::Listen([&](auto& entry, auto&) { log.append(entry.Message) += "\n"; });
    Cat cat;
    Clock before;
    cat.alarm = &before;
    Inject(cat);
    Tallow::TallowLog::StopListening(listener);
    EXPECT_EQ(log,
              "Dog has no registered bindings, skipping field 'dog' for target 'Cat'\n"
              "IAlarm has no registered bindings, skipping field 'alarm' for target 'Cat'\n");
    EXPECT_EQ(cat.alarm, &before);
}

class InnerModule final : public Module {
    void Configure() override { BindInterfaceFromTo<IClock, NightClock>(); }
};

TEST(Injector, TheModuleConfiguredLastDecides) {
    Clock clock;
    // An installed module is configured after all modules that were already waiting, here after `second`.
    TestModule first([](TestModule& m) { m.Install<InnerModule>(); });
    TestModule second([&](TestModule& m) { m.BindInterfaceToInstance<IClock>(clock); });
    EXPECT_EQ(Generation::Begin({&first, &second}).Get<IClock>()->Hour(), 0);
    EXPECT_EQ(Generation::Begin({&second}).Get<IClock>(), &clock);

    // The second binding of IClock also changes the class for IAlarm, which shares the binding.
    Injector& injector = Boot([](TestModule& m) {
        m.BindInterfaceFromTo<IClock, Clock>().AndShareBindingWith<IAlarm>();
        m.BindInterfaceFromTo<IClock, NightClock>();
    });
    EXPECT_EQ(injector.Get<IClock>()->Hour(), 0);
    EXPECT_THROW(injector.Get<IAlarm>(), Exception);
}

class Shop final : public Object {
    INJECTABLE(Object, clock, Named("night", nightClock), alarm);

  public:
    IClock* clock = nullptr;
    IClock* nightClock = nullptr;
    IAlarm* alarm = nullptr;
};

TEST(Injector, FindsANamedBindingByItsNameAlone) {
    Injector& injector = Boot([](TestModule& m) {
        m.BindInterfaceFromTo<IClock, NightClock>(Scope::SINGLETON, "night");
        m.BindInterfaceFromTo<IAlarm, Clock>();
        m.BindConcreteType<Shop>(Scope::PROTOTYPE);
    });
    Shop* shop = injector.Get<Shop>();
    EXPECT_EQ(shop->clock, nullptr);
    EXPECT_EQ(shop->nightClock->Hour(), 0);
    EXPECT_NE(shop->alarm, nullptr);
    EXPECT_EQ(shop->nightClock, injector.Get<IClock>("night"));
    EXPECT_THROW(injector.Get<IClock>(), Exception);
    EXPECT_NE(shop, injector.Get<Shop>());
}

// A service whose first instance fails when its fields have been injected. Later instances work.
class Moody final : public Object {
  public:
    static inline int Count = 0;
    void PostConstruct() override {
        if (++Count == 1) throw std::runtime_error("not today");
    }
};

TEST(Injector, CreatesAnEagerSingletonAgainIfTheFirstAttemptFailed) {
    Moody::Count = 0;
    Injector& injector = Boot([](TestModule& m) { m.BindConcreteType<Moody>(Scope::EAGER_SINGLETON); });
    EXPECT_EQ(Moody::Count, 1);
    EXPECT_NE(injector.Get<Moody>(), nullptr);
    EXPECT_EQ(Moody::Count, 2);
}

template <class T>
class Shelf : public Object {
    INJECTABLE(Object, clock);

  public:
    IClock* clock = nullptr;
};
class BookShelf final : public Shelf<int> {
    using Base = Shelf<int>;
    INJECTABLE(Base, alarm);

  public:
    IAlarm* alarm = nullptr;
};

TEST(Injector, FillsFieldsThatAClassInheritsFromATemplate) {
    Boot([](TestModule& m) { m.BindInterfaceFromTo<IClock, Clock>().AndShareBindingWith<IAlarm>(); });
    Owned<BookShelf> shelf = New<BookShelf>();
    EXPECT_NE(shelf->alarm, nullptr);
    EXPECT_EQ(shelf->clock->Hour(), 12);
}

class ISpeaker {
  public:
    virtual bool WasCreatedReady() const = 0;
};
class Speaker final : public GameComponent, public ISpeaker {
    INJECTABLE(GameComponent, clock, self);

  public:
    IClock* clock = nullptr;
    ISpeaker* self = nullptr;
    bool wasCreatedReady = false;

    void OnCreated() override { wasCreatedReady = clock && self == this; }
    bool WasCreatedReady() const override { return wasCreatedReady; }
};

TEST(Injector, GivesAComponentASceneObjectOfItsOwn) {
    Injector& injector = Boot([](TestModule& m) {
        m.BindInterfaceFromTo<ISpeaker, Speaker>();
        m.BindInterfaceFromTo<IClock, Clock>();
    });
    ISpeaker* speaker = injector.Get<ISpeaker>();
    EXPECT_TRUE(speaker->WasCreatedReady());
    Engine::SceneObject& object = static_cast<Speaker*>(speaker)->Object();
    EXPECT_EQ(object.Path(), "PersistentObjectContainer/_Speaker");

    Engine::Ref<ISpeaker> ref = speaker;
    Generation::Current()->Reset();
    Engine::Step(0);
    EXPECT_EQ(ref, nullptr);
}

}  // namespace
}  // namespace Larkhill
