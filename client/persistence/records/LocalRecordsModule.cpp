/*
 * Registers the classes that keep data on the device for injection. Configure first installs the
 * modules for files and persisters, then binds the caches, the data managers and the boot steps.
 * Some classes are bound as themselves and others through an interface, to match the types of the
 * fields that receive them.
 */
#include "client/persistence/records/LocalRecordsModule.h"

#include "client/persistence/files/FileSystemModule.h"
#include "client/persistence/records/DeviceTagsCache.h"
#include "client/persistence/records/FakeServerState.h"
#include "client/persistence/records/LocalAccountSettings.h"
#include "client/persistence/records/LocalPersistenceReset.h"
#include "client/persistence/records/LogStoreCache.h"
#include "client/persistence/records/PersisterModule.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "client/persistence/records/WinStreakDataManager.h"

namespace Tallow {

void LocalRecordsModule::Configure() {
    Install<FileSystemModule>();
    Install<PersisterModule>();

    BindConcreteType<LogStoreCache>();
    BindConcreteType<DeviceTagsCache>();
    BindInterfaceFromTo<IPlayerDataManager, PlayerDataManager>();
    BindInterfaceFromTo<IWinStreakDataManager, WinStreakDataManager>();

    BindConcreteType<LocalAccountSettingsInitialization>();
    BindConcreteType<LocalAccountSettingsPersister>();
    // The persister fills the cache object that it is given, so readers must receive the same
    // object to see the loaded settings.
    BindConcreteType<LocalAccountSettingsDboCache>();

    BindConcreteType<FakeServerInitialization>();
    BindConcreteType<FakeServerPersister>();
    BindConcreteType<ServerEventDboCache>();
    BindConcreteType<ServerRewardDboCache>();

    // LocalPersistenceResetOnBoot asks for this interface, but for the version helper by its
    // class.
    BindInterfaceFromTo<ILocalPersistenceReset, LocalPersistenceReset>();
    BindConcreteType<LocalPersistenceVersionHelper>();
    BindConcreteType<LocalPersistenceResetOnBoot>();
}

}  // namespace Tallow
