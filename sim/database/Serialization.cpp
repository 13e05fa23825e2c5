#include "sim/database/Serialization.h"

#include <google/protobuf/io/coded_stream.h>
#include <google/protobuf/io/zero_copy_stream_impl_lite.h>

namespace TallowSimCoreLib::Game {

std::string Serialize(const google::protobuf::Message& message) {
    std::string bytes(message.ByteSizeLong(), '\0');
    if (bytes.empty()) return bytes;
    google::protobuf::io::ArrayOutputStream stream(bytes.data(), static_cast<int>(bytes.size()));
    google::protobuf::io::CodedOutputStream out(&stream);
    out.SetSerializationDeterministic(true);
    message.SerializeWithCachedSizes(&out);
    out.Trim();
    return bytes;
}

}  // namespace TallowSimCoreLib::Game
