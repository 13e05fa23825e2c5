/*
 * Serializes through a coded stream, because deterministic order is switched on there.
 */
#include "sim/core/runtime/MessageBytes.h"

#include <google/protobuf/io/coded_stream.h>
#include <google/protobuf/io/zero_copy_stream_impl_lite.h>

namespace TallowSimCoreLib::Game {

std::string ToBytes(const google::protobuf::Message& message) {
    std::string bytes;
    {
        // The inner scope destroys both streams before the return. Until then, bytes can end in
        // unused buffer space.
        google::protobuf::io::StringOutputStream stream(&bytes);
        google::protobuf::io::CodedOutputStream output(&stream);
        output.SetSerializationDeterministic(true);
        message.SerializeToCodedStream(&output);
    }
    return bytes;
}

}  // namespace TallowSimCoreLib::Game
