#pragma once

#include <optional>

#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/util/ClientVersionInfo.h"

namespace Tallow {

class IFilePaths;
class IFileSystem;
class ILocalPrefs;
class INamedValueService;

// Deletes the preferences and the records of all players.
class ILocalPersistenceReset {
  public:
    virtual void ResetLocalPersistence() = 0;
};

class LocalPersistenceReset final : public Larkhill::Object, public ILocalPersistenceReset {
    INJECTABLE();

  public:
    void ResetLocalPersistence() override;

  private:
    ILocalPrefs* _localPrefs = nullptr;
    const IFilePaths* _filePaths = nullptr;
    IFileSystem* _fileSystem = nullptr;
};

// Gives the versions that decide whether the device's data is too old. Returns nullopt for a version that is
// blank or can't be parsed; a version that can't be parsed is also logged.
class LocalPersistenceVersionHelper final : public Larkhill::Object {
    INJECTABLE();

  public:
    std::optional<ClientVersionInfo> GetLocallyPersistedVersion() const;  // game version at the last wipe
    std::optional<ClientVersionInfo> GetMinimumSupportedVersion() const;
    static ClientVersionInfo GetVersionOfCurrentClient();
    void WriteLocallyPersistedVersion(const ClientVersionInfo& version);

  private:
    ILocalPrefs* _localPrefs = nullptr;
    const INamedValueService* _namedValues = nullptr;
};

// The step of the boot that deletes the preferences and all records if they are older than the server allows.
class LocalPersistenceResetOnBoot final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    bool IsDataTooOld() const;

    LocalPersistenceVersionHelper* _versions = nullptr;
    ILocalPersistenceReset* _reset = nullptr;
};

}  // namespace Tallow
