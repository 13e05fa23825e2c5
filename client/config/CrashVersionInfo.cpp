#include "client/config/CrashVersionInfo.h"

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/diagnostics/crash/CrashReportEnhancer.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/injection/Injector.h"
#include "client/namedvalues/ConfigModel.h"

namespace Tallow {

namespace {

void SetCrashKey(const std::string& key, const std::string& value) {
    if (auto* reports = Larkhill::FindService<ICrashReportEnhancer>()) reports->SetKeyValue(key, value);
}

}  // namespace

INJECT_FIELDS(CrashVersionInfo, Larkhill::Object, _configModel, _gameData, _gameEvents)

void CrashVersionInfo::Initialize(Larkhill::Callback<> onInitialized) {
    SetCrashKey("Config Version", _configModel->Version().value_or(""));
    if (const auto* assets = Larkhill::FindService<IAssetVersion>())
        SetCrashKey("Asset Version", assets->ManifestFileName());
    Subscribe<&CrashVersionInfo::OnGameDataVersionUpdated>(
        _gameEvents, GameEvents::Application::GameDataVersionUpdated, this);
    onInitialized();
}

void CrashVersionInfo::OnGameDataVersionUpdated() {
    SetCrashKey("Game Data Version", _gameData->Model().Version);
}

}  // namespace Tallow
