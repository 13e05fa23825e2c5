#pragma once

#include <optional>
#include <set>

#include "client/content/gameassets/AssetLoaders.h"
#include "client/ui/core/UIHold.h"
#include "client/ui/panels/PanelGroup.h"
#include "client/ui/screens/IGameStateTransitions.h"
#include "client/ui/screens/ToastType.h"
#include "client/ui/stately/INavigationService.h"
#include "client/ui/stately/StatelyNavigator.h"
#include "engine/fields/Assets.h"

namespace Tallow {

class INamedValueService;
class WaitForNetworkScreenController;

// What the back key does while a navigation state is active. The first five values must match
// AndroidBackButtonPanelResponse. But Suspend means something else here: it sends the game to the background.
enum class AndroidBackButtonStateResponse {
    None,
    NavigationAction,
    Action,
    Suspend,
    Block,
    GameStateTransition
};

// Two lists, of which a screen uses only one. The named switch ConditionKey decides which.
// In JSON: ["Key", [when true], [when false]].
template <class Item>
struct ConditionalGroupingConfig {
    std::string ConditionKey;
    std::vector<Item> WhenTrue, WhenFalse;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("ConditionKey", &T::ConditionKey)("WhenTrue", &T::WhenTrue)("WhenFalse", &T::WhenFalse);
    }
};

// Shows panels while its state is active, adds their data providers, and answers the back key. The state has
// loaded when its panels are shown, apart from the _lazyPanels, and unloaded when all are hidden. The named
// switches choose the panels at the first visit. Later visits show the same panels.
class UINavigationState final : public StatelyBehaviour, public IDesiredPanels, public ITransitionSource {
    INJECTABLE();

  public:
    using Addresses = std::vector<Engine::AssetAddress>;

    // A state that is left waits until its panels are hidden, but at most this many seconds. It waits the
    // full time if a state above it also lists one of these panels, because that panel stays visible.
    static constexpr float UnloadTimeout = 2;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_panels", &T::_panels)("_lazyPanels", &T::_lazyPanels)("_conditionalPanels",
                                                                  &T::_conditionalPanels);
        f("_panelsToDeactivate", &T::_panelsToDeactivate)("_assetsToPreload", &T::_assetsToPreload);
        f("_dataProviders", &T::_dataProviders)("_conditionalDataProviders", &T::_conditionalDataProviders);
        f("_showableToasts", &T::_showableToasts)("_restrictToasts", &T::_restrictToasts);
        f("_androidBackButtonResponse", &T::_androidBackButtonResponse)("_backButtonAction",
                                                                        &T::_backButtonAction);
        f("_backButtonGameStateTransition", &T::_backButtonGameStateTransition)("_navSpaceAsset",
                                                                                &T::_navSpaceAsset);
    }

    std::vector<std::string> GetDesiredPanelsToLoad() const override;
    std::vector<std::string> GetDesiredPanelsToUnload() const override;
    void ShowAhead() override;
    bool IsInSight() const override;
    void Withdraw() override;
    std::string_view RequestedTransition() const override;
    const std::vector<ToastType>& ShowableToasts() const { return _showableToasts; }
    bool RestrictToasts() const { return _restrictToasts; }

    void OnStateStartLoading() override { ShowAhead(); }
    bool IsDoneLoading() const override;
    void OnStateEnter() override;
    void OnStateStartUnloading() override;
    bool IsDoneUnloading() const override;
    void OnStateLeave() override;
    bool HandleStateEvent(int32_t eventId, ActionParams eventParameters) override;
    void OnDestroyed() override;

  private:
    template <class Item>
    std::vector<Item> WithConditional(std::vector<Item> items,
                                      const std::vector<ConditionalGroupingConfig<Item>>& groups) const;
    void CreatePanelGroup();
    void OnPanelInSight();
    void StopWaiting();
    void Preload(const std::string& assetId);
    void OnPreloaded(ResourceHandle handle);

    IUIPanelService* _panelService = nullptr;
    IUIDataProvidingService* _dataProvidingService = nullptr;
    INavigationService* _navigationService = nullptr;
    INamedValueService* _namedValueService = nullptr;
    IAssetManager* _assetManager = nullptr;
    WaitForNetworkScreenController* _waitForNetworkScreen = nullptr;

    Addresses _panels, _lazyPanels, _panelsToDeactivate, _assetsToPreload;
    std::vector<ConditionalGroupingConfig<Engine::AssetAddress>> _conditionalPanels;
    std::vector<DataProviderType> _dataProviders;
    std::vector<ConditionalGroupingConfig<DataProviderType>> _conditionalDataProviders;
    Engine::AssetAddress _navSpaceAsset;  // an instance of this template exists while the state is shown
    std::vector<ToastType> _showableToasts;
    bool _restrictToasts = false;
    AndroidBackButtonStateResponse _androidBackButtonResponse = AndroidBackButtonStateResponse::None;
    std::string _backButtonAction;
    TallowGameStateId _backButtonGameStateTransition = TallowGameStateId::Unknown;

    std::optional<UIPanelGroup> _panelGroup;
    std::optional<BinderSingleAssetLoader> _navSpaceLoader;
    UIHold _loadingHold;
    std::vector<ResourceLoadRequest> _pendingPreloads;
    std::set<std::string> _successfulPreloads;
    double _unloadStartTimestamp = 0;
};

}  // namespace Tallow
