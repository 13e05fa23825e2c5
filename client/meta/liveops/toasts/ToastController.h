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

// Keeps toasts, which are small notices, until the player is on a screen that allows their type.
class ToastController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    using Data = std::shared_ptr<const ISpecificToastData>;

    Larkhill::Event<> OnToastAdded;  // GetNextToast may return a toast now
    Larkhill::Event<> OnToastsRemoved;
    Larkhill::Event<> OnToastFiltersChanged;

    void Initialize(Larkhill::Callback<> onInitialized) override;

    void AddToast(ToastType type, Data data = {});  // logs an error for an unknown type
    void AddUniqueToast(ToastType type, Data data = {});
    void RemoveAllToastsOfType(ToastType type);
    void RemoveToastsOfType(ToastType type, const std::function<bool(const ToastInfo&)>& filter);
    // Removes and returns the oldest toast that may be shown now.
    std::optional<ToastInfo> GetNextToast();
    // Puts the toast that GetNextToast has returned last back to the front of the queue. Does nothing if that
    // toast was removed or replaced since then.
    void PutBackLast();
    bool IsAllowed(ToastType type) const { return _allowedToastTypes.contains(type); }

    // Holds back all toasts until UnsuppressToasts was called once for each call of SuppressToasts, with the
    // same id.
    void SuppressToasts(const std::string& id) { _suppressions.insert(id); }
    void UnsuppressToasts(const std::string& id);

  private:
    void OnCheckpointUpdated(const CheckpointsGameState&) { RefreshAllowedToasts(); }
    void RefreshAllowedToasts();
    bool IsTutorialActive() const;
    std::set<ToastType> FindAllowedToastTypes() const;

    INavigationService* _navigationService = nullptr;
    const TallowNavigationBehaviour* _navigationBehaviour = nullptr;
    const UIDatabaseProvider* _uiDatabaseProvider = nullptr;
    CheckpointStateDataSource* _checkpoints = nullptr;
    ITutorialScriptManager* _tutorialScriptManager = nullptr;  // may be null

    std::vector<ToastInfo> _toastInfos;  // the oldest first
    std::optional<ToastInfo> _lastTaken;
    std::set<ToastType> _allowedToastTypes;
    std::multiset<std::string> _suppressions;
};

}  // namespace Tallow
