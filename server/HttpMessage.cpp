#include "server/HttpMessage.h"

#include "ApiError.proto.h"

namespace GameServer {

std::string Request::Header(const std::string& name) const {
    const auto found = headers.find(name);
    return found == headers.end() ? "" : found->second;
}

Response Response::Of(const google::protobuf::Message& message, int status) {
    return {status,
            {{"Content-Type", "application/x-protobuf"}, {"x-protobuf-message", message.GetTypeName()}},
            message.SerializeAsString()};
}

Response Response::Error(int status, int apiErrorCode, const std::string& detail) {
    grovenova::ApiErrorResponse error;
    error.SetErrorCode(static_cast<grovenova::ApiErrorCode>(apiErrorCode));
    error.SetErrorDetail(detail);
    return Of(error, status);
}

}  // namespace GameServer
