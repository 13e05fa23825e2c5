#include "client/persistence/files/FileSystemModule.h"

#include "client/persistence/files/DefaultFileSystem.h"
#include "client/persistence/files/IFilePaths.h"
#include "client/persistence/files/ProtobufDescriptorPersister.h"

namespace Tallow {

void FileSystemModule::Configure() {
    BindInterfaceFromTo<IFileSystem, DefaultFileSystem>();
    BindInterfaceFromTo<IFilePaths, DefaultFilePaths>();
    BindInterfaceFromTo<IPlayerDataStoreLocator, PlayerDataStoreLocator>();
    BindInterfaceFromTo<IProtobufDescriptorMismatchHandler, ProtobufDescriptorMismatchHandler>();
}

}  // namespace Tallow
