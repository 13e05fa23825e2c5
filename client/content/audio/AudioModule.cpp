/*
 * Loads the table of sounds during the boot and hands it to the sound manager, whose own
 * initialization then continues the boot. The module binds the manager, the persister of its
 * settings and this step for injection.
 */
#include "client/content/audio/AudioModule.h"

#include "client/content/audio/AuralRuntimeData.h"
#include "client/content/audio/GameSoundManager.h"
#include "client/content/audio/GameSoundSettingsDataPersister.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/steps/Initializer.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/FieldList.h"

namespace Tallow {

INJECT_FIELDS(AudioInitialization, Larkhill::Object, _assetManager, _gameSoundManager)

void AudioInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    // Doesn't call onInitialized, so the boot stays at this step after the error is logged.
    auto block = [](const ResourceError&) {
        TallowLog::Error(LogCategory::Boot,
                         "Unable to load data.AuralRuntimeData. Please check for scriptable object of type "
                         "<UIMetaData> in project. Blocking boot");
    };
    auto start = [this, block, onInitialized = std::move(onInitialized)](ResourceHandle handle) mutable {
        auto data = handle.Resource<AuralRuntimeData>();
        // A resource of another type gives null here and ends like a failed load.
        if (!data) return block({});
        // The data must be set before the chain starts, because GameSoundManager::Initialize
        // returns without calling its callback if it has none.
        _gameSoundManager->SetDataOnAssetLoaded(std::move(data));
        Initializer::Chain({_gameSoundManager}, std::move(onInitialized));
    };
    _assetManager->GetAsset(AuralRuntimeData::kAddress, std::move(start), block);
}

void AudioModule::Configure() {
    BindConcreteType<GameSoundManager>();
    BindConcreteType<GameSoundSettingsDataPersister>();
    BindConcreteType<AudioInitialization>();
}

}  // namespace Tallow
