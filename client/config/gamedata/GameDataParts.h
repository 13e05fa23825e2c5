#pragma once

#include <string>
#include <string_view>

namespace Tallow {

struct GameDataModel;

// A kind of part of which the game data consists. The server's manifest names the parts that the client
// loads.
struct GameDataPartKind {
    std::string_view name;  // in the manifest; also the name of the part's message type
    // Parses `bytes` and puts the part into `model`. If they are not a valid part of this kind, it returns
    // false and leaves the model as it was.
    bool (*apply)(const std::string& bytes, GameDataModel& model);
};

const GameDataPartKind* FindGameDataPartKind(std::string_view name);

}  // namespace Tallow
