#pragma once

#include <string>
#include <string_view>

namespace Tallow {

struct GameDataModel;

// Describes one kind of part of the game data. The server's manifest names the parts that the client loads.
struct GameDataPartKind {
    std::string_view name;  // in the manifest; also the name of the part's message type
    // Parses `bytes` and puts the part into `model`. If `bytes` are not a valid part of this kind, returns
    // false and leaves `model` unchanged.
    bool (*apply)(const std::string& bytes, GameDataModel& model);
};

const GameDataPartKind* FindGameDataPartKind(std::string_view name);

}  // namespace Tallow
