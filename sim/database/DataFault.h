#pragma once

#include <google/protobuf/message.h>

#include <string>
#include <vector>

namespace TallowSimCoreLib::Game {

// A mistake in the combat data.
struct DataFault {
    std::string Record;  // kind and id: "UnitDefinition 101"
    std::string Field;   // the path of the field in the record: "Behaviors[0].Abilities[1].Id"
    std::string Problem;

    std::string ToString() const;
    bool operator==(const DataFault&) const = default;
};

using DataFaults = std::vector<DataFault>;

// Returns the field that holds the record's id. Null if this kind of record has no id.
const google::protobuf::FieldDescriptor* FindIdField(const google::protobuf::Message& record);

// Returns the kind and the id of the record ("UnitDefinition 101"), or only its kind if it has no id.
std::string NameRecord(const google::protobuf::Message& record);

}  // namespace TallowSimCoreLib::Game
