/*
 * Serializes the schema of a record's message type once, in the constructor, and then compares,
 * stores or deletes those bytes in a file next to the record.
 */
#include "client/persistence/files/ProtobufDescriptorPersister.h"

#include <google/protobuf/descriptor.pb.h>

#include "client/foundation/files/PlayerFiles.h"

namespace Tallow {

ProtobufDescriptorPersister::ProtobufDescriptorPersister(const google::protobuf::Descriptor& type,
                                                         const std::string& recordPath)
    : _path(recordPath + ".descriptor") {
    google::protobuf::FileDescriptorProto schema;
    // Copies the whole .proto file that declares the type, so a change to another message in it
    // also counts as a mismatch.
    type.file()->CopyTo(&schema);
    _runtimeDescriptor = schema.SerializeAsString();
}

bool ProtobufDescriptorPersister::GetRuntimeDescriptorMatchesCache() const {
    return PlayerFiles::Read(_path) == _runtimeDescriptor;
}

void ProtobufDescriptorPersister::Write() const { PlayerFiles::Write(_path, _runtimeDescriptor); }

void ProtobufDescriptorPersister::Delete() const { PlayerFiles::Delete(_path); }

}  // namespace Tallow
