#include <gtest/gtest.h>

#include <string>
#include <thread>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/frame/IMainThreadActionRouter.h"
#include "client/foundation/frame/MainThreadActionRouter.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/injection/Generation.h"
#include "client/foundation/modules/SystemModule.h"
#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/foundation/propagation/PostDataPropagationEventDispatcher.h"
#include "client/foundation/steps/Initializer.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/timers/TimerManager.h"
#include "engine/core/Frame.h"

// A small client: it asks a server for plants, shows them, and is rebooted while answers are under way.
namespace Tallow {
namespace {

using namespace Larkhill;

std::string log;

std::string Log() { return std::exchange(log, ""); }

class PlantSource final : public BaseGameDataSource<int> {
  public:
    using BaseGameDataSource<int>::AddUpdatedItem;
};

class PlantApi final : public PostDataPropagationEventDispatcher {
    using Base = PostDataPropagationEventDispatcher;
    INJECTABLE(Base, _source, _router);

  public:
    // The server answers on another thread, when the test calls Answer.
    void Load(Callback<> onLoaded) {
        _requests.push_back([this, onLoaded = std::move(onLoaded)]() mutable {
            _source->AddUpdatedItem(7);
            EnqueuePostPropagationEvent(std::move(onLoaded));
        });
    }
    void Answer() {
        for (Callback<>& request : std::exchange(_requests, {}))
            std::thread([&] { _router->RunActionOnMainThread(std::move(request)); }).join();
    }

  private:
    PlantSource* _source = nullptr;
    IMainThreadActionRouter* _router = nullptr;
    std::vector<Callback<>> _requests;
};

class PlantManager final : public BaseGameDataManager<int> {
    using Base = BaseGameDataManager<int>;
    INJECTABLE(Base, _source);

  public:
    void OnInitialize() override { Subscribe<&PlantManager::OnSource>(_source->DataUpdated(), this); }
    void OnSource(const std::vector<int>& plants) { AddUpdatedItemRange(plants); }

  private:
    PlantSource* _source = nullptr;
};

class Garden final : public Object, public IInitializable, public ILifecycleAware {
    INJECTABLE(Object, _plants, _events);

  public:
    void Initialize(Callback<> onInitialized) override {
        Subscribe<&Garden::OnPlants>(_plants->DataUpdated(), this);
        Subscribe<&Garden::OnSessionStart>(_events, GameEvents::Application::SessionStart, this);
        onInitialized();
    }
    void OnAppReset() override { log += "reset "; }

  private:
    void OnPlants(const std::vector<int>& plants) { log += "plants:" + std::to_string(plants.size()) + " "; }
    void OnSessionStart() { log += "session "; }

    PlantManager* _plants = nullptr;
    GameEventManager* _events = nullptr;
};

class ServerClock final : public Object, public IServerClock {
  public:
    DateTime Now() const override { return DateTime::UtcNow(); }
    DateTime ServerTimeAtLastServerCall() const override { return Now(); }
    void SetServerTimeAtLastServerCall(DateTime) override {}
    int64_t ToTimestampSeconds() const override { return 0; }
};

class Peace final : public Object, public IBattleState {
  public:
    bool IsInBattle() const override { return false; }
};

class NetworkModule final : public Module {
    void Configure() override {
        BindInterfaceFromTo<IServerClock, ServerClock>();
        BindConcreteType<PlantApi>();
    }
};

class GardenModule final : public Module {
    void Configure() override {
        BindInterfaceFromTo<IBattleState, Peace>();
        BindInterfaceFromTo<IDataPropagationEventDispatcher, DataPropagationEventDispatcher>()
            .AndShareBindingWith<DataPropagationEventDispatcher>();
        BindConcreteType<PlantSource>();
        BindConcreteType<PlantManager>();
        BindConcreteType<Garden>();
    }
};

void Boot() {
    SystemModule system;
    NetworkModule network;
    GardenModule garden;
    Injector& services = Generation::Begin({&system, &network, &garden});
    Initializer::Chain(
        {services.Get<MainThreadActionRouter>(), services.Get<TimerManager>(),
         services.Get<DataPropagationEventDispatcher>(), services.Get<PlantSource>(),
         services.Get<PlantManager>(), services.Get<Garden>()},
        [&] { services.Get<GameEventManager>()->Broadcast(GameEvents::Application::SessionStart); });
}

// Reboots the client in the next frame. Only the first call has an effect.
void AskForReboot() {
    if (!Generation::AskForReset()) return;
    Engine::Post([] {
        Generation::Current()->Reset();
        Engine::Post(Boot);
    });
}

TEST(SoftReboot, LeavesNothingOfTheOldClientButItsMemory) {
    Boot();
    EXPECT_EQ(Log(), "session ");

    Injector* services = Injector::Instance();
    auto* api = services->Get<PlantApi>();
    auto sayLoaded = [] { log += "loaded "; };
    api->Load(sayLoaded);
    api->Answer();
    Engine::Step(0.1f);
    EXPECT_EQ(Log(), "plants:1 loaded ");

    api->Load(sayLoaded);
    services->Get<ITimerManager>()->AddTimer(DateTime(), sayLoaded);
    services->Get<RoutineCreator>()->DelayAction(sayLoaded, 0.2f);
    AskForReboot();
    AskForReboot();
    Engine::Step(0.1f);
    EXPECT_EQ(Log(), "reset ");
    Engine::Step(0.1f);
    EXPECT_EQ(Log(), "session ");

    api->Answer();  // answers the request that was sent before the reboot
    for (int i = 0; i < 5; ++i)
        Engine::Step(0.1f);
    EXPECT_EQ(Log(), "");

    Injector::Instance()->Get<PlantApi>()->Load(sayLoaded);
    Injector::Instance()->Get<PlantApi>()->Answer();
    Engine::Step(0.1f);
    EXPECT_EQ(Log(), "plants:1 loaded ");

    AskForReboot();
    Engine::Step(0.1f);
    Engine::Step(0.1f);
    EXPECT_EQ(Log(), "reset session ");
}

}  // namespace
}  // namespace Tallow
