#pragma once

#include <string>
#include <string_view>

namespace Tallow {

struct GameDataModel;

// One kind of part that a manifest may name.
struct GameDataPartKind {
    std::string_view name;  // also that of its message
    // Puts it into the model; false, and nothing changed, if the bytes are no such part.
    bool (*apply)(const std::string& bytes, GameDataModel& model);
};

const GameDataPartKind* FindGameDataPartKind(std::string_view name);

}  // namespace Tallow
