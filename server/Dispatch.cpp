#include "server/Dispatch.h"

#include <google/protobuf/util/message_differencer.h>

#include <algorithm>
#include <system_error>

#include "ApiError.proto.h"
#include "engine/platform/SafeFile.h"
#include "server/Bans.h"
#include "server/calls/StoreCalls.h"
#include "server/PlayerFile.proto.h"
#include "server/PlayerStore.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"

namespace GameServer {
namespace {

bool Matches(const Route& route, const Request& request) {
    if (route.method != request.method) return false;
    if (route.path.ends_with('*'))
        return request.path.starts_with(route.path.substr(0, route.path.size() - 1));
    return request.path == route.path;
}

Response AnswerOrRefusal(const std::function<Response()>& answer) {
    try {
        return answer();
    } catch (const Refusal& refusal) {
        return refusal.response;
    } catch (const std::exception& fault) {
        const auto* failure = dynamic_cast<const std::system_error*>(&fault);
        if (failure && Engine::SafeFile::IsDiskFull(failure->code())) return {507};
        return Response::Error(500, grovenova::UnhandledException, fault.what());
    }
}

// Replaces the player's state and the store's offers in an earlier answer by the present ones. Otherwise, what
// the player has got since then would disappear from the screens, and yesterday's deals would come back.
Response WithPresentState(Response answer, Call& call) {
    GameApiResponse envelope;
    if (call.route.sections.empty() || answer.status != 200 || !envelope.ParseFromString(answer.body))
        return answer;
    ::GameState& state = *envelope.MutableGameState();
    if (state.HasStoreGameState()) {
        state.ClearStoreGameState();
        StoreCalls::StartStore(call, envelope);  // a new day may have begun since the earlier answer
    }
    const google::protobuf::Reflection& fields = *state.GetReflection();
    for (const int number : call.route.sections) {
        const auto* section = ::GameState::descriptor()->FindFieldByNumber(number);
        if (fields.HasField(state, section))
            fields.MutableMessage(&state, section)
                ->CopyFrom(fields.GetMessage(call.player->State(), section));
    }
    answer.body = envelope.SerializeAsString();
    return answer;
}

Response AnswerPlayer(Call call) {
    const PlayerFile before = PlayerStore::Load(call.world.dataFolder, call.playerId);
    Bans::Enforce(before, call.world.Now());
    const std::string requestId =
        call.request.method == "GET" ? "" : call.request.Header("vantor-request-id");
    const std::optional<Response> first = PlayerStore::FindAnswer(before, requestId);

    PlayerFile after = before;
    const Response response = AnswerOrRefusal([&] {
        PlayerFile copy = before;
        call.player = &copy;
        Response answer = first ? WithPresentState(*first, call) : call.route.handler(call);
        after = std::move(copy);
        return answer;
    });

    // After a 401 or 412, the client repeats the request under the same id once it has a new session or new
    // overrides. So these responses are not kept, or else the client would get them again.
    const bool isPostponed = response.status == 401 || response.status == 412;
    if (!first && !requestId.empty() && !isPostponed) PlayerStore::KeepAnswer(after, requestId, response);
    if (!google::protobuf::util::MessageDifferencer::Equals(before, after))
        PlayerStore::Save(call.world.dataFolder, call.playerId, after);
    return response;
}

}  // namespace

Response Dispatch(const Request& request, const std::vector<Route>& routes, World& world) {
    const auto route = std::ranges::find_if(routes, [&](const Route& row) { return Matches(row, request); });
    if (route == routes.end()) return Response::Error(404, grovenova::NotFound, "There is no such call");

    Call call{request, *route, world};
    if (route->access != Access::Anybody) {
        const Sessions::Session* session = world.sessions.Find(request);
        if (!session || session->IsOver(world.Now()))
            return Response::Error(401, grovenova::SessionExpired, "The session is unknown or has expired");
        call.playerId = session->playerId;
    }
    if (request.headers.contains("x-config-id") &&
        request.Header("x-config-id") != world.content.OverridesHash())
        return {412};
    return AnswerOrRefusal(
        [&] { return route->access == Access::Anybody ? route->handler(call) : AnswerPlayer(call); });
}

}  // namespace GameServer
