/*
 * Compares debug menu paths, whether plain constants, formatted ones or built by helpers, with the
 * exact texts expected of them.
 */
#include <gtest/gtest.h>

#include "client/debug/paths/DebugMenuPaths.h"

namespace Tallow {

TEST(DebugPaths, KeepTheirBlanksAndSlashes) {
    namespace Paths = TallowDebugMenuPaths;
    // Doubled slashes and a trailing blank are part of the expected text, so tidying separators
    // would fail here. The last case casts 34, a number between BackendAnalytics (33) and
    // Attribution (35) that has no enumerator.
    const std::pair<std::string, const char*> cases[] = {
        {Paths::Gameplay::WinGame.Text(), "Gameplay//Win Stage"},
        {Paths::Localization::InfoPath.Text(), "Localization///Info"},
        {Paths::AppInfo::BuildInfoLabel.Text(), "System/AppInfo/Build Info: "},
        {Paths::Deeplink::Navigation::ToMap.Text(), "Navigation/Deeplink/StatelyNavigationAction/Go To Map"},
        {Paths::Energy::AddEnergyFormat.Format("PVP"), "Meta/Energy/PVP Energy/Add PVP Energy"},
        {Paths::DeveloperCheats::GetFeatureUnlockOverrideCheatPath("Store", 2),
         "Meta/Feature Unlocks/Store (ID 2)"},
        {Paths::Localization::GetPathForSetLanguageCheat("Spanish"),
         "Localization///Set Language (Reboots client)/Spanish"},
        {DebugOptionPathHelper::GetPath(DebugOptionPathCategory(34), "Lost"), "Unknown/Lost"},
    };
    for (const auto& [path, expected] : cases)
        EXPECT_EQ(path, expected);
}

}  // namespace Tallow
