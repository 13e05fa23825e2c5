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

// The common base of all persisters.
class PersisterBase : public Larkhill::Object {
    INJECTABLE();

  public:
    // The path is determined at the first access: a player's record stays with the player who was signed in
    // then, even if another player signs in later.
    const std::string& FullPath() const { return File().Path(); }
    bool FileExists() const { return File().Exists(); }
    void WriteBytes(std::string serializedRecord);
    void Delete();

  protected:
    enum class Owner { Device, Player };

    PersisterBase(const google::protobuf::Descriptor& type, Owner owner, std::string relativePath)
        : _type(type), _owner(owner), _relativePath(std::move(relativePath)) {}

    Engine::FileState LoadMessage(google::protobuf::Message& record);

    // Override this to return true if a record is worthless once its schema has changed. The schema is then
    // stored in a file beside the record, and compared before the record is loaded.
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

// Stores one message of the device in a file of its own. `relativePath` is appended to the records folder's
// path as it is, so it must begin with "/". Use New to create a persister that no module binds:
//
//     New<GenericProtobufPersister<LivesConfig>>("/config/lives-7")
//
// A text that is not UTF-8 makes a record unreadable: pass texts from outside through Unicode::Repair.
template <class T>
class GenericProtobufPersister : public PersisterBase {
  public:
    explicit GenericProtobufPersister(std::string relativePath)
        : PersisterBase(*T::descriptor(), Owner::Device, std::move(relativePath)) {}

    // Returns the stored record. Returns the default if there is none, or if both the file and its copy are
    // damaged.
    virtual T LoadOrCreate() {
        T record;
        if (Load(record) != Engine::FileState::Loaded) record = CreateDefaultInstance();
        return record;
    }
    Engine::FileState Load(T& record) { return LoadMessage(record); }

    // Queues the record, which is then written in the background. If that fails, the error goes to the error
    // router.
    void Write(const T& record) { WriteBytes(record.SerializeAsString()); }

  protected:
    GenericProtobufPersister(Owner owner, std::string relativePath)
        : PersisterBase(*T::descriptor(), owner, std::move(relativePath)) {}

    virtual T CreateDefaultInstance() const { return T(); }
};

// Stores one message of a player, in the folder of the player who is signed in. Throws if nobody is signed
// in.
template <class T>
class IdentityBasedPersister : public GenericProtobufPersister<T> {
  public:
    explicit IdentityBasedPersister(std::string fileName)
        : GenericProtobufPersister<T>(PersisterBase::Owner::Player, std::move(fileName)) {}
};

}  // namespace Tallow
