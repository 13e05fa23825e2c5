#include "sim/database/DataFault.h"

namespace TallowSimCoreLib::Game {

std::string DataFault::ToString() const {
    return Record + ": " + Field + (Field.empty() ? "" : " ") + Problem;
}

const google::protobuf::FieldDescriptor* FindIdField(const google::protobuf::Message& record) {
    for (const char* name : {"Id", "TrackId", "BossUnitId"}) {
        const auto* field = record.GetDescriptor()->FindFieldByName(name);
        if (field && field->cpp_type() == field->CPPTYPE_INT32) return field;
    }
    return nullptr;
}

std::string NameRecord(const google::protobuf::Message& record) {
    const std::string& kind = record.GetDescriptor()->name();
    const auto* id = FindIdField(record);
    return id ? kind + " " + std::to_string(record.GetReflection()->GetInt32(record, id)) : kind;
}

}  // namespace TallowSimCoreLib::Game
