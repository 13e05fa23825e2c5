#pragma once

#include <string>

class SharedGameData;
class UnitDefinition;

// Creates the records of units for the collection, as far as the units' own data determines them.
namespace UnitRecords {

// Adds a unit to the list of plants or of zombies. `json` is the collection.json from the unit's folder, and
// does not need to have an id. Throws if the JSON has a mistake.
void Add(const UnitDefinition& unit, const std::string& json, SharedGameData& data);

// Fills in how players get a plant, and where they find its seeds, unless the data says so already. All
// plants get the same values.
void FillIn(const UnitDefinition& plant, SharedGameData& data);

}  // namespace UnitRecords
