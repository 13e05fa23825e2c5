#include "server/calls/SessionCalls.h"

#include "ApiError.proto.h"
#include "DeploymentManifest.proto.h"
#include "GameApiResponse.proto.h"
#include "gamestate/GameState.proto.h"
#include "gamestate/session/SessionState.proto.h"
#include "notification/Notification.proto.h"
#include "notification/session/SessionNotification.proto.h"
#include "sdk/backend/auth/IdToken.h"
#include "server/Bans.h"
#include "server/PlayerFile.proto.h"
#include "server/PlayerStore.h"
#include "SessionApi.proto.h"

namespace GameServer::SessionCalls {
namespace {

Response OpenSession(Call& call, const std::string& playerId) {
    World& world = call.world;
    Bans::Enforce(PlayerStore::Load(world.dataFolder, playerId), world.Now());
    const Sessions::Session& session = world.sessions.Open(playerId, world.Now());
    grovenova::GameApiResponse answer;
    answer.MutableGameState()->MutableSessionState()->SetExpiryTimestampEpochSecond(session.expiry);
    *answer.MutableGameState()->MutableGameStateManifest() = world.content.Manifest(
        world.baseUrl + "cdn/parts/", call.request.Header("accept-language").substr(0, 2));
    auto& updated = *answer.MutableNotifications()->Add()->MutableSession()->MutableSessionUpdated();
    updated.SetSessionToken(session.token);
    updated.SetSessionExpiryTimestampEpochSecond(session.expiry);
    return Response::Of(answer);
}

}  // namespace

Response Initialize(Call& call) {
    const std::string token = call.Body<grovenova::SessionInitRequest>().Backend().idtoken();
    const auto playerId = Backend::IdToken::Verify(token, call.world.Now(), call.world.signInKey);
    if (!playerId) return Response::Error(401, grovenova::BadCredentials, "The sign-in token is not valid");
    return OpenSession(call, *playerId);
}

Response Renew(Call& call) {
    const Sessions::Session* earlier = call.world.sessions.Find(call.request);
    if (!earlier) return Response::Error(401, grovenova::SessionExpired, "The session is unknown");
    return OpenSession(call, earlier->playerId);
}

}  // namespace GameServer::SessionCalls
