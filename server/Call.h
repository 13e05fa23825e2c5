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
    Player,     // with a session; the handler gets the player's file
    Developer,  // the same, and the row exists only where development calls were asked for
};

// One call of the game server.
struct Route {
    std::string_view method;
    std::string_view path;  // one that ends in "*" takes all that begin like it
    std::function<Response(Call&)> handler;
    Access access = Access::Player;
    std::vector<int> sections = {};  // of the GameState, by field number: what AnswerWithState sends
};

// What the server knows apart from its players.
struct World {
    std::string dataFolder;
    std::string baseUrl;  // ends in "/"
    std::string signInKey;
    ServerContent content;
    Sessions sessions;
    int64_t timeOffset = 0;  // seconds ahead of the device's clock

    int64_t Now() const;  // seconds since 1970
};

// What a handler works on.
struct Call {
    const Request& request;
    const Route& route;
    World& world;
    std::string playerId = {};
    PlayerFile* player = nullptr;  // a copy, which is kept if the handler returns

    // Refuses the call if the body is no such message.
    template <class Message>
    Message Body() const {
        Message message;
        ParseBody(message);
        return message;
    }
    std::string_view RestOfPath() const {
        return std::string_view(request.path).substr(route.path.size() - 1);
    }

    // The envelope, with the sections of the player's state that the row names.
    Response AnswerWithState(GameApiResponse envelope) const;

  private:
    void ParseBody(google::protobuf::Message& message) const;
};

}  // namespace GameServer
