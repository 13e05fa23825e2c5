#include "client/ui/root/UI_testing.h"

namespace Tallow {
namespace {

using KeptDialogs = UITest;

TEST_F(KeptDialogs, ASystemDialogDoesNotWaitBehindAnotherPopupsLoad) {
    Start();
    for (int showing = 0; showing < 2; ++showing) {
        Popups().DisplayOneButtonGlobalPopup("slow", "", {}, "ok", false);
        Popups().DisplaySystemDialog({.Title = "retry?", .ShouldLocalizeTitle = false},
                                     {{.ButtonText = "ok", .LocalizeText = false}});
        const auto* systemLayer = uiRoot->Find("SystemPopupLayer");
        EXPECT_TRUE(std::ranges::any_of(systemLayer->Children(), &Engine::SceneObject::IsActive));
        Rest();
        PressBack();
        PressBack();
        EXPECT_FALSE(Popups().IsAnyPopupActive());
    }
}

}  // namespace
}  // namespace Tallow
