#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "server/HttpMessage.h"
#include "server/ServerContent.h"
#include "server/Sessions.h"

class GameApiResponse;

namespace GameServer {

class PlayerFile;
struct Call;

enum class Access {
    Anybody,
    Player,     // needs a session; the handler gets the player's file
    Developer,  // like Player, but the route exists only if LocalServer::Options asks for development calls
};

// A kind of request to the game server, and the handler that answers it.
struct Route {
    std::string_view method;
    std::string_view path;  // "files/*" matches every path that begins with "files/"
    std::function<Response(Call&)> handler;
    Access access = Access::Player;
    std::vector<int> sections = {};  // the numbers of the GameState fields that AnswerWithState sends
};

// Everything that the server knows, except for the players' files.
struct World {
    std::string dataFolder;
    std::string baseUrl;  // ends in "/"
    std::string signInKey;
    ServerContent content;
    Sessions sessions;
    int64_t timeOffset = 0;  // how many seconds the server's time is ahead of the device's clock

    int64_t Now() const;  // seconds since 1970
};

// One request, and what its handler needs to answer it.
struct Call {
    const Request& request;
    const Route& route;
    World& world;
    std::string playerId = {};
    PlayerFile* player = nullptr;  // a copy that is saved unless the handler throws; null for Access::Anybody

    // Returns the body, parsed as a Message. Throws a Refusal if that fails.
    template <class Message>
    Message Body() const {
        Message message;
        ParseBody(message);
        return message;
    }
    std::string_view RestOfPath() const {
        return std::string_view(request.path).substr(route.path.size() - 1);
    }

    // Returns the envelope as a response, together with the sections of the player's state that the route
    // lists.
    Response AnswerWithState(GameApiResponse envelope) const;

  private:
    void ParseBody(google::protobuf::Message& message) const;
};

}  // namespace GameServer
