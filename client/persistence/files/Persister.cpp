#include "client/persistence/files/Persister.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include "client/foundation/log/TallowLog.h"
#include "client/persistence/files/IFilePaths.h"
#include "client/persistence/files/ProtobufDescriptorPersister.h"

namespace Tallow {

INJECT_FIELDS(PersisterBase, Larkhill::Object, _filePaths, _playerDataStoreLocator,
              _protobufDescriptorMismatchHandler)

void PersisterBase::WriteBytes(std::string serializedRecord) {
    File().Write(std::move(serializedRecord));
    if (ChecksDescriptor()) ProtobufDescriptorPersister(_type, FullPath()).Write();
}

void PersisterBase::Delete() {
    File().Delete();
    if (ChecksDescriptor()) ProtobufDescriptorPersister(_type, FullPath()).Delete();
}

Engine::FileState PersisterBase::LoadMessage(google::protobuf::Message& record) {
    if (ChecksDescriptor() && FileExists()) CheckDescriptor();
    const Engine::FileState state =
        File().Load([&](const std::string& bytes) { return record.ParseFromString(bytes); });
    if (state == Engine::FileState::Damaged) {
        record.Clear();
        TallowLog::Error(LogCategory::System, "Exception during loadOrCreate of: " + FullPath());
    }
    return state;
}

const RecordFile& PersisterBase::File() const {
    if (!_file) {
        const std::string start = _owner == Owner::Device ? _filePaths->PersistentDataPath()
                                                          : _playerDataStoreLocator->GetBasePath() + "/";
        _file.emplace(start + _relativePath, RecordFile::KeyOf(_type.name()));
    }
    return *_file;
}

void PersisterBase::CheckDescriptor() {
    const ProtobufDescriptorPersister descriptor(_type, FullPath());
    if (descriptor.GetRuntimeDescriptorMatchesCache()) return;
    if (_protobufDescriptorMismatchHandler->OnHashMismatch(_type.name()) ==
        ProtobufDescriptorMismatchHandlingResult::ResetCache)
        Delete();
    else
        descriptor.Write();
}

}  // namespace Tallow
