#include "sim/database/Serialization.h"

#include <google/protobuf/io/coded_stream.h>

namespace TallowSimCoreLib::Game {

std::string Serialize(const google::protobuf::Message& message) {
    std::string bytes;
    Serialize(message, bytes);
    return bytes;
}

// Does what protobuf's SerializeToArray does, but writes the entries of maps in a fixed order. Protobuf's
// output streams can do that too, but creating one takes longer than writing a component.
void Serialize(const google::protobuf::Message& message, std::string& bytes) {
    bytes.resize(message.ByteSizeLong());
    auto* start = reinterpret_cast<uint8_t*>(bytes.data());
    google::protobuf::io::EpsCopyOutputStream out(start, static_cast<int>(bytes.size()),
                                                  /*deterministic=*/true);
    message._InternalSerialize(start, &out);
}

}  // namespace TallowSimCoreLib::Game
