#pragma once

#include <optional>
#include <string>

#include "client/foundation/injection/Object.h"
#include "client/persistence/files/RecordFile.h"

namespace google::protobuf {
class Descriptor;
class Message;
}  // namespace google::protobuf

namespace Tallow {

class IFilePaths;
class IPlayerDataStoreLocator;
class IProtobufDescriptorMismatchHandler;

// What the persisters of all kinds of records have in common.
class PersisterBase : public Larkhill::Object {
    INJECTABLE();

  public:
    // Settled when it is first needed: a player's record stays with who was signed in then.
    const std::string& FullPath() const { return File().Path(); }
    bool FileExists() const { return File().Exists(); }
    void WriteBytes(std::string serializedRecord);
    void Delete();

  protected:
    enum class Owner { Device, Player };

    PersisterBase(const google::protobuf::Descriptor& type, Owner owner, std::string relativePath)
        : _type(type), _owner(owner), _relativePath(std::move(relativePath)) {}

    RecordState LoadMessage(google::protobuf::Message& record);

    // For a record that is worthless once its schema has changed: keeps that in a file beside it.
    virtual bool ChecksDescriptor() const { return false; }

  private:
    const RecordFile& File() const;
    void CheckDescriptor();

    const google::protobuf::Descriptor& _type;
    const Owner _owner;
    const std::string _relativePath;
    mutable std::optional<RecordFile> _file;
    const IFilePaths* _filePaths = nullptr;
    Larkhill::Provider<IPlayerDataStoreLocator> _playerDataStoreLocator;
    Larkhill::Provider<IProtobufDescriptorMismatchHandler> _protobufDescriptorMismatchHandler;
};

// Keeps one message of the device in a file of its own. The path is appended to that of the records folder as
// it is, so it begins with "/". Those that are no services are made by New:
//
//     New<GenericProtobufPersister<LivesConfig>>("/config/lives-7")
//
// A text that is not UTF-8 makes a record unreadable: pass what comes from outside through Unicode::Repair.
template <class T>
class GenericProtobufPersister : public PersisterBase {
  public:
    explicit GenericProtobufPersister(std::string relativePath)
        : PersisterBase(*T::descriptor(), Owner::Device, std::move(relativePath)) {}

    // The default where the file is missing or damaged; a damaged one is logged and copied, and stays.
    virtual T LoadOrCreate() {
        T record;
        if (Load(record) != RecordState::Loaded) record = CreateDefaultInstance();
        return record;
    }
    RecordState Load(T& record) { return LoadMessage(record); }

    // Never fails: what the disk refuses later goes to the error router.
    void Write(const T& record) { WriteBytes(record.SerializeAsString()); }

  protected:
    GenericProtobufPersister(Owner owner, std::string relativePath)
        : PersisterBase(*T::descriptor(), owner, std::move(relativePath)) {}

    virtual T CreateDefaultInstance() const { return T(); }
};

// Keeps one in the folder of the player who is signed in, and throws while nobody is.
template <class T>
class IdentityBasedPersister : public GenericProtobufPersister<T> {
  public:
    explicit IdentityBasedPersister(std::string fileName)
        : GenericProtobufPersister<T>(PersisterBase::Owner::Player, std::move(fileName)) {}
};

}  // namespace Tallow
