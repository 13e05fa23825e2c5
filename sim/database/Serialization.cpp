#include "sim/database/Serialization.h"

#include <google/protobuf/io/coded_stream.h>

namespace TallowSimCoreLib::Game {

std::string Serialize(const google::protobuf::Message& message) {
    std::string bytes;
    Serialize(message, bytes);
    return bytes;
}

// What protobuf's own SerializeToArray does, which can't be asked for a fixed order. The streams that can
// cost more to set up than a component costs to write.
void Serialize(const google::protobuf::Message& message, std::string& bytes) {
    bytes.resize(message.ByteSizeLong());
    auto* start = reinterpret_cast<uint8_t*>(bytes.data());
    google::protobuf::io::EpsCopyOutputStream out(start, static_cast<int>(bytes.size()),
                                                  /*deterministic=*/true);
    message._InternalSerialize(start, &out);
}

}  // namespace TallowSimCoreLib::Game
