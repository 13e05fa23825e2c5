/*
 * Keeps a developer's choice of experiment variant under one preference key and offers a menu to
 * show, set and clear it. The menu reaches the preferences only through ILagoonCheatConfigUtils.
 * As the menu text says, a new choice needs a restart of the game.
 */
#include "client/debug/game/liveops/ABTestDebugMenu.h"

#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/preferences/ILocalPrefs.h"

namespace Tallow {

namespace {

constexpr const char* kExperimentVariantKey = "LagoonExperimentVariantGameDataMapping";

}  // namespace

INJECT_FIELDS(LagoonCheatConfigUtils, Larkhill::Object, _localPrefs)

bool LagoonCheatConfigUtils::IsExperimentVariantAvailable() const {
    // The presence of the key decides whether an override is active, not its value. That is why
    // clearing deletes the key instead of storing an empty text.
    return _localPrefs->HasKey(kExperimentVariantKey);
}

void LagoonCheatConfigUtils::SetExperimentVariant(const std::string& variant) {
    _localPrefs->SetString(kExperimentVariantKey, variant, true);
}

std::string LagoonCheatConfigUtils::GetExperimentVariant() const {
    return _localPrefs->GetString(kExperimentVariantKey);
}

void LagoonCheatConfigUtils::ClearExperimentVariant() { _localPrefs->DeleteKey(kExperimentVariantKey, true); }

INJECT_FIELDS(ABTestDebugMenu, Larkhill::Object, _lagoonCheatConfigUtils)

void ABTestDebugMenu::SetUp() {
    using namespace TallowDebugMenuPaths::ABTestExperiment;
    Register(this, Info, []() -> std::string {
        return "Enter Experiment Variant GameData Mapping Key (Case sensitive). You can find it in admin "
               "tool. Please restart the game to reflect changes.";
    });
    Register(this, Status, &ABTestDebugMenu::GetStatus);
    Register(this, Override,
             [this](const std::string& variant) { _lagoonCheatConfigUtils->SetExperimentVariant(variant); });
    Register(this, Clear, [this] { _lagoonCheatConfigUtils->ClearExperimentVariant(); });

    int32_t order = 0;
    // Sets an explicit order from the position in this list: Info 0, Status 1, Override 2, Clear
    // 3. A new entry must be added here too.
    for (const DebugPath& path : {Info, Status, Override, Clear})
        DebugMenuRegistry::Instance().SetSortOrder(path, order++);
}

std::string ABTestDebugMenu::GetStatus() const {
    // Tests for the key first, so the variant is read only when one is stored.
    if (!_lagoonCheatConfigUtils->IsExperimentVariantAvailable())
        return "[Inactive] Using AB Test Experiment Variant configured in Lagoon.";
    return "[Active] Using \"" + _lagoonCheatConfigUtils->GetExperimentVariant() +
           "\" as AB Test Experiment Variant GameData Mapping Key";
}

}  // namespace Tallow
