#pragma once

#include <string>

class SharedGameData;
class UnitDefinition;

// What the collection keeps of units, as far as it follows from the units themselves.
namespace UnitRecords {

// Puts the collection.json of a unit's folder into the list of plants or of sleepwalkers. It needs no id. Throws
// for a mistake in it.
void Add(const UnitDefinition& unit, const std::string& json, SharedGameData& data);

// How a plant is got, and where seeds of it are: what nearly all have is given to those that data says nothing of.
void FillIn(const UnitDefinition& plant, SharedGameData& data);

}  // namespace UnitRecords
