#pragma once

#include <google/protobuf/arena.h>
#include <google/protobuf/message.h>

#include <cassert>
#include <memory>

// Databases and battle definitions contain the same records, so they share them by pointer instead of copying
// them. Only messages in an arena may do that, because they never free what they point to. Shared records are
// read-only.
namespace TallowSimCoreLib::Game::SharedRecords {

// Creates a message in an arena of its own. The message keeps `owner` alive, so that it can point to records
// of `owner`.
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

// Makes a field of `to` point to the record that the field of the same name holds in `from`. Does nothing if
// the field is not set in `from`.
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
