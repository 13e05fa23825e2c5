#include "client/ui/buttons/TallowButton.h"
#include "client/ui/kit/Kit_testing.h"
#include "client/ui/panels/PanelBase.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {
namespace {

struct CountingButton final : TallowBaseButton {
    void DoButtonAction() override { ++count; }
    int count = 0;
};
AUTHORED(CountingButton);

using Companions = KitTest;

TEST_F(Companions, AConfirmedButtonActsOnlyOnYes) {
    Show(
        R"({"name": "it", "base": "ui.Button", "components": [{"type": "CountingButton"}, {"type": "ConfirmButtonBehavior",
        "_title": "GENERIC_WARNING", "_body": "GENERIC_WARNING", "_yesButtonText": "GENERIC_YES", "_noButtonText": "GENERIC_NO"}]})");
    for (auto [option, count] : {std::pair{"option2", 0}, {"option1", 1}}) {
        hand.Tap("it");
        Settle();
        Rest();
        hand.Tap(option);
        Rest();
        EXPECT_EQ(The<CountingButton>().count, count);
    }
}

TEST_F(Companions, ALoadedButtonActsOnceAlsoAfterItCameBackFromTheCache) {
    provider->Hear({"First", "Second"});
    Show(R"({"name": "it", "size": [320, 116], "components": [
        {"type": "ButtonInstance", "_prefabID": "ui.Button", "_labelOverride": "GENERIC_YES", "_actions": ["First", "Second"]}]})");
    for (int visit = 0; visit < 2; ++visit) {
        Settle();
        EXPECT_EQ(Engine::Hand::Read("it"), "Yes");
        hand.Tap("it/ui.Button");
        EXPECT_EQ(provider->TakeHeard(), "First Second");
        shown->Get<IPoolable>()->OnReleaseToPool();
        shown->SetActive(false);
        Settle();
        shown->SetActive(true);
    }
}

}  // namespace
}  // namespace Tallow
