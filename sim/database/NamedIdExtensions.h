#pragma once

#include <string>

namespace TallowSimCoreLib::Game::NamedIdExtensions {

// Returns the name and the id of a record, for the text of errors: "Burrbow (101)".
template <class Record>
std::string ToNamedIdString(const Record& record) {
    return record.Name() + " (" + std::to_string(record.Id()) + ")";
}

}  // namespace TallowSimCoreLib::Game::NamedIdExtensions
