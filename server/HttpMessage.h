#pragma once

#include <map>
#include <string>

namespace google::protobuf {
class Message;
}

namespace GameServer {

using TextMap = std::map<std::string, std::string>;

struct Request {
    std::string method;  // "GET" or "POST"
    std::string path;    // without its first slash, and not decoded
    TextMap query;
    TextMap headers;  // the names are in lower case
    std::string body;

    std::string Header(const std::string& name) const;  // empty if there is no such header
};

struct Response {
    int status = 200;
    TextMap headers = {};
    std::string body = {};

    static Response Of(const google::protobuf::Message& message, int status = 200);
    // apiErrorCode is an int because some calls use the older codes of shared/dto/ApiError.proto (see
    // NoSale).
    static Response Error(int status, int apiErrorCode, const std::string& detail = {});
};

// A handler throws this to answer with the response and drop its changes to the player's file.
struct Refusal {
    Response response;
};

}  // namespace GameServer
