#pragma once

#include <google/protobuf/message.h>

#include <string>
#include <vector>

namespace TallowSimCoreLib::Game {

// Something in the combat data that would crash, hang or spoil a battle.
struct DataFault {
    std::string Record;  // kind and id: "UnitDefinition 101"
    std::string Field;   // its place in the record: "Behaviors[0].Abilities[1].Id"
    std::string Problem;

    std::string ToString() const;
    bool operator==(const DataFault&) const = default;
};

using DataFaults = std::vector<DataFault>;

// The field that tells the number by which others name a record. Null if it has none.
const google::protobuf::FieldDescriptor* FindIdField(const google::protobuf::Message& record);

// Kind and id of a record, or its kind alone.
std::string NameRecord(const google::protobuf::Message& record);

}  // namespace TallowSimCoreLib::Game
