#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/network/account/ClientVariablesApi.h"
#include "client/network/account/ClientVariablesModel.h"
#include "client/network/account/RegistrationApi.h"
#include "client/network/account/RequirementsApi.h"
#include "client/network/account/ToSApi.h"
#include "client/network/calls/BootGameServerRetryProcessor.h"
#include "client/network/connectivity/NetworkInitialization.h"
#include "client/network/Network_testing.h"
#include "server/PlayerFile.proto.h"
#include "server/PlayerStore.h"
#include "shared/dto/ClientVariablesDTO.proto.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/clientvars/ClientVariablesGameState.proto.h"
#include "shared/dto/gamestate/energy/EnergyGameState.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/inventory/InventoryGameState.proto.h"
#include "shared/dto/gamestate/store/StoreGameState.proto.h"
#include "shared/dto/gamestate/tos/TosGameState.proto.h"
#include "shared/dto/notification/checkpoint/CheckpointNotification.proto.h"
#include "shared/dto/notification/inventory/InventoryNotification.proto.h"
#include "shared/dto/notification/Notification.proto.h"
#include "shared/dto/RegistrationDTO.proto.h"
#include "shared/dto/TosPetition.proto.h"
#include "shared/meta/Requirements/Requirement.proto.h"

namespace Tallow {

namespace {

using testing::ElementsAre;

// Records the coin balance that the client variables have when this parser is called.
struct CoinWatcher final : Larkhill::Object, IGameStateParser {
    void ParseGameState(const ::GameState&) override {
        seen.push_back(Larkhill::FindService<ClientVariablesModel>()->Data().CoinBalance());
    }
    std::vector<int64_t> seen;
};

class Account : public NetworkTest {
  protected:
    Account() {
        StartClient([&](Larkhill::TestModule& module) {
            for (const char* section : {"StoreGameState", "EnergyGameState", "InventoryGameState"})
                module.BindInterfaceToInstance<IGameStateParser>(watcher, section);
        });
        OpenSession();
    }

    CoinWatcher watcher;
};

TEST_F(Account, CallsChangeThePlayersFile) {
    auto& registration = Get<RegistrationApi>();
    registration.UpdateAliases("fern", "Fern");
    registration.AddToSWarningFlag("GuildName");
    registration.AddToSWarningFlag("ChatMessageGuild");
    registration.ClearToSWarningFlag("GuildName");
    bool isAccepted = false;
    Get<SetNameApi>().CheckSingleName("Fern", [&](bool verdict) { isAccepted = verdict; });
    ASSERT_TRUE(StepUntil([&] { return isAccepted; }));

    const auto player =
        GameServer::PlayerStore::Load(dataFolder.Path() + "/server", Backend::Auth::Default().DeviceUserId());
    EXPECT_EQ(player.Alias().DisplayName(), "Fern");
    EXPECT_THAT(player.State().TosGameState().Warnings(), ElementsAre(GameContentType::ChatMessageGuild));
}

TEST_F(Account, TheSyncEventFetchesTheClientVariables) {
    GameServer::PlayerFile player;
    player.MutableState()->MutableClientVariablesGameState()->MutableClientVariables()->SetPlayerLevel(9);
    GameServer::PlayerStore::Save(dataFolder.Path() + "/server", Backend::Auth::Default().DeviceUserId(),
                                  player);
    Run(Get<ClientVariablesManager>());
    Get<GameEventManager>().Broadcast(GameEvents::Application::SyncClientVariables);
    ASSERT_TRUE(
        StepUntil([&] { return Get<ClientVariablesModel>().State == ClientVariablesModelState::Ready; }));
    EXPECT_EQ(Get<ClientVariablesModel>().Data().PlayerLevel(), 9);
}

TEST_F(Account, AnAnswerReachesItsParsersInOrderAndThenItsCaller) {
    ::GameApiResponse answer;
    answer.MutableGameState()->MutableStoreGameState();
    answer.MutableGameState()->MutableInventoryGameState();
    answer.MutableGameState()->MutableClientVariablesGameState()->MutableClientVariables()->SetCoinBalance(5);
    for (const auto& [key, value] : {std::pair{"a", true}, {"b", true}, {"a", false}}) {
        auto& flag = *answer.add_notifications()->MutableCheckpoint()->MutableTutorialFlagIncorrect();
        flag.SetKey(key);
        flag.SetExpectedValue(value);
    }
    answer.add_notifications()->MutableInventory()->MutablePurchaseCompleted()->SetOfferAlias("seeds");
    server->Script("requirement/v1/verify", {GameServer::Response::Of(answer)});

    std::optional<IServerNotificationsData> heard;
    Get<RequirementsApi>().VerifyRequirements({}, {1, 2},
                                              [&](const IServerNotificationsData& data) { heard = data; });
    ASSERT_TRUE(StepUntil([&] { return heard.has_value(); }));
    EXPECT_THAT(watcher.seen, ElementsAre(0, 5));
    EXPECT_THAT(heard->FindNotification<CheckpointTutorialFlagExpectationNotificationData>()->Expectations,
                ElementsAre(std::pair{"a", false}, std::pair{"b", true}));
    EXPECT_EQ(heard->FindNotification<PurchaseCompletedServerNotification>()->Notification->OfferAlias(),
              "seeds");
    EXPECT_FALSE(heard->FindNotification<CheckpointTutorialCounterExpectationNotificationData>());
}

TEST_F(Account, AnOlderNameNeverReplacesANewerOne) {
    server->Script("registration/v1/alias", {GameServer::Response{500}}, 3);
    for (const char* name : {"fern", "holly"})
        Get<RegistrationApi>().UpdateAliases(name, name);
    ASSERT_TRUE(StepUntil([&] { return server->Requests("registration/v1/alias").size() == 4; }));
    StepFor(0.5);
    for (const TallowError& error : std::exchange(router.errors, {}))
        error.RetryableObject()->Retry({}, error);
    StepFor(0.5);
    Run(Get<BootGameServerRetryProcessor>());
    const auto player =
        GameServer::PlayerStore::Load(dataFolder.Path() + "/server", Backend::Auth::Default().DeviceUserId());
    EXPECT_EQ(player.Alias().NickName(), "holly");
}

TEST_F(Account, EachReportGetsItsOwnAnswer) {
    server->Script("tos/v1/petition", {GameServer::Response{500}}, 3);
    ::TosPetitionRequest report;
    report.SetTargetUserId("7001");
    std::vector<std::pair<int, bool>> heard;
    for (int number : {1, 2})
        Get<ToSApi>().SendReport(
            [&, number](const ReportReceivedEventArgs& answer) {
                heard.emplace_back(number, answer.Succeeded);
            },
            report);
    ASSERT_TRUE(StepUntil([&] { return heard.size() == 2; }));
    EXPECT_THAT(heard, ElementsAre(std::pair(1, false), std::pair(2, true)));
}

TEST_F(Account, TheFullBootWaitsForANetwork) {
    bool isDone = false;
    deviceNetwork.status = NetworkStatus::StatusDead;
    Get<NetworkInitialization>().Initialize([&] { isDone = true; });
    for (const NetworkStatus status : {NetworkStatus::StatusUnknown, NetworkStatus::StatusOk}) {
        EXPECT_FALSE(isDone);
        const TallowError error = std::exchange(router.errors, {}).at(0);
        EXPECT_TRUE(error.IsCode(ClientErrorCode::NoNetworkConnection));
        deviceNetwork.status = status;
        error.RetryableObject()->Retry({}, error);
    }
    EXPECT_TRUE(isDone);
}

}  // namespace

}  // namespace Tallow
