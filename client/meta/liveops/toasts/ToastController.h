#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <vector>

#include "client/foundation/events/Event.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/ui/screens/ToastType.h"

class CheckpointsGameState;

namespace Tallow {

class CheckpointStateDataSource;
class INavigationService;
class ITutorialScriptManager;
class StatelyState;
class TallowNavigationBehaviour;
class UIDatabaseProvider;
struct ISpecificToastData;

struct ToastInfo {
    ToastType Type = ToastType::Invalid;
    std::string IconName;
    std::string Title, InfoText;       // ids of texts
    std::string NavigationActionName;  // empty for a toast without a button
    std::shared_ptr<const ISpecificToastData> Data;
};

// Keeps small notices until the player is on a screen that allows their type.
class ToastController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    using Data = std::shared_ptr<const ISpecificToastData>;

    Larkhill::Event<> OnToastAdded;  // one may be taken now
    Larkhill::Event<> OnToastsRemoved;
    Larkhill::Event<> OnToastFiltersChanged;

    void Initialize(Larkhill::Callback<> onInitialized) override;

    void AddToast(ToastType type, Data data = {});  // one that the UI database doesn't know is logged
    void AddUniqueToast(ToastType type, Data data = {});
    void RemoveAllToastsOfType(ToastType type);
    void RemoveToastsOfType(ToastType type, const std::function<bool(const ToastInfo&)>& filter);
    // Takes the oldest that is allowed. One whose button leads to the page that is open has nothing to tell.
    std::optional<ToastInfo> GetNextToast();
    void PutBackLast();  // unless it has been removed since, as by a newer one of its kind
    bool IsAllowed(ToastType type) const { return _allowedToastTypes.contains(type); }

    // Each suppression is released once, under its id.
    void SuppressToasts(const std::string& id) { _suppressions.insert(id); }
    void UnsuppressToasts(const std::string& id);

  private:
    void OnCheckpointUpdated(const CheckpointsGameState&) { RefreshAllowedToasts(); }
    void RefreshAllowedToasts();
    bool IsTutorialActive() const;
    std::set<ToastType> FindAllowedToastTypes() const;
    bool IsPageOpen(const ToastInfo& toast) const;
    std::vector<const StatelyState*> ActiveStates() const;

    INavigationService* _navigationService = nullptr;
    const TallowNavigationBehaviour* _navigationBehaviour = nullptr;
    const UIDatabaseProvider* _uiDatabaseProvider = nullptr;
    CheckpointStateDataSource* _checkpoints = nullptr;
    ITutorialScriptManager* _tutorialScriptManager = nullptr;  // may be none

    std::vector<ToastInfo> _toastInfos;  // the oldest first
    std::optional<ToastInfo> _lastTaken;
    std::set<ToastType> _allowedToastTypes;
    std::multiset<std::string> _suppressions;
};

}  // namespace Tallow
