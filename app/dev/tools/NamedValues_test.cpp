#include "app/dev/DevPlayer_testing.h"
#include "client/debug/game/namedvalues/DebugNamedValueLayers.h"
#include "client/foundation/preferences/Preferences.h"

namespace Tallow {

namespace ValuePaths = TallowDebugMenuPaths::NamedValues;
using testing::HasSubstr;

struct DebugOverrides : DevPlayerTest {
    INamedValueService& Values() { return player.Get<INamedValueService>(); }
};

TEST_F(DebugOverrides, TakePrecedenceOverTheServersAndSurviveARestart) {
    player.SetInt("MaxTeamSize", 7);
    player.ReachHub();
    const std::string page = ValuePaths::Ints + "/MaxTeamSize",
                      override = ValuePaths::DebugOverrideInts + "/MaxTeamSize";
    const int32_t builtIn = *player.Get<DefaultNamedValueLayer>().Ints.TryGetValue("MaxTeamSize");
    EXPECT_EQ(player.Page(page),
              "<i><color=\"#FFFFFF\">Debug</color>: <not set>\n</i>"
              "<b><color=\"#00FF00\">Server</color>: 7\n</b>"
              "<i><color=\"#FFFFFF\">AppSettings</color>: <not set>\n</i>"
              "<color=\"#FFFFFF\">Default</color>: " +
                  std::to_string(builtIn) + '\n');

    player.Run(override + "/Add");
    EXPECT_EQ(Values().IntValue("MaxTeamSize"), builtIn);
    player.Choose(override + "/Update");
    player.TypeInto(override + "/Update", "3");
    player.TapEntry(override + "/Update", "apply");
    // The menu keeps the entry open after the change.
    EXPECT_EQ(player.ReadEntry(override + "/Update", "input"), "3");
    player.Run(ValuePaths::DebugOverrideThrottles + "/Events/Update", true);
    player.Choose(page);
    player.SavePicture("debug-named-value");

    player.Kill();
    player.ReachHub();
    EXPECT_EQ(Values().IntValue("MaxTeamSize"), 3);
    EXPECT_TRUE(Values().IsEnabled("Events"));
    player.Run(ValuePaths::DebugOverrideClearAll);
    EXPECT_EQ(Values().IntValue("MaxTeamSize"), 7);

    LocalNamedValueLayer& local = player.Get<LocalNamedValueLayer>();
    player.ExpectError("load local named value overrides");
    local.Load(R"({"LayerType": 3, "SerializedInts": [{"Key": "MaxTeamSize", "Value": 2}]})");
    local.Load("{");
    EXPECT_EQ(*local.Ints.TryGetValue("MaxTeamSize"), 2);
    EXPECT_EQ(Values().IntValue("MaxTeamSize"), 7);
}

TEST_F(DebugOverrides, CanBeClearedWhileTheBootIsStopped) {
    player.ReachHub();
    player.Run(ValuePaths::DebugOverrideStrings + "/MinClientVersion/Update", "99.0.0");
    player.ExpectError("ClientOutOfDate");
    player.SoftReboot();
    player.Wait(10);
    EXPECT_FALSE(player.IsOn("landing"));

    player.Choose(ValuePaths::DebugOverrideClearAll);
    player.Choose(TallowDebugMenuPaths::AppLifecycle::HardReboot);
    player.WaitForScreen("landing");
}

TEST_F(DebugOverrides, AreEmptyIfTheirStoredTextIsDamaged) {
    player.ReachHub();
    player.Run(ValuePaths::DebugOverrideInts + "/MaxTeamSize/Update", 3);
    Preferences::SetText("DebugNamedValueOverrides", "{\"SerializedInts\": [");
    Preferences::SetText("CustomHttpProxyPlayerPrefKey", "not a proxy");
    player.ExpectError("load debug named value overrides");
    player.Quit();
    player.ReachHub();
    EXPECT_THAT(player.Page(ValuePaths::Ints + "/MaxTeamSize"), HasSubstr("Debug</color>: <not set>"));
    EXPECT_EQ(player.Page(TallowDebugMenuPaths::Network::HttpProxy), "No Proxy Setup Currently");
}

}  // namespace Tallow
