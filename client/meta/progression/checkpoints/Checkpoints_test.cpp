#include <gmock/gmock.h>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/frame/FrameEventNotifierSystem.h"
#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/log/Log_testing.h"
#include "client/meta/economy/api/InventoryParsers.h"
#include "client/meta/progression/checkpoints/CheckpointController.h"
#include "client/meta/progression/checkpoints/CheckpointResponseParser.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "engine/core/Frame.h"
#include "engine/fields/FieldList.h"
#include "shared/dto/CheckpointDTO.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"

namespace Tallow {

namespace {

constexpr int32_t kMain = CheckpointStateDataSource::MainCheckpointTrackId;

struct Checkpoints : ClientTest, Larkhill::Object {
    Checkpoints() {
        injector.Get<DataPropagationEventDispatcher>()->Initialize({});
        source.Initialize({});
        injector.Get<CheckpointController>()->Initialize({});
        auto* events = injector.Get<GameEventManager>();
        Subscribe<&Checkpoints::OnCompleted>(events, GameEvents::Application::CheckpointCompleted, this);
        Subscribe<&Checkpoints::OnStarted>(events, GameEvents::Application::CheckpointStarted, this);
    }
    ~Checkpoints() override { Larkhill::Generation::Current()->Reset(); }

    void Receive(std::vector<ICheckpointInfo> checkpoints, bool preventDeepLinks = false) {
        ::GameState state;
        state.MutableCheckpointsGameState()->SetPreventDeepLinks(preventDeepLinks);
        for (const auto& [id, track] : checkpoints) {
            auto& checkpoint = *state.MutableCheckpointsGameState()->MutableCheckpoints()->Add();
            checkpoint.SetCheckpointId(id);
            checkpoint.SetCheckpointTrackId(track);
        }
        injector.Get<CheckpointResponseParser>()->ParseGameState(state);
    }
    std::string HeardInAFrame() {
        Engine::Step(0.02f);
        return std::exchange(heard, {});
    }
    void OnCompleted(const ICheckpointInfo& info) {
        heard += "completed " + std::to_string(info.CheckpointId);
    }
    void OnStarted(const ICheckpointInfo& info) { heard += ", started " + std::to_string(info.CheckpointId); }

    PlayerDataManager playerData;
    Larkhill::Injector& injector = Larkhill::Boot([this](Larkhill::TestModule& module) {
        module.BindInterfaceToInstance<IPlayerDataManager>(playerData);
        module.BindInterfaceFromTo<IFrameEventNotifierSystem, FrameEventNotifierSystem>();
        module.BindInterfaceFromTo<IDataPropagationEventDispatcher, DataPropagationEventDispatcher>()
            .AndShareBindingWith<DataPropagationEventDispatcher>();
        module.BindConcreteType<GameEventManager>();
        module.BindConcreteType<CheckpointStateDataSource>();
        module.BindConcreteType<CheckpointController>();
        module.BindConcreteType<CheckpointResponseParser>();
        module.BindConcreteType<InventoryResponseParser>();
        module.BindConcreteType<CurrencyDataSource>();
        module.BindConcreteType<InventoryDataSource>();
    });
    CheckpointStateDataSource& source = *injector.Get<CheckpointStateDataSource>();
    std::string heard;
};

TEST_F(Checkpoints, AreOnlyBroadcastForAMoveOnTheMainTrack) {
    Receive({{5, 7}});
    EXPECT_EQ(HeardInAFrame(), "");
    Receive({{9, kMain}});
    EXPECT_EQ(HeardInAFrame(), "");
    Receive({{10, kMain}});
    Receive({{11, kMain}});
    EXPECT_EQ(HeardInAFrame(), "completed 9, started 11");
    Receive({{11, kMain}, {6, 7}});
    EXPECT_EQ(HeardInAFrame(), "");
}

TEST_F(Checkpoints, AreStillKnownIfALaterStateLeavesThemOut) {
    Receive({{5, 7}, {9, kMain}}, true);
    Receive({});
    EXPECT_TRUE(source.PreventDeepLinks());
    EXPECT_TRUE(source.IsCheckpointActive(5));
    Receive({{10, kMain}});
    EXPECT_FALSE(source.PreventDeepLinks());
    EXPECT_FALSE(source.IsCheckpointActive(5));
    EXPECT_EQ(source.GetCurrentCheckpoint(7), 5);
    EXPECT_EQ(source.GetTrackForCheckpoint(5), 7);
    EXPECT_EQ(source.GetCurrentCheckpoint(8), -1);
    EXPECT_THAT(std::exchange(errors, {}), testing::ElementsAre("No progress for track 8"));
}

TEST_F(Checkpoints, AResponseUpdatesThePlayersCurrencies) {
    auto& currencies = *injector.Get<CurrencyDataSource>();
    currencies.Initialize({});
    CheckpointResponse response;
    CurrencyBalance& gems = *response.MutableCurrencies()->Add();
    gems.SetCurrencyAlias("Gems");
    gems.SetBalance(12);
    injector.Get<CheckpointResponseParser>()->ParseCheckpointResponse(response);
    EXPECT_EQ(currencies.GetCurrencyBalance("Gems"), 12);
}

}  // namespace

}  // namespace Tallow
