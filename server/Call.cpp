/*
 * Gives the world's time, parses request bodies and builds replies holding only the state sections
 * the route lists.
 */
#include "server/Call.h"

#include <algorithm>

#include "ApiError.proto.h"
#include "engine/core/DeviceClock.h"
#include "server/PlayerFile.proto.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"

namespace GameServer {

// Division drops the fraction first, so timeOffset counts whole seconds.
int64_t World::Now() const { return Engine::DeviceClock::UnixMicroseconds() / 1'000'000 + timeOffset; }

void Call::ParseBody(google::protobuf::Message& message) const {
    if (!message.ParseFromString(request.body))
        throw Refusal{Response::Error(400, grovenova::BadData, "The body is no " + message.GetTypeName())};
}

Response Call::AnswerWithState(GameApiResponse envelope) const {
    ::GameState state = player->State();
    std::vector<const google::protobuf::FieldDescriptor*> present;
    state.GetReflection()->ListFields(state, &present);
    // Clearing is safe mid-loop: present holds descriptors, and state is a local copy.
    for (const auto* section : present)
        if (std::ranges::count(route.sections, section->number()) == 0)
            state.GetReflection()->ClearField(&state, section);
    // MutableGameState would create the field even when empty, so routes without sections skip it.
    if (!route.sections.empty()) envelope.MutableGameState()->MergeFrom(state);
    return Response::Of(envelope);
}

}  // namespace GameServer
