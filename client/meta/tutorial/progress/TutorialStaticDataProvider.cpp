#include "client/meta/tutorial/progress/TutorialStaticDataProvider.h"

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/log/TallowLog.h"
#include "tutorial/schemas/shared/TutorialConfig.proto.h"

namespace Tallow {

INJECT_FIELDS(TutorialStaticDataProvider, Larkhill::Object, _gameData)

void TutorialStaticDataProvider::Initialize(Larkhill::Callback<> onInitialized) {
    for (const grovenova::Tutorial& tutorial : TutorialConfig().Tutorials()) {
        const bool hasCheckpoint = !tutorial.Checkpoint().empty();
        _tutorialsByAlias[tutorial.Alias()] = {tutorial.Id(), tutorial.Alias(), hasCheckpoint,
                                               hasCheckpoint ? tutorial.Checkpoint()[0] : 0};
    }
    for (const grovenova::TutorialFlag& flag : TutorialConfig().TutorialFlags())
        _flagIdsByAlias[flag.Alias()] = flag.Id();
    onInitialized();
}

const grovenova::TutorialConfig& TutorialStaticDataProvider::TutorialConfig() const {
    const auto& config = _gameData->Model().TutorialConfig;
    return config ? *config : grovenova::TutorialConfig::default_instance();
}

const TutorialStaticData* TutorialStaticDataProvider::TryGetTutorialStaticData(
    std::string_view tutorialAlias) const {
    const auto found = _tutorialsByAlias.find(tutorialAlias);
    return found == _tutorialsByAlias.end() ? nullptr : &found->second;
}

int32_t TutorialStaticDataProvider::GetTutorialId(std::string_view tutorialAlias) const {
    if (const TutorialStaticData* data = TryGetTutorialStaticData(tutorialAlias)) return data->Id;
    TallowLog::Error(LogCategory::Gameplay, "No tutorial exists for alias " + std::string(tutorialAlias));
    return -1;
}

int32_t TutorialStaticDataProvider::GetFlagId(std::string_view flagAlias) const {
    if (const auto found = _flagIdsByAlias.find(flagAlias); found != _flagIdsByAlias.end())
        return found->second;
    TallowLog::Error(LogCategory::Gameplay, "No tutorial flag exists for alias " + std::string(flagAlias));
    return -1;
}

}  // namespace Tallow
