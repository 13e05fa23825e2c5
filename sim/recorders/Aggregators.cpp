/*
 * Records what a battle sends, in one ordered list or in one list for each kind. Both recorders
 * subscribe their Record method to the battle's output and copy each argument, so the records do
 * not depend on the lifetime of the original. Inputs are protobuf messages and are copied through
 * their base class, while events are plain structs whose copying code is generated from
 * Events.inc.
 */
#include "sim/core/battle/TallowSim.h"
#include "sim/recorders/BucketedMessageAggregator.h"
#include "sim/recorders/MessageAggregator.h"

namespace TallowSimCoreLib::Messaging {

namespace {

using google::protobuf::Message;

std::shared_ptr<const Message> CopyOfInput(const RaisedEvent& event) {
    const auto& input = *static_cast<const Message*>(event.Argument);
    // New creates an empty message of the same run-time class, so the concrete type need not be
    // known here.
    std::shared_ptr<Message> copy(input.New());
    copy->CopyFrom(input);
    return copy;
}

// The classes of the inputs are only declared here, so that this file needs none of their headers. The cast
// is safe because each of these classes derives from Message alone, so both pointers have the same address.
template <class Input>
void AddInput(std::vector<std::shared_ptr<const Input>>& list, const RaisedEvent& event) {
    list.push_back(std::reinterpret_pointer_cast<const Input>(CopyOfInput(event)));
}

template <class EventArgs>
const EventArgs& ArgumentOf(const RaisedEvent& event) {
    return *static_cast<const EventArgs*>(event.Argument);
}

template <class EventArgs>
void Delete(const void* copy) {
    delete static_cast<const EventArgs*>(copy);
}

std::shared_ptr<const void> CopyOf(const RaisedEvent& event) {
    using Copy = std::pair<const void*, void (*)(const void*)>;
    Copy copy;
    // Numbers start at 1 and the indices in Events at 0.
    switch (event.Info.Number - 1) {
#define EVENT(name, ...)                                                                           \
    case Events::k##name:                                                                          \
        copy = {new name##EventArgs(ArgumentOf<name##EventArgs>(event)), Delete<name##EventArgs>}; \
        break;
#include "sim/core/messaging/Events.inc"
#undef EVENT
        default:
            // All kinds without a case above are taken for inputs, so their argument must be a
            // protobuf Message.
            return CopyOfInput(event);
    }
    // The pointer has lost its type, so the matching Delete goes with it to run the right
    // destructor.
    return {copy.first, copy.second};
}

}  // namespace

void MessageAggregator::StartListening(Game::ITallowSimContext& context) {
    _allMessages.clear();
    context.Output().Subscribe<&MessageAggregator::Record>(*this);
}

void MessageAggregator::Record(const RaisedEvent& event) {
    // Info is kept by pointer, so it must outlive the list.
    _allMessages.push_back({&event.Info, CopyOf(event)});
}

BucketedMessageAggregator::BucketedMessageAggregator() = default;
BucketedMessageAggregator::~BucketedMessageAggregator() = default;

void BucketedMessageAggregator::StartListening(Game::ITallowSimContext& context) {
    context.Output().Subscribe<&BucketedMessageAggregator::Record>(*this);
}

void BucketedMessageAggregator::Record(const RaisedEvent& event) {
    // Each kind gets a case that appends to the list of the same name. Other numbers are ignored.
    switch (event.Info.Number - 1) {
#define INPUT(name, ...)  \
    case Events::k##name: \
        return AddInput(name##Events, event);
#include "sim/core/messaging/Inputs.inc"
#undef INPUT
#define EVENT(name, ...)  \
    case Events::k##name: \
        return name##Events.push_back(ArgumentOf<name##EventArgs>(event));
#include "sim/core/messaging/Events.inc"
#undef EVENT
    }
}

}  // namespace TallowSimCoreLib::Messaging
