#pragma once

#include <google/protobuf/arena.h>
#include <google/protobuf/message.h>

#include <cassert>
#include <memory>

// Databases and battle definitions are made of the same thousands of records, so they point to them instead
// of copying. Only messages in an arena may do that: they never free what they point to. Shared records are
// read-only.
namespace TallowSimCoreLib::Game::SharedRecords {

// A message in an arena of its own. It keeps `owner` alive, whose records it will point to.
template <class Message>
std::shared_ptr<Message> Make(std::shared_ptr<const void> owner = nullptr) {
    struct Home {
        std::shared_ptr<const void> Owner;
        google::protobuf::Arena Arena;
    };
    auto home = std::make_shared<Home>();
    home->Owner = std::move(owner);
    return {home, google::protobuf::Arena::CreateMessage<Message>(&home->Arena)};
}

void SetMessage(google::protobuf::Message& holder, const char* field,
                const google::protobuf::Message& record);

// The same for a field that both messages have. What `from` lacks stays absent.
void ShareMessage(const google::protobuf::Message& from, google::protobuf::Message& to, const char* field);

template <class Record>
void ShareList(const google::protobuf::RepeatedPtrField<Record>& from,
               google::protobuf::RepeatedPtrField<Record>* to) {
    assert(to->GetArena());
    to->Reserve(to->size() + from.size());
    for (const Record& record : from)
        to->UnsafeArenaAddAllocated(const_cast<Record*>(&record));
}

}  // namespace TallowSimCoreLib::Game::SharedRecords
