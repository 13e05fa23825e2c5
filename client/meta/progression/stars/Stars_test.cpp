#include <gmock/gmock.h>

#include "client/ui/kit/Kit_testing.h"
#include "engine/text/Label.h"

namespace Tallow {

namespace {

using Stars = KitTest;

TEST_F(Stars, AreCountedUpOverTheEndOfAStep) {
    AddTexts({{"GENERIC_SLASHED_VALUE", "{0}/{1}"}});
    for (const auto& [key, value] :
         {std::pair{"OldStars", 8}, {"Stars", 2}, {"OldStep", 0}, {"Step", 2}, {"OldGoal", 10}, {"Goal", 20}})
        Add<IntModel>(key, value);
    Add<BoolModel>("CanClaim", false);
    Show(R"({"children": [
        {"id": "count", "base": "ui.Text", "text": "GENERIC_SLASHED_VALUE", "keys": ["Stars", "Goal"]},
        {"id": "claim", "base": "ui.Show", "key": "CanClaim"},
        {"components": [{"type": "DudiVevedorCountUpBinder", "UseMultipleDataKeys": true,
            "DataKeyList": ["OldStars", "Stars", "OldStep", "Step", "OldGoal", "Goal"],
            "_starCountBinder": "@count:LabelBinder", "_starCountText": "@count", "_claimBinder": "@claim:ShowBinder", "_claimText": "@claim"}]}]})");

    std::vector<std::string> texts;
    std::map<std::string, float> seconds;
    for (float time = 0; time < 2; time += kFrame, Settle(1)) {
        const std::string text = The<Engine::Label>().Text();
        if (!seconds.contains(text)) texts.push_back(text);
        seconds[text] += kFrame;
    }
    EXPECT_THAT(texts, testing::ElementsAre("8/10", "9/10", "10/10", "0/20", "2/20"));
    for (const char* text : {"9/10", "10/10", "0/20"})
        EXPECT_NEAR(seconds[text], 0.375f, 1.5f * kFrame) << text;
}

}  // namespace

}  // namespace Tallow
