#pragma once

#include <google/protobuf/message.h>

#include "sim/core/geometry/GridCell.h"

namespace TallowSimCoreLib::Messaging {

namespace MessageFactory {

// Fills the fields of a message one after the other, in the order in which they are declared.
class FieldWriter {
  public:
    explicit FieldWriter(google::protobuf::Message& message) : _message(message) {}

    void Add(int32_t number);  // an id, an amount, or the value of an enumeration
    void Add(bool flag);
    void Add(GridCell cell);  // its row and its column
    void Finish() const;      // throws if not all fields are filled

  private:
    const google::protobuf::FieldDescriptor& NextField(bool isFlag);

    google::protobuf::Message& _message;
    int _next = 0;
};

// Creates an input with all its fields: battle.Send(MessageFactory::Create<MovePlantMessage>(id, cell)).
template <class Input, class... Values>
Input Create(const Values&... values) {
    Input input;
    FieldWriter writer(input);
    (writer.Add(values), ...);
    writer.Finish();
    return input;
}

}  // namespace MessageFactory

}  // namespace TallowSimCoreLib::Messaging
