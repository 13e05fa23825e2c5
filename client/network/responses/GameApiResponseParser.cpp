#include "client/network/responses/GameApiResponseParser.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/checkpoint/CheckpointGameState.proto.h"
#include "shared/dto/gamestate/clientvars/ClientVariablesGameState.proto.h"
#include "shared/dto/gamestate/energy/EnergyGameState.proto.h"
#include "shared/dto/gamestate/feature/UnlockedFeatureGameState.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/group/GroupGameState.proto.h"
#include "shared/dto/gamestate/inventory/InventoryGameState.proto.h"
#include "shared/dto/gamestate/store/StoreGameState.proto.h"
#include "shared/dto/gamestate/tos/TosGameState.proto.h"
#include "shared/dto/gamestate/tutorial/TutorialGameState.proto.h"
#include "shared/dto/notification/checkpoint/CheckpointNotification.proto.h"
#include "shared/dto/notification/inventory/InventoryNotification.proto.h"
#include "shared/dto/notification/Notification.proto.h"

namespace Tallow {

namespace {

// The sections of the player's state that are applied, in their order: a section may rely on the sections
// before it.
constexpr std::pair<const char*, bool (::GameState::*)() const> kSections[] = {
    {"InventoryGameState", &::GameState::HasInventoryGameState},
    {"UnlockedFeatureGameState", &::GameState::HasUnlockedFeatureGameState},
    {"EnergyGameState", &::GameState::HasEnergyGameState},
    {"CheckpointsGameState", &::GameState::HasCheckpointsGameState},
    {"TutorialGameState", &::GameState::HasTutorialGameState},
    {"GroupGameState", &::GameState::HasGroupGameState},
    {"TosGameState", &::GameState::HasTosGameState},
    {"ClientVariablesGameState", &::GameState::HasClientVariablesGameState},
    {"StoreGameState", &::GameState::HasStoreGameState},
};

void ParseCheckpointNotification(const CheckpointNotification& notification, ServerNotificationsData& data) {
    if (notification.HasTutorialFlagIncorrect()) {
        const auto& flag = notification.TutorialFlagIncorrect();
        data.FindOrAdd<CheckpointTutorialFlagExpectationNotificationData>().Expectations[flag.Key()] =
            flag.ExpectedValue();
    } else if (notification.HasTutorialCounterIncorrect()) {
        const auto& counter = notification.TutorialCounterIncorrect();
        data.FindOrAdd<CheckpointTutorialCounterExpectationNotificationData>().Expectations[counter.Key()] =
            counter.ExpectedValue();
    } else if (notification.HasTutorialStatIncorrect() ||
               notification.CheckpointNotificationType_case() == 0) {
        const std::string kind = notification.HasTutorialStatIncorrect() ? "TutorialStatIncorrect" : "None";
        TallowLog::Error(LogCategory::Network,
                         "Received checkpoint notification that was not handled " + kind);
    }
}

}  // namespace

INJECT_FIELDS(GameApiResponseParser, Larkhill::Object, _gameEvents)

IServerNotificationsData GameApiResponseParser::ParseResponse(
    const std::shared_ptr<const ::GameApiResponse>& response) {
    ServerNotificationsData data;
    if (response) {
        ParseGameState(response->GameState());
        for (const ::Notification& notification : response->Notifications()) {
            if (notification.HasCheckpoint()) ParseCheckpointNotification(notification.Checkpoint(), data);
            if (notification.Inventory().HasPurchaseCompleted())
                data.Add<PurchaseCompletedServerNotification>().Notification = {
                    response, &notification.Inventory().PurchaseCompleted()};
        }
    }
    _gameEvents->Broadcast(GameEvents::ServerNotifications::ServerNotificationsReceived, data);
    return data;
}

void GameApiResponseParser::ParseGameState(const ::GameState& state) {
    for (const auto& [name, isPresent] : kSections)
        if (auto* parser = (state.*isPresent)() ? Larkhill::FindService<IGameStateParser>(name) : nullptr)
            parser->ParseGameState(state);
}

}  // namespace Tallow
