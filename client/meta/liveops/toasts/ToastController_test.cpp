/*
 * Tests which toasts ToastController releases, and when, against a navigation tree built from
 * JSON. The fixture binds the still inactive tree into the module, activates and initializes it,
 * supplies two toast definitions and then initializes the controller. The tests add toasts and
 * pull them with Next, while navigation, suppression and putting back decide what comes out.
 */
#include "client/meta/liveops/toasts/ToastController.h"

#include "client/meta/progression/checkpoints/CheckpointStateDataSource.h"
#include "client/ui/database/UIDatabaseProvider.h"
#include "client/ui/root/UI_testing.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/Template.h"

namespace Tallow {
namespace {

using enum ToastType;

// The outer "screens" node lists VideoAdWatched and only "club" lists SeedsDonated, so at home a
// video toast can come out while a seeds toast has to wait. The "purchase" popup restricts toasts
// until "close" leads back to "none".
constexpr const char* kToastScreens = R"({
  "components": [{"type": "NavigationRoot"},
                 {"type": "TallowNavigationBehaviour", "_navSpaces": [["Screens", 0, "@screens"], ["Popups", 1, "@popups"]]}],
  "children": [
    {"id": "screens", "base": "nav.Screen", "toasts": ["VideoAdWatched"], "default": "@home",
     "transitions": [["@club", "enter_club"], ["@home", "enter_home"]],
     "children": [{"id": "home", "base": "nav.Screen"}, {"id": "club", "base": "nav.Screen", "toasts": ["SeedsDonated"]}]},
    {"id": "popups", "base": "nav.Space", "default": "@none", "transitions": [["@purchase", "buy"], ["@none", "close"]],
     "children": [{"id": "none", "base": "nav.Space"},
                  {"id": "purchase", "base": "nav.Screen", "components": [{"type": "UINavigationState", "_restrictToasts": true}]}]}]})";

struct Toasts : UITest, Larkhill::Object {
    Toasts() {
        // Every test constructs a new fixture, but the asset may remain from an earlier one, so it
        // is added only if it is absent.
        if (!Engine::Assets::Exists("toasts.Screens"))
            Engine::Assets::AddJson("toasts.Screens", kToastScreens);
        screens = Engine::Instantiate(Engine::Assets::Load<Engine::Template>("toasts.Screens")->Root(),
                                      nullptr, false);
        Start([this](Larkhill::TestModule& module) {
            module.BindInterfaceToInstance<TallowNavigationBehaviour>(
                *screens->Get<TallowNavigationBehaviour>());
            module.BindConcreteType<UIDatabaseProvider>();
            module.BindInterfaceFromTo<IDataPropagationEventDispatcher, DataPropagationEventDispatcher>();
            module.BindConcreteType<CheckpointStateDataSource>();
            module.BindConcreteType<ToastController>();
        });
        screens->SetActive(true);
        screens->Get<NavigationRoot>()->Initialize({});
        screens->Get<TallowNavigationBehaviour>()->Initialize({});

        auto metaData = std::make_shared<UIMetaData>();
        metaData->Toasts = {{SeedsDonated, "seeds", "", "", ""}, {VideoAdWatched, "video", "", "", ""}};
        Get<UIDatabaseProvider>().SetDataOnAssetLoaded(std::shared_ptr<const UIMetaData>(metaData));
        toasts = &Get<ToastController>();
        toasts->Initialize({});
        Subscribe<&Toasts::OnAdded>(toasts->OnToastAdded, this);
        Navigate("enter_home");
    }
    ~Toasts() override { Engine::DestroyNow(*screens); }

    void OnAdded() { ++announced; }
    // Without a toast this gives the title of a default ToastInfo, which the tests take as the
    // sign that nothing may be shown now.
    std::string Next() { return toasts->GetNextToast().value_or(ToastInfo()).Title; }

    Engine::Ref<Engine::SceneObject> screens;
    ToastController* toasts = nullptr;
    int announced = 0;
};

TEST_F(Toasts, WaitForAScreenThatShowsTheirType) {
    toasts->AddToast(SeedsDonated);
    // This must not queue a second seeds toast: the club later yields "seeds" once and then
    // nothing.
    toasts->AddUniqueToast(SeedsDonated);
    toasts->AddToast(VideoAdWatched);
    EXPECT_EQ(Next(), "video");
    EXPECT_EQ(Next(), "");

    Navigate("enter_club");
    // The club below the popup would allow the seeds toast, but the popup's restriction wins until
    // it is closed.
    Navigate("buy");
    EXPECT_EQ(Next(), "");
    Navigate("close");
    EXPECT_EQ(Next(), "seeds");
    EXPECT_EQ(Next(), "");
}

TEST_F(Toasts, CanBePutBackUnlessAUniqueToastHasReplacedThem) {
    toasts->AddUniqueToast(VideoAdWatched);
    EXPECT_EQ(Next(), "video");
    toasts->PutBackLast();
    EXPECT_EQ(Next(), "video");
    // The new unique toast takes the place of the one just taken, so putting that one back has no
    // effect. Otherwise "video" would come out twice below.
    toasts->AddUniqueToast(VideoAdWatched);
    toasts->PutBackLast();
    EXPECT_EQ(Next(), "video");
    EXPECT_EQ(Next(), "");
}

TEST_F(Toasts, AreHeldBackUntilTheLastSuppressionEnds) {
    toasts->SuppressToasts("a");
    toasts->SuppressToasts("b");
    toasts->AddToast(VideoAdWatched);
    toasts->UnsuppressToasts("a");
    // Ending "a" twice must not end "b" as well, as it would if suppressions were merely counted.
    toasts->UnsuppressToasts("a");
    EXPECT_EQ(Next(), "");
    EXPECT_EQ(announced, 0);
    toasts->UnsuppressToasts("b");
    // The toast is announced when the last suppression ends, not when it is added.
    EXPECT_EQ(announced, 1);
    EXPECT_EQ(Next(), "video");
}

}  // namespace
}  // namespace Tallow
