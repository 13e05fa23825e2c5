// A test screen on which developers can try the UI's binders. The classes in this file are created only by
// templates.

#include "client/debug/cheats/combat/sandbox/CombatCheatUnits.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/foundation/injection/Injector.h"
#include "client/gameflow/loading/LoadingScreenController.h"
#include "client/meta/economy/costs/CurrencyModels.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/units/models/PlantModel.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/models/ValueModels.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/FieldList.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the test screen with sample data of every kind, and with actions that do nothing.
class SandboxDataProvider final : public UIDataProvider {
    // Both "Test" and "Foo" lead to the same empty handler, so a binder can send either of them
    // without changing anything.
    void Initialize() override {
        AddSandboxModels();
        AddDataActionListener<&SandboxDataProvider::OnDataAction>("DataAction", this);
        AddActionListener<&SandboxDataProvider::OnAction>("Test", this);
        AddActionListener<&SandboxDataProvider::OnAction>("Foo", this);
    }

    void AddSandboxModels();
    void OnDataAction(StringModel&) {}
    void OnAction() {}
};
AUTHORED(SandboxDataProvider, UIDataProviderBase);

// Adds each sample under a fixed key, by which the test screen's binders can find it. Changing a
// key here therefore breaks the binders that use it. The currency and plant services must exist by
// now, because the two lists are built from their data.
void SandboxDataProvider::AddSandboxModels() {
    constexpr std::pair<const char*, const char*> kTexts[] = {
        {"SandboxTextEmpty", ""},  {"SandboxText", "Initial Text"},    {"SandboxText2", "Text2"},
        {"SandboxText3", "Text3"}, {"SandboxTextFormat", "({0}:{1})"},
    };
    // The components are red, green, blue and alpha, from 0 to 1. So {0, 1, 0, 1} is opaque green.
    constexpr std::pair<const char*, Engine::Color> kColors[] = {
        {"SandboxColor", {0, 1, 0, 1}},
        {"SandboxColor2", {0, 0, 0, 1}},
        {"SandboxColor3", {1, 0.92156863f, 0.015686275f, 1}},
        {"SandboxColor4", {1, 0, 0, 1}},
        {"SandboxColor5", {0, 0, 1, 1}},
        {"SandboxColor6", {0, 1, 1, 1}},
    };
    for (const auto& [key, text] : kTexts)
        AddModel(StringModel::Create(key, text));
    for (const auto& [key, color] : kColors)
        AddModel(ColorModel::Create(key, color));
    AddModel(IntModel::Create("SandboxInt1", 1));
    AddModel(IntModel::Create("SandboxInt2", 42));
    for (const char* key : {"SandboxBool", "SandboxBool2", "SandboxBool3"})
        AddModel(BoolModel::Create(key, true));
    AddModel(IntModel::Create("SandboxRarity", 1));

    // AddModel() returns the model that it was given, so the list can be filled after it has been
    // added. Here it receives two costs: 420 Coins and 10 Beakers.
    auto costs = AddModel(ListModelCollection::Create("TestCost"));
    CurrencyBalanceUtils::ConvertCurrencyBalancesToListCollectionModel(
        {{"Coins", 420}, {"Beakers", 10}}, *costs, Larkhill::Service<CurrencyDataManager>());
    auto plants = AddModel(ListModelCollection::Create("Plants"));
    // The result needs a name of its own. If Load() were called in the loop's header, the
    // temporary could be destroyed before the loop reads the plants.
    const auto units = CombatCheatUnits::Load();
    for (int32_t plantId : units->TestScreenPlants)
        plants->Add(
            NewModel<PlantModel>("", Larkhill::Service<PlantDataManager>().GetPlantInfoById(plantId), true));
}

// Opens the test screen as soon as this component is enabled.
class SandboxAutoTransition final : public Larkhill::GameComponent {
  public:
    // Does nothing if there is no navigation service, in which case the loading screen isn't
    // touched either.
    void OnEnabled() override {
        auto* navigation = Larkhill::FindService<INavigationService>();
        if (!navigation) return;
        // Subscribes before the request, so that the handler is called even if the transition
        // completes during the request itself.
        Subscribe<&SandboxAutoTransition::OnTransitionComplete>(navigation->NavTransitionComplete, this);
        navigation->HandleNavigationRequest("enter_ui_sandbox");
    }

    // Looks the service up again and accepts that it may be missing, because it can disappear
    // before this component does, for example when the game shuts down.
    void OnDisabled() override {
        if (auto* navigation = Larkhill::FindService<INavigationService>())
            Unsubscribe<&SandboxAutoTransition::OnTransitionComplete>(navigation->NavTransitionComplete,
                                                                      this);
    }

  private:
    // Hides the loading screen once. Then removes this component's object, so that it doesn't hide later
    // loading screens, which appear for other reasons.
    void OnTransitionComplete() {
        // The handler doesn't look at which transition has completed: the first one after the
        // component is enabled counts. The screen is hidden only if it is showing, since the
        // sandbox can also be opened without one.
        auto& loadingScreen = Larkhill::Service<LoadingScreenController>();
        if (loadingScreen.IsShowing()) loadingScreen.HideLoadingScreen();
        Engine::Destroy(Object());
    }
};
AUTHORED(SandboxAutoTransition);

}  // namespace Tallow
