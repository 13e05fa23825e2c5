#pragma once

#include <string>
#include <string_view>

namespace Tallow {

struct GameDataModel;

// One kind of part that a manifest may name.
struct GameDataPartKind {
    std::string_view name;  // in the manifest; also the name of the part's message type
    // Parses `bytes` and puts the part into `model`. If they are not a valid part of this kind, it returns
    // false and leaves the model as it was.
    bool (*apply)(const std::string& bytes, GameDataModel& model);
};

const GameDataPartKind* FindGameDataPartKind(std::string_view name);

}  // namespace Tallow
