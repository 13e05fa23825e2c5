#pragma once

#include <string>

namespace TallowSimCoreLib::Game::NamedIdExtensions {

// Names a record of the combat data for a reader: "Burrbow (101)".
template <class Record>
std::string ToNamedIdString(const Record& record) {
    return record.Name() + " (" + std::to_string(record.Id()) + ")";
}

}  // namespace TallowSimCoreLib::Game::NamedIdExtensions
