#include "sim/core/messaging/MessageFactory.h"

#include <stdexcept>

namespace TallowSimCoreLib::Messaging::MessageFactory {

using google::protobuf::FieldDescriptor;

void FieldWriter::Add(int32_t number) {
    const FieldDescriptor& field = NextField(false);
    if (field.cpp_type() == FieldDescriptor::CPPTYPE_ENUM)
        _message.GetReflection()->SetEnumValue(&_message, &field, number);
    else
        _message.GetReflection()->SetInt32(&_message, &field, number);
}

void FieldWriter::Add(bool flag) { _message.GetReflection()->SetBool(&_message, &NextField(true), flag); }

void FieldWriter::Add(GridCell cell) {
    Add(cell.Row);
    Add(cell.Column);
}

void FieldWriter::Finish() const {
    if (_next != _message.GetDescriptor()->field_count())
        throw std::logic_error("Too few values for " + _message.GetTypeName());
}

const FieldDescriptor& FieldWriter::NextField(bool isFlag) {
    if (_next == _message.GetDescriptor()->field_count())
        throw std::logic_error("Too many values for " + _message.GetTypeName());
    const FieldDescriptor& field = *_message.GetDescriptor()->field(_next++);
    if ((field.cpp_type() == FieldDescriptor::CPPTYPE_BOOL) != isFlag)
        throw std::logic_error("Wrong kind of value for " + field.full_name());
    return field;
}

}  // namespace TallowSimCoreLib::Messaging::MessageFactory
