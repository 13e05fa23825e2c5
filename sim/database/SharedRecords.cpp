/*
 * Puts records of one message into another by pointer, finding the field by its name at run time;
 * ShareMessage passes each field that is set on to SetMessage.
 */
#include "sim/database/SharedRecords.h"

namespace TallowSimCoreLib::Game::SharedRecords {

using google::protobuf::Message;

void SetMessage(Message& holder, const char* field, const Message& record) {
    assert(holder.GetArena());
    holder.GetReflection()->UnsafeArenaSetAllocatedMessage(&holder, const_cast<Message*>(&record),
                                                           holder.GetDescriptor()->FindFieldByName(field));
}

void ShareMessage(const Message& from, Message& to, const char* field) {
    const auto* source = from.GetDescriptor()->FindFieldByName(field);
    // For an unset field GetMessage returns the default instance, and storing that would make the
    // field count as set in `to`.
    if (from.GetReflection()->HasField(from, source))
        SetMessage(to, field, from.GetReflection()->GetMessage(from, source));
}

}  // namespace TallowSimCoreLib::Game::SharedRecords
