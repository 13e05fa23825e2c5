#include "client/ui/binding/SmartBinder.h"
#include "client/ui/buttons/TallowButton.h"
#include "client/ui/companions/AutomationIdentifier.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/interaction/TutorialTargetId.h"
#include "client/ui/kit/Kit_testing.h"
#include "client/ui/panels/PanelBase.h"
#include "client/ui/widgets/ActionSources.h"
#include "engine/fields/NamedClass.h"
#include "engine/pointer/TouchBox.h"
#include "engine/render/Camera.h"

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
        hand.Wait(1);  // the paid option ignores taps at first
        hand.Tap(option);
        Rest();
        EXPECT_EQ(The<CountingButton>().count, count);
    }
}

TEST_F(Companions, ALoadedButtonActsOnceEvenAfterItsReturnFromTheCache) {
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

TEST_F(Companions, APressReachesTheObjectBehindAScreenIfTheTutorialAllowsThat) {
    provider->Hear({"Water"});
    Engine::SceneObject& camera = Engine::SceneObject::Create("camera");
    camera.SetTag("MainCamera");
    camera.SetPosition({0, 0, -10});
    camera.Add<Engine::Camera>();
    Engine::SceneObject& pot = Engine::SceneObject::Create("pot");
    pot.Add<ActionSource>().SetAction("Water");
    pot.Add<TutorialTargetId>().OverrideId("POT");
    Engine::SceneObject::Create("leaves", &pot).Add<Engine::TouchBox>();
    Show(R"({"name": "it", "base": "ui.Button", "components": [{"type": "RaycastPassthroughController"}]})");
    hand.Tap("it");
    EXPECT_EQ(provider->TakeHeard(), "Water");
    Get<IUiAllowDenyListSystem>().AddTutorialIdToDenyList("POT", "GENERIC_NO");
    hand.Tap("it");
    Settle();
    EXPECT_EQ(provider->TakeHeard(), "");
    EXPECT_EQ(Engine::Hand::Read("denyMessage"), "No");
}

TEST_F(Companions, AnIdFromDataLastsUntilItsBinderIsUnbound) {
    provider->AddModel(StringModel::Create("Screen", "store"));
    Show(R"({"name": "it", "components": [
        {"type": "TutorialTargetIdBinder", "DataKey": "Screen"}, {"type": "TutorialTargetId", "_id": "DOOR"},
        {"type": "AutomationIdBinder", "DataKey": "Screen"}, {"type": "AutomationIdentifier", "AutomationId": "door"}]})");
    const auto ids = [this] {
        return The<TutorialTargetId>().ID() + " " + The<AutomationIdentifier>().AutomationId;
    };
    EXPECT_EQ(ids(), "TUTORIAL_STORE UAF_store");
    for (SmartBinderBase* binder : shown->GetAllBelow<SmartBinderBase>())
        binder->SetBindingEnabled(false);
    EXPECT_EQ(ids(), "DOOR door");
}

}  // namespace
}  // namespace Tallow
