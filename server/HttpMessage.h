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
    TextMap headers;  // their names in lower case
    std::string body;

    std::string Header(const std::string& name) const;  // empty if there is none
};

struct Response {
    int status = 200;
    TextMap headers = {};
    std::string body = {};

    static Response Of(const google::protobuf::Message& message, int status = 200);
    // Some features have codes of the older list, and so this takes any number.
    static Response Error(int status, int apiErrorCode, const std::string& detail = {});
};

// Thrown by a handler: the player's file stays as it was, and this is the answer.
struct Refusal {
    Response response;
};

}  // namespace GameServer
