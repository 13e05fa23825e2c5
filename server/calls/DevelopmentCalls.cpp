#include "server/calls/DevelopmentCalls.h"

#include <google/protobuf/wrappers.pb.h>

#include "ApiError.proto.h"

namespace GameServer::DevelopmentCalls {

Response ForceError(Call& call) {
    const auto request = call.Body<grovenova::DebugApiErrorRequest>();
    if (request.HttpResponse() < 400 || request.HttpResponse() > 599)
        throw Refusal{Response::Error(400, grovenova::BadData, "That is no status of an error")};
    throw Refusal{Response::Error(request.HttpResponse(), request.ErrorCode(), "Forced by the client")};
}

Response Test(Call& call) {
    google::protobuf::StringValue answer;
    answer.set_value("Hello, " + call.playerId);
    return Response::Of(answer);
}

}  // namespace GameServer::DevelopmentCalls
