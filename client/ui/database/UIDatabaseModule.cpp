#include "client/ui/database/UIDatabaseModule.h"

#include "client/content/gameassets/IAssetManager.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/database/UIDatabaseProvider.h"
#include "engine/core/TypeName.h"

namespace Tallow {

namespace {

template <class Data>
void LoadIntoDatabase(const std::string& address, Larkhill::Callback<> onLoaded) {
    auto block = [address](const ResourceError&) {
        TallowLog::Error(LogCategory::Boot,
                         "Unable to load " + address + ". Please check for scriptable object of type <" +
                             Engine::TypeName(typeid(Data)) + "> in project. Blocking boot");
    };
    auto keep = [block, onLoaded = std::move(onLoaded)](ResourceHandle handle) mutable {
        std::shared_ptr<const Data> data = handle.Resource<Data>();
        if (!data) return block({});
        Larkhill::Injector::Instance()->Get<UIDatabaseProvider>()->SetDataOnAssetLoaded(std::move(data));
        onLoaded();
    };
    Larkhill::Injector::Instance()->Get<IAssetManager>()->GetAsset(address, std::move(keep), block);
}

}  // namespace

void UIDatabaseInitializer::Initialize(Larkhill::Callback<> onInitialized) {
    LoadIntoDatabase<UIMetaData>("data.UIMetadata", std::move(onInitialized));
}

void GlobalColorConfigLoader::Initialize(Larkhill::Callback<> onInitialized) {
    LoadIntoDatabase<GlobalColorConfig>("data.GlobalColorConfig", std::move(onInitialized));
}

void UIDatabaseModule::Configure() {
    BindConcreteType<UIDatabaseProvider>();
    BindConcreteType<UIDatabaseInitializer>();
    BindConcreteType<GlobalColorConfigLoader>();
}

}  // namespace Tallow
